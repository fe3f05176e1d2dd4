#include "Implementary/Data/Dynamic/User/AdLoading.h"

#include "engine/base/Log.h"

void AdLoading::InitADSDKForGooglePlay(Callback done) { NOT_BUILT("AdLoading"); }

void AdLoading::InitADSDKForAmazon(Callback done) { NOT_BUILT("AdLoading"); }

void AdLoading::InitADSDKForGlobalHuawei(Callback done) { NOT_BUILT("AdLoading"); }

void AdLoading::LoadAds() { NOT_BUILT("AdLoading"); }

void AdLoading::InitialVideoAdOnlineParam() { NOT_BUILT("AdLoading"); }

int AdLoading::GetVideoCloseBtnDelayLimitGameDay() const {
    NOT_BUILT("AdLoading");
    return {};
}

bool AdLoading::CanVideoCloseBtnDelay() const {
    NOT_BUILT("AdLoading");
    return false;
}
