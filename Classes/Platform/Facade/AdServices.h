// The application's ads: asking for them, and what became of each. AdsController decides when.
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
    void SetOstrelAdSDKIsTestMode(bool test) {}  // of other platforms
    static std::string GetAdsManagerPath();

    // --- Interstitials, videos for rewards, and splash ads
    bool CanShowPop(EPopAdType type) const;
    void ShowPopAD(EPopAdType type, AdResultWithDetails result);
    static std::string GetPopAdPosStr(EPopAdType type);
    bool CanPlayVideo() const;
    void PlayVideoAD(AdResultWithDetails result);  // nothing is heard of it after its reward
    bool HasSplashAD() const;
    void PlaySplashAD(AdResult result);

    // The networks that serve each kind; nobody tells on this platform.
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

    // --- Ads in a part of the screen. `box` is in design units, and grows with the screen's fit.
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
