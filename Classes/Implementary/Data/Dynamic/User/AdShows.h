// Shows ads that fill the screen, through the ad controller, and does what belongs to them: sound, counters,
// reports. Callers ask Interstitials first whether one may show, and pay rewards on EAdResultCode_Reward.
#pragma once

#include "Platform/AdTypes.h"

class AdShows {
public:
    void ShowPopAd(EPopAdPosType position, EPopAdType type, bool is_force, AdResult done);
    void ShowSplashAd(ESplashAdPosType position, AdResult done = {});
    void ShowVideoAd(EIncentiveAdPosType position, AdResult done);

    bool IsSplashAdEnable(bool is_force);
    // Whether a video is ready. With `may_prompt` also true if there is none, but the player may still be
    // asked for the permission to track.
    bool IsVideoAdEnable(bool is_force, bool may_prompt);

    // --- The growth engine's values of places and networks
    static int PopAdPos2FeatureParamValue(EPopAdPosType position);
    static int SplashAdPos2FeatureParamValue(ESplashAdPosType position);
    static int VideoAdPos2FeatureParamValue(EIncentiveAdPosType position);
    static int Platform2FeatureParamValue(EAdPlatformType platform);

    // --- An ad that was shown and never closed: the game ended during it
    void ReadUnfinishedAdsInfo();
    void CheckUnfinishedAdsInfo();
    void SaveUnfinishedAdsInfo();
    void RecordAdsInfo(const std::string& network);
    void ClearAdsInfo() { RecordAdsInfo({}); }

    // The networks that serve each kind of ad.
    std::string cur_pop_ad_platform_name_, cur_video_ad_platform_name_, cur_splash_ad_platform_name_;
    std::string unfinished_ads_info_;

private:
    void HandlePopResult(EPopAdPosType position, EAdPlatformType network, EAdResultCode code,
                         const std::string& a, const std::string& b);
    void HandleSplashResult(ESplashAdPosType position, EAdPlatformType network, EAdResultCode code);
    void HandleVideoResult(EIncentiveAdPosType position, EAdPlatformType network, EAdResultCode code,
                           const std::string& a, const std::string& b);
};
