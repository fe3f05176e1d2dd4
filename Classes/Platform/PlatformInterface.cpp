#include "Platform/PlatformInterface.h"

#include <memory>

#include "Platform/ChannelInterface.h"
#include "Platform/HostFacts.h"
#include "engine/base/HostAnswers.h"
#include "engine/base/Log.h"

namespace {

std::unique_ptr<PlatformInterface>& Shared() {
    static std::unique_ptr<PlatformInterface> shared;
    return shared;
}

}  // namespace

PlatformInterface* PlatformInterface::SharedPlatformInterface() {
    if (!Shared()) Shared() = std::make_unique<PlatformInterface>();
    return Shared().get();
}

void PlatformInterface::PurgePlatformInterface() { Shared().reset(); }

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
