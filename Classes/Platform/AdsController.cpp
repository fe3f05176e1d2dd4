#include "Platform/AdsController.h"

#include <algorithm>
#include <utility>

#include "Core/Logger.h"
#include "Core/Shortcuts.h"
#include "Platform/AndroidCallStaticMethod.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "engine/scene/Scheduler.h"

namespace {

const char kTag[] = "AdsController";

bool IsPc() { return Channel().IsGooglePCChannel() || Channel().IsWin32GooglePlayChannel(); }

// The result tells whether an ad is on the screen; a click changes nothing.
void Follow(bool& showing, EAdResultCode code) {
    if (code != EAdResultCode_Click) showing = code == EAdResultCode_Show;
}

}  // namespace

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
bool AdParms::Check() {
    if (!can_ad_show_ && ad_limit_time_ > 0) {
        ++step_ad_limit_num_;
        return false;
    }
    return can_ad_show_ = true;
}

AdsController* AdsController::SharedAdsController() {
    static AdsController controller;
    return &controller;
}

// --- Start

void AdsController::Initialize(std::function<void(bool)> done, bool flag) {
    Logger::Event(kTag, "Initialize");
    if (flag && done) RunOnMainThread([done] { done(true); });
    StartPaces();
}
void AdsController::InitialForGooglePlay(Callback done) {
    if (std::exchange(is_google_play_initialized_, true)) return;
    Logger::Event(kTag, "InitialForGooglePlay");
    Platform().InitADSDKForGooglePlay(std::move(done));
    StartPaces();
}
void AdsController::InitialForAmazon(Callback done) {
    if (std::exchange(is_amazon_initialized_, true)) return;
    Logger::Event(kTag, "InitialForAmazon");
    Platform().InitADSDKForAmazon(std::move(done));
    StartPaces();
}
void AdsController::InitialForGlobalHuawei(Callback done) {
    if (std::exchange(is_global_huawei_initialized_, true)) return;
    Logger::Event(kTag, "InitialForGlobalHuawei");
    Platform().InitADSDKForGlobalHuawei(std::move(done));
    StartPaces();
}
void AdsController::StartPaces() {
    for (AdParms* pace : {&pop_ad_, &video_ad_, &gift_ad_, &splash_ad_}) pace->Initial();
}

void AdsController::LoadAds() {
    Logger::Event(kTag, "LoadAds");
    Platform().LoadAdsOnSdk();
}
void AdsController::LoadRewardedAd() { LoadFromAdapter("loadRewardedAd"); }
// Three stores load each kind by itself.
void AdsController::LoadFromAdapter(const char* method) {
    const char* adapter = Channel().IsGooglePlayChannel()
                              ? "cn/zv/tessmoor/channel/adapter/admob/AdMobAdsManager"
                          : Channel().IsAmazonChannel() ? "cn/zv/tessmoor/channel/adapter/max/MaxAdsManager"
                          : Channel().IsGlobalHuaweiChannel() ? "AdsManager"
                                                              : nullptr;
    if (adapter) AndroidCallStaticMethod::callVoidWithVoid(adapter, method);
}

void AdsController::Tick(float dt) {
    for (AdParms* pace : {&pop_ad_, &video_ad_, &gift_ad_, &splash_ad_}) pace->Tick(dt);
}

// --- Interstitials

bool AdsController::IsPopAdEnable(EPopAdType type, bool is_force) {
    return !IsPc() && (is_force || pop_ad_.Check()) && Platform().CanShowPop(type);
}

void AdsController::ShowPopAd(EPopAdType type, bool is_force, AdResultWithDetails result) {
    constexpr EPopAdType kBetweenAds = 4;  // shows only while the others may not, and leaves their pace alone
    Logger::Event(kTag, "ShowPopAd type = %d, is_force = %s", type, is_force ? "true" : "false");
    if (!is_force && (type == kBetweenAds ? pop_ad_.can_ad_show_ : !pop_ad_.Check())) {
        Logger::Event(kTag, "ShowPopAd return case %d", type == kBetweenAds ? 1 : 2);
        return;
    }
    Platform().ShowPopAD(type, [=, this](EAdPlatformType network, EAdResultCode code, const std::string& a,
                                         const std::string& b) {
        if (code == EAdResultCode_Show && (type != kBetweenAds || pop_ad_.can_ad_show_)) pop_ad_.Reset();
        if (code != EAdResultCode_Reward) Follow(is_pop_ad_showing_, code);
        if (result) result(network, code, a, b);
    });
    Logger::Event(kTag, "ShowPopAd end");
}

// --- Videos

bool AdsController::IsVideoAdEnable(bool is_force) {
    return !IsPc() && (is_force || video_ad_.Check()) && Platform().CanPlayVideo();
}

void AdsController::ShowVideoAd(AdResultWithDetails result, bool is_force) {
    if (!is_force && !video_ad_.can_ad_show_) return;
    Platform().PlayVideoAD(
        [=, this](EAdPlatformType network, EAdResultCode code, const std::string& a, const std::string& b) {
            Follow(is_video_ad_showing_, code);
            result(network, code, a, b);
        });
    video_ad_.Reset();
}

// --- Splash ads

bool AdsController::IsSplashAdEnable(bool is_force) {
    if (IsPc() || !(is_force || splash_ad_.Check())) return false;
    LoadFromAdapter("loadSplashAd");
    return Platform().HasSplashAD();
}

void AdsController::ShowSplashAd(AdResult result, bool is_force) {
    if (!is_force && !splash_ad_.can_ad_show_) return;
    Platform().PlaySplashAD([=, this](EAdPlatformType network, EAdResultCode code) {
        Follow(is_splash_ad_showing_, code);
        result(network, code);
    });
    splash_ad_.Reset();
}

void AdsController::CloseAllAd() {
    is_open_all_ad_ = false;
    Platform().HideBannerAD();
    Platform().HideNativeAd();
    Logger::Event(kTag, "CloseAllAd");
}
