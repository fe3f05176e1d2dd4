/*
 * Starts the ad SDK for a store, asks it to load ads once the player may see them, and applies
 * remote settings for videos. One of the Init methods comes first: its callback marks the SDK as
 * started in UserInfo, and LoadAds() turns back until the start has succeeded. `is_ads_loaded_`
 * then keeps later calls from loading again.
 */
#include "Implementary/Data/Dynamic/User/AdLoading.h"

#include "Core/Common.h"
#include "Core/Logger.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/OnlineIds.h"
#include "Implementary/Data/Dynamic/Growth/LabelInfo.h"
#include "Implementary/Data/Dynamic/Growth/LabelList.h"
#include "Implementary/Data/Dynamic/Growth/SampleInfo.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/OnlineValues.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/OnlineParamTbl.h"
#include "Platform/AdsController.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

constexpr EPopAdType kLevelAds = 3;

AdsController* AdsSdk() { return Common::SharedAdsController(); }

// The state is set before `done` runs, so code in `done` already sees the SDK as started.
Callback WhenStarted(Callback done) {
    return [done] {
        UserInfo::SharedUserInfo()->sdk_init_state_ = SdkStart::SdkStarted;
        Run(done);
    };
}

// Only players whose revenue label has an ad strategy see ads.
bool HasAdStrategy() {
    const SampleInfo* revenue = GrowthSamples().GetRevenueSample();
    const LabelInfo* label = revenue ? revenue->GetCurLabel() : nullptr;
    return label && label->ExistAdStrategy();
}

// The number in a named remote value; nullopt while nobody sets it.
std::optional<int> NamedNumber(const char* name) {
    OnlineParamTbl* params = OnlineParamTbl::SharedOnlineParamTbl();
    const std::string text = params->GetOnlineParamStrByName(params->GetOnlineParamNameWithString(name));
    // An unset value must differ from a 0 that somebody has set, so empty text isn't converted.
    return text.empty() ? std::nullopt : std::optional(Utils::ToInt(text));
}

}  // namespace

void AdLoading::InitADSDKForGooglePlay(Callback done) {
    AdsSdk()->InitialForGooglePlay(WhenStarted(std::move(done)));
}
void AdLoading::InitADSDKForAmazon(Callback done) {
    AdsSdk()->InitialForAmazon(WhenStarted(std::move(done)));
}
void AdLoading::InitADSDKForGlobalHuawei(Callback done) {
    AdsSdk()->InitialForGlobalHuawei(WhenStarted(std::move(done)));
}

void AdLoading::LoadAds() {
    PlatformInterface* platform = Common::SharedPlatform();
    const ChannelInterface* channel = Common::SharedChannel();
    Logger::Dev(LogTag::kUserInfo, "LoadAds");
    // These exits leave the flag unset, so a later call tries again once the SDK has started or
    // the player's label has changed.
    if (is_ads_loaded_ || !UserInfo::SharedUserInfo()->IsSdkInitSuccess() || !HasAdStrategy()) return;
    if (channel->IsGooglePlayChannel() || channel->IsAmazonChannel() || channel->IsGlobalHuaweiChannel()) {
        platform->ShowToast("🏧 GP/Amazon/GlobalHuawei 加载激励广告 🏧", "center", 2);
        AdsSdk()->LoadRewardedAd();
        // On these stores the flag is set as soon as the request is made, without waiting for an
        // ad to arrive.
        is_ads_loaded_ = true;
        return;
    }
    // On this channel no ad is requested before the player has agreed to the privacy policy.
    if (channel->IsXiaoMiChannel() && !platform->IsAgreePrivacyPolicy()) return;
    platform->ShowToast("🏧 加载广告 🏧", "center", 2);
    // A crash report that still says "Begin" points to a crash between here and "End", while the
    // SDK was loading.
    platform->SetCrashlyStringValue("UserInfo::LoadAds", "Begin");
    AdsSdk()->LoadAds();
    platform->SetCrashlyStringValue("UserInfo::LoadAds", "End");
    // Counts as loaded only when both a video and a level interstitial are ready. Otherwise the
    // next call loads again.
    is_ads_loaded_ = AdsSdk()->IsVideoAdEnable(true) && AdsSdk()->IsPopAdEnable(kLevelAds, true);
}

void AdLoading::InitialVideoAdOnlineParam() {
    AdParms& pace = AdsSdk()->video_ad_;
    const auto seconds = NamedNumber("video_limit_time"), count = NamedNumber("video_limit_num");
    if (seconds) pace.init_ad_limit_time_ = static_cast<float>(*seconds);
    if (count) pace.init_ad_limit_num_ = *count;
    // Initial() must follow the assignments to work with the new limits. If only the count is set
    // remotely, the time limit keeps its value; if neither is, nothing is restarted.
    if (seconds || count) pace.Initial();
}

int AdLoading::GetVideoCloseBtnDelayLimitGameDay() const {
    return OnlineOrConstant(OnlineId::kVideoCloseDelayFromDay, ConstantId::kVideoCloseDelay);
}
bool AdLoading::CanVideoCloseBtnDelay() const {
    const int first_day = GetVideoCloseBtnDelayLimitGameDay();
    // -1 needs its own test, because every login day is greater than it. With a first day of 3,
    // day 2 gives false and day 3 gives true.
    return first_day != -1 && UserInfo::SharedUserInfo()->game_login_days_ >= first_day;
}
