/*
 * Passes requests for ads to the class that ChannelInterface picks for the channel and brings the
 * results back through slots. A request that expects results fills its slot before it tells the
 * host, since an answer that finds no callback is dropped. The initialisers differ: they call the
 * adapter class and get their answer through a callback id. A question that the host has no method
 * for falls back to a default, which is true for some ads and false for others.
 */
#include "Platform/Facade/AdServices.h"

#include <algorithm>

#include "Core/Common.h"
#include "Core/FitResolution.h"
#include "Core/Shortcuts.h"
#include "Platform/Bridge/HostFacts.h"
#include "Platform/Bridge/Slot.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformCallbackManager.h"
#include "engine/run/Stage.h"

using namespace host_facts;

namespace {

const char* Manager() { return Channel().Classes().ads; }

// The adapter is null on channels without one, so the callers check the channel first. The
// answer's map is ignored: any answer counts as started.
void Start(const char* method, Callback started) {
    const int id = PlatformCallbackManager::BindCallback([started](const Value::Map&) { Run(started); });
    AndroidCallStaticMethod::callVoidWithInt(Channel().Classes().ad_adapter, method, id);
}

// Passes on one error at most, and nothing after a video's reward.
void Listen(Entry ad, AdResultWithDetails result) {
    // The flag sits behind a shared pointer because Deliver runs a copy of a kept callback for
    // each answer; a plain bool would be set in the copy and lost. Each request gets a new flag,
    // so Error, Error, Reward arrives as Error, Reward.
    Slot::Kept(ad, [=, failed = std::make_shared<bool>()](EAdPlatformType network, EAdResultCode code,
                                                          const std::string& a, const std::string& b) {
        if (code == EAdResultCode_Error && std::exchange(*failed, true)) return;
        // Emptied before the result is passed on, so that a result that starts the next video
        // doesn't lose the new listener. The running copy keeps its captures meanwhile.
        if (code == EAdResultCode_Reward && ad == Entry::VideoAd) Slot::Empty(ad);
        if (result) result(network, code, a, b);
    });
}

// Grows the box about its middle by the larger of the two scales and hands the changed box back to
// the caller. With scales 1 and 1.5, a box at 100, 100 of 200 x 80 becomes one at 50, 80 of 300 x
// 120; a ViewScale of 2 then sends 100, 160, 600, 240. Passing the same box again would scale it
// again.
void ShowIn(Rect& box, const char* method) {
    const Vec2 fit = Common::SharedFitResolution()->GetResolutionScale(), middle = box.Middle();
    const float scale = std::max(fit.x, fit.y);
    const Vec2 size{box.w * scale, box.h * scale};
    box = {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
    const auto pixels = [](float units) { return static_cast<int>(units * Stage::Get().ViewScale()); };
    Tell(Manager(), method, pixels(box.x), pixels(box.y), pixels(box.w), pixels(box.h));
}

}  // namespace

// On another channel nothing happens and the callback never runs; the same holds for the two
// below.
void AdServices::InitADSDKForGooglePlay(Callback started) {
    if (Channel().IsGooglePlayChannel()) Start("initPlugin", std::move(started));
}
void AdServices::InitADSDKForAmazon(Callback started) {
    if (Channel().IsAmazonChannel()) Start("initPlugin", std::move(started));
}
void AdServices::InitADSDKForGlobalHuawei(Callback started) {
    if (Channel().IsGlobalHuaweiChannel()) Start("init", std::move(started));
}
void AdServices::LoadAdsOnSdk() { Tell(Manager(), "LoadAdsOnSdk"); }
void AdServices::SetPolicyResult(bool agreed) { Tell(Manager(), "setPolicyResult", agreed); }
std::string AdServices::GetAdsManagerPath() { return Manager(); }

bool AdServices::CanShowPop(EPopAdType type) const { return AskOr(true, Manager(), "CanShowPop", type); }
void AdServices::ShowPopAD(EPopAdType type, AdResultWithDetails result) {
    Listen(Entry::PopAd, std::move(result));
    Tell(Manager(), "showPopAD", type);
}
// Types other than 3, 4 and 5 count as "main", new ones included.
std::string AdServices::GetPopAdPosStr(EPopAdType type) {
    return type == 3 || type == 4 ? "pause" : type == 5 ? "switchin" : "main";
}

bool AdServices::CanPlayVideo() const { return AskFlag(Manager(), "canPlayVideo"); }
void AdServices::PlayVideoAD(AdResultWithDetails result) {
    Listen(Entry::VideoAd, std::move(result));
    Tell(Manager(), "playVideoAD");
}

bool AdServices::HasSplashAD() const { return AskFlag(Manager(), "hasSplash"); }
// Kept, so it hears every answer, repeated errors too, until the slot is filled anew.
void AdServices::PlaySplashAD(AdResult result) {
    Slot::Kept(Entry::SplashAd, std::move(result));
    Tell(Manager(), "PlaySplashAD");
}

bool AdServices::HasGiftAD() const { return AskOr(true, Manager(), "hasGift"); }
// Only the first answer is heard, unlike with the other ads here.
void AdServices::ShowGiftAD(AdResult result) {
    Slot::Once(Entry::GiftAd, std::move(result));
    Tell(Manager(), "showGift");
}

void AdServices::SetOfferName(const std::string& name) { Tell(Manager(), "setOfferName", name); }
void AdServices::SetOfferCurrency(float value) { Tell(Manager(), "setOfferCurrency", value); }
bool AdServices::HasOffer() const { return AskOr(true, Manager(), "hasOffer"); }
// Shares its slot with CheckOfferReward: whichever is called later takes the place of a callback
// that still waits.
void AdServices::ShowOffer(std::function<void(int)> credited) {
    Slot::Once(Entry::OfferWall, std::move(credited));
    Tell(Manager(), "showOffer");
}
void AdServices::CheckOfferReward(std::function<void(int)> credited) {
    Slot::Once(Entry::OfferWall, std::move(credited));
    Tell(Manager(), "checkOfferReward");
}

bool AdServices::HasMore() const { return AskOr(true, Manager(), "hasMore"); }
void AdServices::More() { Tell(Manager(), "more"); }

// Stays in its slot, so each exit answer runs it, not just the first.
void AdServices::ExitAD(Callback leave) {
    Slot::Kept(Entry::GameExit, std::move(leave));
    Tell(Manager(), "exitAD");
}

void AdServices::ShowBannerAD() { Tell(Manager(), "showBannerAD"); }
void AdServices::HideBannerAD() { Tell(Manager(), "hideBannerAD"); }

bool AdServices::HasIconAD() const { return AskFlag(Manager(), "hasIconAD"); }
// Without an icon ad the box stays as it was, so a caller can't count on it being scaled.
void AdServices::ShowIconAD(Rect& box) {
    if (HasIconAD()) ShowIn(box, "showIconAD");
}
void AdServices::HideIconAD() { Tell(Manager(), "hideIconAD"); }
void AdServices::ClickIconAd() {
    if (HasIconAD()) Tell(Manager(), "iconAdClick");
}

bool AdServices::IsNativeWithBanner() const { return AskFlag(Manager(), "isNativeWithBanner"); }
bool AdServices::IsNativeWithPop() const { return AskFlag(Manager(), "isNativeWithPop"); }
// Doesn't ask the host first, so the box is scaled in any case.
void AdServices::ShowNativeAd(Rect& box) { ShowIn(box, "showNativeAd"); }
void AdServices::HideNativeAd() { Tell(Manager(), "hideNativeAd"); }
