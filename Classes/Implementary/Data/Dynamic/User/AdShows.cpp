#include "Implementary/Data/Dynamic/User/AdShows.h"

#include "engine/base/Log.h"

void AdShows::ShowPopAd(EPopAdPosType position, EPopAdType type, bool is_force, AdResult done) {
    NOT_BUILT("AdShows");
}

void AdShows::ShowSplashAd(ESplashAdPosType position, AdResult done) { NOT_BUILT("AdShows"); }

void AdShows::ShowVideoAd(EIncentiveAdPosType position, AdResult done) { NOT_BUILT("AdShows"); }

bool AdShows::IsSplashAdEnable(bool is_force) {
    NOT_BUILT("AdShows");
    return false;
}

bool AdShows::IsVideoAdEnable(bool is_force, bool may_prompt) {
    NOT_BUILT("AdShows");
    return false;
}

int AdShows::PopAdPos2FeatureParamValue(EPopAdPosType position) {
    NOT_BUILT("AdShows");
    return {};
}

int AdShows::SplashAdPos2FeatureParamValue(ESplashAdPosType position) {
    NOT_BUILT("AdShows");
    return {};
}

int AdShows::VideoAdPos2FeatureParamValue(EIncentiveAdPosType position) {
    NOT_BUILT("AdShows");
    return {};
}

int AdShows::Platform2FeatureParamValue(EAdPlatformType platform) {
    NOT_BUILT("AdShows");
    return {};
}

void AdShows::ReadUnfinishedAdsInfo() { NOT_BUILT("AdShows"); }

void AdShows::CheckUnfinishedAdsInfo() { NOT_BUILT("AdShows"); }

void AdShows::SaveUnfinishedAdsInfo() { NOT_BUILT("AdShows"); }

void AdShows::RecordAdsInfo(const std::string& network) { NOT_BUILT("AdShows"); }
