// Asks the application for ads, and passes on their results. AdsController decides when to show one.
#pragma once

#include "Core/Callback.h"
#include "Platform/AdTypes.h"
#include "engine/base/Math.h"

class AdServices {
public:
    // --- Start. The first three belong to one store each, and do nothing elsewhere.
    void InitADSDKForGooglePlay(Callback started);
    void InitADSDKForAmazon(Callback started);
    void InitADSDKForGlobalHuawei(Callback started);
    void LoadAdsOnSdk();
    void SetPolicyResult(bool agreed);           // the player's consent
    void SetOstrelAdSDKIsTestMode(bool test) {}  // needed on other platforms only
    static std::string GetAdsManagerPath();

    // --- Interstitials, videos for rewards, and splash ads
    bool CanShowPop(EPopAdType type) const;
    void ShowPopAD(EPopAdType type, AdResultWithDetails result);
    static std::string GetPopAdPosStr(EPopAdType type);
    bool CanPlayVideo() const;
    void PlayVideoAD(AdResultWithDetails result);  // `result` doesn't run after the reward
    bool HasSplashAD() const;
    void PlaySplashAD(AdResult result);

    // The networks that serve each kind of ad; unknown on this platform.
    std::string GetCurPopAdPlatformName(EPopAdType) const { return {}; }
    std::string GetCurVedioAdPlatformName() const { return {}; }
    std::string GetCurSplashAdPlatformName() const { return {}; }

    // --- Gift ads, the offer wall and other games. Each request is answered once.
    bool HasGiftAD() const;
    void ShowGiftAD(AdResult result);
    void SetOfferName(const std::string& name);
    void SetOfferCurrency(float value);
    bool HasOffer() const;
    void ShowOffer(std::function<void(int coins)> credited);
    void CheckOfferReward(std::function<void(int coins)> credited);
    bool HasMore() const;
    void More();
    // The platform's exit dialog; `leave` runs when the player leaves through it.
    void ExitAD(Callback leave);

    // --- Ads in a part of the screen. `box`, in design units, is scaled about its middle to fit the window.
    bool HasBannerAD() const { return false; }
    void ShowBannerAD();
    void HideBannerAD();
    bool HasIconAD() const;
    void ShowIconAD(Rect& box);
    void HideIconAD();
    void ClickIconAd();
    bool HasNativeAd() const { return false; }
    bool IsNativeWithBanner() const;
    bool IsNativeWithPop() const;
    void ShowNativeAd(Rect& box);
    void HideNativeAd();
};
