#include "Implementary/Data/Dynamic/User/SdkStart.h"

#include "engine/base/Log.h"
#include "engine/scene/Scheduler.h"

void SdkStart::InitSDK(Callback started) {
    NOT_BUILT("SdkStart");
    RunOnMainThread(std::move(started));
}

void SdkStart::ConfigResourceCurrencies() { NOT_BUILT("SdkStart"); }

void SdkStart::ConfigResourceItemsType() { NOT_BUILT("SdkStart"); }

void SdkStart::InitRemoteConfig(std::function<void(bool)> done) { NOT_BUILT("SdkStart"); }

void SdkStart::FetchRemoteConfig(std::function<void(bool)> done) { NOT_BUILT("SdkStart"); }

void SdkStart::ReadFirebaseUsrGroup() { NOT_BUILT("SdkStart"); }
