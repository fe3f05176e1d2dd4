#include "Platform/PlatformInterface.h"

#include "Core/Singleton.h"
#include "Platform/ChannelInterface.h"
#include "Platform/HostFacts.h"
#include "engine/base/HostAnswers.h"
#include "engine/base/Log.h"

PlatformInterface* PlatformInterface::SharedPlatformInterface() {
    return Singleton<PlatformInterface>::Get();
}

void PlatformInterface::PurgePlatformInterface() { Singleton<PlatformInterface>::Purge(); }

void PlatformInterface::ExitAD(std::function<void()> leave) {
    const char* manager =
        ChannelInterface::SharedChannelInterface()->IsChinaChannel() ? "MerrowAdsManager" : "AdsManager";
    HostAnswers::Get().Listen(manager, "gameExitComplete", [leave](const auto&) {
        if (leave) leave();
    });
    host_facts::Tell(manager, "exitAD");
}

void PlatformInterface::StartWithPurchasedTransaction(
    std::function<void(int, const std::string&, const std::string&)> found) {
    NOT_BUILT("store purchases");
}

bool PlatformInterface::IsFacebookLoggedIn() const {
    NOT_BUILT("the social network");
    return false;
}
