#include "Implementary/Data/Dynamic/User/Interstitials.h"

#include "engine/base/Log.h"

bool Interstitials::isNoInterstitialAds() const {
    NOT_BUILT("Interstitials");
    return false;
}

bool Interstitials::CheckSuccessPopAd() {
    NOT_BUILT("Interstitials");
    return false;
}

bool Interstitials::CheckSuccessPopAdForNormal() {
    NOT_BUILT("Interstitials");
    return false;
}

void Interstitials::HandleSuccessPopAd() { NOT_BUILT("Interstitials"); }

bool Interstitials::CheckFailedPopAd() {
    NOT_BUILT("Interstitials");
    return false;
}

bool Interstitials::CheckFailedPopAdForNormal() {
    NOT_BUILT("Interstitials");
    return false;
}

void Interstitials::HandleFailedPopAd() { NOT_BUILT("Interstitials"); }

bool Interstitials::CheckRewardPopAd() {
    NOT_BUILT("Interstitials");
    return false;
}

void Interstitials::HandleRewardPopAd() { NOT_BUILT("Interstitials"); }

bool Interstitials::CheckReturnPopAd() {
    NOT_BUILT("Interstitials");
    return false;
}

void Interstitials::HandleReturnPopAd() { NOT_BUILT("Interstitials"); }

bool Interstitials::CheckLevelDecrease() {
    NOT_BUILT("Interstitials");
    return false;
}

void Interstitials::HandleLevelDecrease() { NOT_BUILT("Interstitials"); }

bool Interstitials::CheckDonotPopAdGiftOepn() {
    NOT_BUILT("Interstitials");
    return false;
}

bool Interstitials::CheckDonotPopAdGiftPop() {
    NOT_BUILT("Interstitials");
    return false;
}

void Interstitials::HandleDonotPopAdGift() { NOT_BUILT("Interstitials"); }

bool Interstitials::ReadNoInterstitialAdsInfo() {
    NOT_BUILT("Interstitials");
    return false;
}

void Interstitials::SaveNoInterstitialAdsInfo(bool on) { NOT_BUILT("Interstitials"); }

void Interstitials::CheckNoInterstitialAds() { NOT_BUILT("Interstitials"); }

void Interstitials::ReadRemoveAdsInfo() { NOT_BUILT("Interstitials"); }

void Interstitials::SaveRemoveAdsInfo() { NOT_BUILT("Interstitials"); }

void Interstitials::RemoveAds() { NOT_BUILT("Interstitials"); }
