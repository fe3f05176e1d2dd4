// Every ad that fills the screen: what the game does around it (sound, counters, reports) while the ad
// controller shows it. Whether an interstitial may show is asked before, see Interstitials; rewards are the
// caller's, on EAdResultCode_Reward.
#pragma once

#include "Platform/AdTypes.h"

class AdShows {
public:
    void ShowPopAd(EPopAdPosType position, EPopAdType type, bool is_force, AdResult done);
    void ShowSplashAd(ESplashAdPosType position, AdResult done = {});
    void ShowVideoAd(EIncentiveAdPosType position, AdResult done);

    bool IsSplashAdEnable(bool is_force);
    // With `may_prompt` also when there is none, but the player may still be asked for the permission to
    // track.
    bool IsVideoAdEnable(bool is_force, bool may_prompt);

    // --- The growth engine's values of places and networks
    static int PopAdPos2FeatureParamValue(EPopAdPosType position);
    static int SplashAdPos2FeatureParamValue(ESplashAdPosType position);
    static int VideoAdPos2FeatureParamValue(EIncentiveAdPosType position);
    static int Platform2FeatureParamValue(EAdPlatformType platform);

    // --- An ad that was shown and never closed: the run ended in it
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
