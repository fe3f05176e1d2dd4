// The application's ads: asking for them, and what became of each. AdsController decides when.
#pragma once

#include "Core/Callback.h"
#include "Platform/AdTypes.h"

class AdServices {
public:
    // --- Start. The first three belong to one store each, and do nothing elsewhere.
    void InitADSDKForGooglePlay(Callback started);
    void InitADSDKForAmazon(Callback started);
    void InitADSDKForGlobalHuawei(Callback started);
    void LoadAdsOnSdk();

    // --- Interstitials, videos for rewards, and splash ads
    bool CanShowPop(EPopAdType type) const;
    void ShowPopAD(EPopAdType type, AdResultWithDetails result);
    bool CanPlayVideo() const;
    void PlayVideoAD(AdResultWithDetails result);  // nothing is heard of it after its reward
    bool HasSplashAD() const;
    void PlaySplashAD(AdResult result);

    void HideBannerAD();
    void HideNativeAd();

    // The networks that serve each kind; nobody tells on this platform.
    std::string GetCurPopAdPlatformName(EPopAdType) const { return {}; }
    std::string GetCurVedioAdPlatformName() const { return {}; }
    std::string GetCurSplashAdPlatformName() const { return {}; }
};
