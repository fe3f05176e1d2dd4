/*
 * Starts the ad SDK of the current store and shows its ads through a host class chosen by channel.
 * A show call first registers a listener for its kind of ad and then tells the host to play, and
 * the results come back through that listener. Pop-up and video results pass a filter that limits
 * repeats, while splash results go straight to the caller.
 */
#include "Platform/AdServices.h"

#include <utility>

#include "Core/Shortcuts.h"
#include "Platform/AndroidCallStaticMethod.h"
#include "Platform/ChannelInterface.h"
#include "Platform/HostFacts.h"
#include "Platform/PlatformCallbackManager.h"
#include "engine/base/HostAnswers.h"

using namespace host_facts;

namespace {

const char* Manager() { return Channel().IsChinaChannel() ? "MerrowAdsManager" : "AdsManager"; }

// The host gets only a number, under which the callback is kept until the SDK reports back.
void Start(const char* class_path, const char* method, Callback started) {
    const int id = PlatformCallbackManager::BindCallback([started](const Value::Map&) { Run(started); });
    AndroidCallStaticMethod::callVoidWithInt(class_path, method, id);
}

// The China stores send no texts.
void Listen(const char* entry, AdResultWithDetails result) {
    HostAnswers::Get().Listen(Manager(), entry, [result](const HostCalls::Arguments& all) mutable {
        // The network and the result code are required, so a shorter answer is ignored. Missing
        // texts become empty ones.
        if (!result || all.size() < 2) return;
        const auto text = [&](size_t at) { return at < all.size() ? all[at].AsText() : std::string(); };
        result(all[0].AsInt(), static_cast<EAdResultCode>(all[1].AsInt()), text(2), text(3));
    });
}

// One error at most, and nothing after a reward.
AdResultWithDetails Bounded(AdResultWithDetails result) {
    // The two flags belong to one wrapped callback, so each new show starts afresh. From the
    // results Error, Error, Reward, Error the caller hears the first Error and the Reward.
    return [=, failed = false, over = false](EAdPlatformType network, EAdResultCode code,
                                             const std::string& a, const std::string& b) mutable {
        if (over || (code == EAdResultCode_Error && std::exchange(failed, true))) return;
        over = code == EAdResultCode_Reward;
        result(network, code, a, b);
    };
}

}  // namespace

// On any other channel nothing starts and the callback is not run, so callers can't wait for it
// there. The two methods below behave alike.
void AdServices::InitADSDKForGooglePlay(Callback started) {
    if (Channel().IsGooglePlayChannel())
        Start("cn/zv/tessmoor/channel/adapter/admob/AdMobAdsManager", "initPlugin", std::move(started));
}
void AdServices::InitADSDKForAmazon(Callback started) {
    if (Channel().IsAmazonChannel())
        Start("cn/zv/tessmoor/channel/adapter/max/MaxAdsManager", "initPlugin", std::move(started));
}
void AdServices::InitADSDKForGlobalHuawei(Callback started) {
    if (Channel().IsGlobalHuaweiChannel()) Start("AdsManager", "init", std::move(started));
}
void AdServices::LoadAdsOnSdk() { Tell(Manager(), "LoadAdsOnSdk"); }

bool AdServices::CanShowPop(EPopAdType type) const {
    const auto answer = HostCalls::Get().Call(Manager(), "CanShowPop", "(I)Z", {type});
    // A host that gives no answer counts as a yes, so pop-ups are held back only by an explicit
    // no.
    return answer ? answer->AsBool() : true;
}
void AdServices::ShowPopAD(EPopAdType type, AdResultWithDetails result) {
    // The listener is in place before the ad is shown, so that an early result is not lost.
    Listen("handlePopAdCallback", Bounded(std::move(result)));
    Tell(Manager(), "showPopAD", "(I)V", {type});
}

bool AdServices::CanPlayVideo() const { return Flag(Manager(), "canPlayVideo"); }
void AdServices::PlayVideoAD(AdResultWithDetails result) {
    Listen("handleVideoAdCallback", Bounded(std::move(result)));
    Tell(Manager(), "playVideoAD");
}

bool AdServices::HasSplashAD() const { return Flag(Manager(), "hasSplash"); }
void AdServices::PlaySplashAD(AdResult result) {
    Listen("handleSplashAdCallback", [result](EAdPlatformType network, EAdResultCode code, const std::string&,
                                              const std::string&) { result(network, code); });
    Tell(Manager(), "PlaySplashAD");
}

void AdServices::HideBannerAD() { Tell(Manager(), "hideBannerAD"); }
void AdServices::HideNativeAd() { Tell(Manager(), "hideNativeAd"); }
