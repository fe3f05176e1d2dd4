/*
 * Decides when each kind of ad may show, hands the request to Platform() and follows the ad until
 * it ends. Each full-screen kind has a pace that Tick counts down; a check that finds the time run
 * out sets a flag, and showing reads it. So without `is_force` a video, splash or gift ad needs
 * its Is...Enable call first. Reports of interstitials, videos and splash ads also feed a ShownAd,
 * which supplies the close when none comes. Banners and native ads have no pace, only a common
 * switch.
 */
#include "Platform/AdsController.h"

#include <algorithm>
#include <utility>

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Shortcuts.h"
#include "Core/Singleton.h"
#include "Platform/AndroidCallStaticMethod.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Clock.h"
#include "engine/scene/Scheduler.h"

namespace {

// On these channels the checks for interstitials, videos and splash ads answer false even with
// `is_force`.
bool IsPc() { return Channel().IsGooglePCChannel() || Channel().IsWin32GooglePlayChannel(); }

}  // namespace

// Show starts the watch and keeps `close`. Any other code but a click ends it and drops the
// callback, so an ad that has ended isn't closed again by the clock.
void ShownAd::Follow(EAdResultCode code, const Callback& close) {
    constexpr float kLongestSecs = 90;
    if (code == EAdResultCode_Click) return;
    secs_left_ = code == EAdResultCode_Show ? kLongestSecs : 0;
    close_ = code == EAdResultCode_Show ? close : Callback();
}

void ShownAd::Tick(float dt) {
    // Time is taken off only while an ad is shown, so the close runs once. In steps of 0.5
    // seconds, 90 reaches 0 at the 180th tick.
    if (!IsShown() || (secs_left_ -= dt) > 0) return;
    // Emptied before it runs, so that an ad started from inside the callback keeps its own
    // `close_`.
    Run(std::exchange(close_, {}));
}

void AdParms::Initial() {
    ad_limit_time_ = init_ad_limit_time_;
    ad_limit_num_ = init_ad_limit_num_;
    can_ad_show_ = false;
}
void AdParms::Reset() {
    ad_limit_time_ = step_ad_limit_time_;
    ad_limit_num_ = step_ad_limit_num_;
    can_ad_show_ = false;
}
void AdParms::Tick(float dt) { ad_limit_time_ = std::max(ad_limit_time_ - dt, 0.0f); }
// A yes sticks until Reset or Initial. With the default times a check after 209 seconds says no
// and one after 210 says yes; after a Reset it takes another 160.
bool AdParms::Check() {
    if (!can_ad_show_ && ad_limit_time_ > 0) {
        ++step_ad_limit_num_;
        return false;
    }
    return can_ad_show_ = true;
}

AdsController* AdsController::SharedAdsController() { return Singleton<AdsController>::Get(); }
void AdsController::PurgeAdsController() { Singleton<AdsController>::Purge(); }

// --- Start

void AdsController::Initialize(std::function<void(bool)> done, bool flag) {
    Logger::Event(LogTag::kAdsController, "Initialize");
    // Without `flag`, `done` is dropped. Calling this again is possible and puts all four paces
    // back to their first wait.
    if (flag && done) RunOnMainThread([done] { done(true); });
    StartPaces();
}
void AdsController::InitialForGooglePlay(Callback done) {
    // A second start ends here: its `done` never runs, and the paces already counting aren't set
    // back.
    if (std::exchange(is_google_play_initialized_, true)) return;
    Logger::Event(LogTag::kAdsController, "InitialForGooglePlay");
    Platform().InitADSDKForGooglePlay(std::move(done));
    StartPaces();
}
void AdsController::InitialForAmazon(Callback done) {
    if (std::exchange(is_amazon_initialized_, true)) return;
    Logger::Event(LogTag::kAdsController, "InitialForAmazon");
    Platform().InitADSDKForAmazon(std::move(done));
    StartPaces();
}
void AdsController::InitialForGlobalHuawei(Callback done) {
    if (std::exchange(is_global_huawei_initialized_, true)) return;
    Logger::Event(LogTag::kAdsController, "InitialForGlobalHuawei");
    Platform().InitADSDKForGlobalHuawei(std::move(done));
    StartPaces();
}
void AdsController::StartPaces() {
    for (AdParms* pace : {&pop_ad_, &video_ad_, &gift_ad_, &splash_ad_}) pace->Initial();
}

void AdsController::LoadAds() {
    Logger::Event(LogTag::kAdsController, "LoadAds");
    Platform().LoadAdsOnSdk();
}
void AdsController::LoadRewardedAd() { LoadFromAdapter("loadRewardedAd"); }
void AdsController::LoadInterstitialAd() { LoadFromAdapter("loadInterstitialAd"); }
void AdsController::LoadSplashAd() { LoadFromAdapter("loadSplashAd"); }
void AdsController::LoadFromAdapter(const char* method) {
    // A channel with a null `ad_adapter` loads nothing, and no log line tells of it.
    if (const char* adapter = Channel().Classes().ad_adapter)
        AndroidCallStaticMethod::callVoidWithVoid(adapter, method);
}

void AdsController::ShowMediationDebugger() {
    if (Channel().IsAmazonChannel()) LoadFromAdapter("ShowMediationDebugger");
}
void AdsController::ShowCreativeDebugger() {
    if (Channel().IsAmazonChannel()) LoadFromAdapter("ShowCreativeDebugger");
}

void AdsController::Tick(float dt) {
    for (AdParms* pace : {&pop_ad_, &video_ad_, &gift_ad_, &splash_ad_}) pace->Tick(dt);
    // Gift ads aren't followed, so IsAdsNow doesn't count them.
    for (ShownAd* ad : {&shown_pop_ad_, &shown_video_, &shown_splash_}) ad->Tick(dt);
}

// --- Interstitials

bool AdsController::IsPopAdEnable(EPopAdType type, bool is_force) {
    return !IsPc() && (is_force || pop_ad_.Check()) && Platform().CanShowPop(type);
}

void AdsController::ShowPopAd(EPopAdType type, bool is_force, AdResultWithDetails result) {
    // Shows only while other interstitials may not, and doesn't restart their waiting time.
    constexpr EPopAdType kBetweenAds = 4;
    Logger::Event(LogTag::kAdsController, "ShowPopAd type = %d, is_force = %s", type,
                  is_force ? "true" : "false");
    // Kind 4 reads the flag without a check of its own, so it may show until another call has
    // found the time run out. Other kinds check here and need no IsPopAdEnable before.
    if (!is_force && (type == kBetweenAds ? pop_ad_.can_ad_show_ : !pop_ad_.Check())) {
        Logger::Event(LogTag::kAdsController, "ShowPopAd return case %d", type == kBetweenAds ? 1 : 2);
        return;
    }
    const auto hear = [=, this](EAdPlatformType network, EAdResultCode code, const std::string& a,
                                const std::string& b) {
        // The wait restarts when the ad appears, not at the request, so one that fails costs no
        // wait. A forced kind 4 restarts it only if the flag was set.
        if (code == EAdResultCode_Show && (type != kBetweenAds || pop_ad_.can_ad_show_)) pop_ad_.Reset();
        if (result) result(network, code, a, b);
    };
    Platform().ShowPopAD(type, [=, this](EAdPlatformType network, EAdResultCode code, const std::string& a,
                                         const std::string& b) {
        // A reward leaves the watch on an interstitial running. For a video it ends the watch,
        // since no close follows there.
        if (code != EAdResultCode_Reward)
            shown_pop_ad_.Follow(code, [=] { hear(network, EAdResultCode_Close, {}, {}); });
        hear(network, code, a, b);
    });
    Logger::Event(LogTag::kAdsController, "ShowPopAd end");
}

// --- Videos

bool AdsController::IsVideoAdEnable(bool is_force) {
    return !IsPc() && (is_force || video_ad_.Check()) && Platform().CanPlayVideo();
}

void AdsController::ShowVideoAd(AdResultWithDetails result, bool is_force) {
    // Reads the flag only. IsVideoAdEnable(true) skips the check that sets it, so an unforced call
    // relies on an unforced check.
    if (!is_force && !video_ad_.can_ad_show_) return;
    Platform().PlayVideoAD(
        [=, this](EAdPlatformType network, EAdResultCode code, const std::string& a, const std::string& b) {
            shown_video_.Follow(code, [=] { result(network, EAdResultCode_Close, {}, {}); });
            // Runs without a test for empty, as in ShowSplashAd, so callers must pass a function.
            result(network, code, a, b);
        });
    // Counted from the request, even if the ad then fails.
    video_ad_.Reset();
}

// --- Splash ads

bool AdsController::IsSplashAdEnable(bool is_force) {
    if (IsPc() || !(is_force || splash_ad_.Check())) return false;
    LoadSplashAd();
    return Platform().HasSplashAD();
}

void AdsController::ShowSplashAd(AdResult result, bool is_force) {
    if (!is_force && !splash_ad_.can_ad_show_) return;
    splash_request_time_ = Clock::Get().Seconds();
    Platform().PlaySplashAD([=, this](EAdPlatformType network, EAdResultCode code) {
        CalculateSplashLoadTime();
        shown_splash_.Follow(code, [=] { result(network, EAdResultCode_Close); });
        result(network, code);
    });
    splash_ad_.Reset();
}

void AdsController::CalculateSplashLoadTime() {
    constexpr int kGivesUpSecs = 30;
    // Runs at each report of a splash ad until a time above 0 is kept. Requested at second 1000
    // and reported at 1004 with an ad there, it keeps 4; at 1031 without one it gives up.
    if (splash_request_time_ == 0 || splash_load_time_ > 0) return;
    const int64_t waited = Clock::Get().Seconds() - splash_request_time_;
    if (Platform().HasSplashAD())
        splash_load_time_ = static_cast<int>(waited);
    else if (waited > kGivesUpSecs)
        splash_request_time_ = 0;
    Logger::Event(LogTag::kAdsController, "CalculateSplashLoadTime HasSplashAD interval_t = %f",
                  static_cast<double>(waited));
}

// --- Gift ads

bool AdsController::IsGiftAdEnable() { return gift_ad_.Check() && Platform().HasGiftAD(); }

void AdsController::ShowGiftAd(AdResult result) {
    if (!gift_ad_.can_ad_show_) return;
    Platform().ShowGiftAD([=, this](EAdPlatformType network, EAdResultCode code) {
        // A gift ad that appears also makes interstitials and videos wait their full step again,
        // even if they were free to show.
        if (code == EAdResultCode_Show)
            for (AdParms* pace : {&pop_ad_, &video_ad_}) pace->Reset();
        if (result) result(network, code);
    });
    gift_ad_.Reset();
}

// --- Banners and native ads

bool AdsController::HasBannerAd() const { return !IsPc() && is_open_all_ad_ && Platform().HasBannerAD(); }
void AdsController::ShowBannerAd() {
    if (is_open_all_ad_) Platform().ShowBannerAD();
}
void AdsController::HideBannerAd() { Platform().HideBannerAD(); }

bool AdsController::HasNativeAd() const { return is_open_all_ad_ && Platform().HasNativeAd(); }
void AdsController::ShowNativeAd(Rect& box) {
    if (is_open_all_ad_) Platform().ShowNativeAd(box);
}
void AdsController::HideNativeAd() { Platform().HideNativeAd(); }

void AdsController::CloseAllAd() {
    // Full-screen ads don't read this switch and go on as before.
    is_open_all_ad_ = false;
    HideBannerAd();
    HideNativeAd();
    Logger::Event(LogTag::kAdsController, "CloseAllAd");
}
