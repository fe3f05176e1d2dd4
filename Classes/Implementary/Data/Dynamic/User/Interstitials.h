// Decides when an interstitial ad, or the offer to stop these ads, may come. A growth strategy decides on
// each moment; players who have paid see neither.
#pragma once

class Interstitials {
public:
    bool isNoInterstitialAds() const;

    // --- Each Check is asked before AdShows::ShowPopAd; the Handle runs when the ad shows.
    bool CheckSuccessPopAd();
    bool CheckSuccessPopAdForNormal();  // doesn't ask if an ad is loaded
    void HandleSuccessPopAd();
    bool CheckFailedPopAd();
    bool CheckFailedPopAdForNormal();
    void HandleFailedPopAd();
    bool CheckRewardPopAd();
    void HandleRewardPopAd();
    bool CheckReturnPopAd();
    void HandleReturnPopAd();
    bool CheckPausePopAd() const { return false; }
    void HandlePausePopAd() {}

    // --- Easier levels after failures
    bool CheckLevelDecrease();
    void HandleLevelDecrease();

    // --- The gift that stops interstitials
    bool CheckDonotPopAdGiftOepn();  // the gift's button shows
    bool CheckDonotPopAdGiftPop();   // the gift may pop up by itself
    void HandleDonotPopAdGift();

    // --- Players who paid see no interstitials.
    bool ReadNoInterstitialAdsInfo();
    void SaveNoInterstitialAdsInfo(bool on);
    void CheckNoInterstitialAds();

    // --- Banners and native ads
    void ReadRemoveAdsInfo();
    void SaveRemoveAdsInfo();
    void RemoveAds();

    bool is_no_interstitial_ads_ = false, is_remove_ads_ = false;
};
