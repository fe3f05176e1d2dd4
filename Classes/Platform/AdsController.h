// When ads may show: each kind has an interval before its first ad and one between two. `is_force` skips
// them, for callers that have decided by themselves.
#pragma once

#include "Core/Callback.h"
#include "Platform/AdTypes.h"
#include "engine/base/Math.h"
#include "engine/base/Object.h"

// The pace of one kind of ads. Its counts are kept for the record; no rule reads them.
struct AdParms {
    void Initial();
    void Reset();
    void Tick(float dt);
    bool Check();  // whether the time has run out

    float init_ad_limit_time_ = 210;  // seconds before the first ad
    float step_ad_limit_time_ = 160;  // seconds between two ads
    int init_ad_limit_num_ = 5, step_ad_limit_num_ = 5;
    float ad_limit_time_ = 210;  // seconds left until the next ad
    int ad_limit_num_ = 5;
    bool can_ad_show_ = false;  // a check found the time run out
};

// An ad on the screen. One whose end the service never reports is closed after a while.
class ShownAd {
public:
    // A click changes nothing.
    void Follow(EAdResultCode code, const Callback& close);
    void Tick(float dt);
    bool IsShown() const { return secs_left_ > 0; }

private:
    float secs_left_ = 0;  // in game time, which mostly stands still behind an ad
    Callback close_;
};

class AdsController : public Object {
public:
    static AdsController* SharedAdsController();
    static void PurgeAdsController();

    // --- Start of the services. `done` runs in a later frame; the stores' own starts run once.
    void Initialize(std::function<void(bool)> done, bool flag);
    void InitialForGooglePlay(Callback done);
    void InitialForAmazon(Callback done);
    void InitialForGlobalHuawei(Callback done);
    void LoadAds();
    void LoadRewardedAd();
    void LoadInterstitialAd();
    void LoadSplashAd();
    void ShowMediationDebugger();  // both debuggers are for the team, only in Amazon's store
    void ShowCreativeDebugger();

    void Tick(float dt);
    bool IsAdsNow() const {
        return shown_pop_ad_.IsShown() || shown_video_.IsShown() || shown_splash_.IsShown();
    }

    // --- Full-screen ads. `result` never runs for an ad that comes too early.
    bool IsPopAdEnable(EPopAdType type, bool is_force);
    void ShowPopAd(EPopAdType type, bool is_force, AdResultWithDetails result);
    bool IsVideoAdEnable(bool is_force);
    void ShowVideoAd(AdResultWithDetails result, bool is_force);
    bool IsSplashAdEnable(bool is_force);
    void ShowSplashAd(AdResult result, bool is_force);
    bool IsGiftAdEnable();
    void ShowGiftAd(AdResult result);

    // --- Banners and native ads
    void OpenAllAd() { is_open_all_ad_ = true; }
    void CloseAllAd();
    bool HasBannerAd() const;
    void ShowBannerAd();
    void HideBannerAd();
    bool HasNativeAd() const;
    void ShowNativeAd(Rect& box);
    void HideNativeAd();

    AdParms pop_ad_, video_ad_, gift_ad_, splash_ad_;

private:
    void StartPaces();
    void LoadFromAdapter(const char* method);
    void CalculateSplashLoadTime();

    int64_t splash_request_time_ = 0;  // seconds since 1970; 0: nothing is measured
    int splash_load_time_ = 0;         // seconds until an ad was there; above 0 it isn't measured again
    bool is_open_all_ad_ = false;
    ShownAd shown_pop_ad_, shown_video_, shown_splash_;
    bool is_google_play_initialized_ = false, is_amazon_initialized_ = false;
    bool is_global_huawei_initialized_ = false;
};
