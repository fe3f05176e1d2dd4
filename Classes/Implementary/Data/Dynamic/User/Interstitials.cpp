#include "Implementary/Data/Dynamic/User/Interstitials.h"

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyTag.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/AdsController.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"

namespace {

// Growth strategies.
constexpr int kSuccess = 7, kFailed = 8, kReward = 9, kReturn = 10, kEasier = 11, kGift = 58, kGiftPop = 59;
constexpr EPopAdType kAfterLevels = 3, kOnReturn = 5;

AdsController* Ads() { return AdsController::SharedAdsController(); }

// Why none may show at all; null when one may.
const char* Refusal() {
    if (User().isNoInterstitialAds()) return "isNoInterstitialAds";
    if (User().is_no_ad_) return "is_no_ad_";
    if (User().is_business_) return "is_business_";
    if (Ads()->IsAdsNow()) return "IsAdsNow";
    return nullptr;
}

bool May(const char* moment, int strategy) {
    const char* refusal = Refusal();
    if (!refusal && !Strategies().CanHandleStrategyTag(strategy, false, false))
        refusal = "CanHandleStrategyTag";
    if (refusal) Logger::Event(LogTag::kUserInfo, "%s %s return false", moment, refusal);
    return !refusal;
}

bool IsReady(const char* moment, EPopAdType type) {
    if (Ads()->IsPopAdEnable(type, true)) return true;
    Logger::Event(LogTag::kUserInfo, "%s IsPopAdEnable return false", moment);
    return false;
}

}  // namespace

bool Interstitials::isNoInterstitialAds() const {
    using Test = bool (ChannelInterface::*)() const;
    static constexpr Test kWithout[] = {&ChannelInterface::IsGooglePCChannel,
                                        &ChannelInterface::IsXiaoMiChannel,
                                        &ChannelInterface::IsOppoChannel,
                                        &ChannelInterface::IsVivoChannel,
                                        &ChannelInterface::IsHuaweiChannel,
                                        &ChannelInterface::IsAliUCChannel,
                                        &ChannelInterface::IsWdjChannel,
                                        &ChannelInterface::IsYingYongBaoChannel,
                                        &ChannelInterface::IsDouyinChannel,
                                        &ChannelInterface::IsToutiaoChannel,
                                        &ChannelInterface::IsToutiaoReyunChannel,
                                        &ChannelInterface::IsGlobalHuaweiChannel,
                                        &ChannelInterface::IsHXChannel};
    const ChannelInterface* channel = ChannelInterface::SharedChannelInterface();
    for (Test is : kWithout)
        if ((channel->*is)()) return true;
    return is_no_interstitial_ads_ || PlatformInterface::SharedPlatformInterface()->IsWin10();
}

// --- Moments

bool Interstitials::CheckSuccessPopAd() {
    return IsReady("CheckSuccessPopAd", kAfterLevels) && CheckSuccessPopAdForNormal();
}
bool Interstitials::CheckSuccessPopAdForNormal() { return May("CheckSuccessPopAdForNormal", kSuccess); }
bool Interstitials::CheckFailedPopAd() {
    return IsReady("CheckFailedPopAd", kAfterLevels) && CheckFailedPopAdForNormal();
}
bool Interstitials::CheckFailedPopAdForNormal() { return May("CheckFailedPopAdForNormal", kFailed); }
bool Interstitials::CheckRewardPopAd() { return May("CheckRewardPopAd", kReward); }
bool Interstitials::CheckReturnPopAd() {
    return !Refusal() && IsReady("CheckReturnPopAd", kOnReturn) && May("CheckReturnPopAd", kReturn);
}
bool Interstitials::CheckLevelDecrease() { return Strategies().CanHandleStrategyTag(kEasier, true, false); }

void Interstitials::HandleSuccessPopAd() { Strategies().HandleStrategyTag(kSuccess, {}); }
void Interstitials::HandleFailedPopAd() { Strategies().HandleStrategyTag(kFailed, {}); }
void Interstitials::HandleRewardPopAd() { Strategies().HandleStrategyTag(kReward, {}); }
void Interstitials::HandleReturnPopAd() { Strategies().HandleStrategyTag(kReturn, {}); }
void Interstitials::HandleLevelDecrease() { Strategies().HandleStrategyTag(kEasier, {}); }

// --- The gift that stops them

bool Interstitials::CheckDonotPopAdGiftOepn() {
    return !Refusal() && Strategies().CheckStrategyTagActive(kGift, false);
}
bool Interstitials::CheckDonotPopAdGiftPop() {
    if (Refusal()) return false;
    const StrategyTag* gift = Strategies().CheckStrategyTag(kGift, false);
    if (gift && gift->GetActiveLeftSecs() <= 1) return false;
    return Strategies().CheckStrategyTagActive(kGiftPop, false);
}
void Interstitials::HandleDonotPopAdGift() {
    Strategies().HandleStrategyTag(kGift, {});
    Strategies().HandleStrategyTag(kGiftPop, {});
}

// --- Who paid

bool Interstitials::ReadNoInterstitialAdsInfo() {
    return is_no_interstitial_ads_ = Records().GetBoolRecord(RecordId::kNoInterstitialAds);
}

void Interstitials::SaveNoInterstitialAdsInfo(bool on) {
    is_no_interstitial_ads_ = on;
    Records().SetBoolRecord(RecordId::kNoInterstitialAds, on);
    if (on) {
        Strategies().FinishStrategyTag(kGift);
        Strategies().FinishStrategyTag(kGiftPop);
        Strategies().SaveStrategies();
    }
    User().SaveUsrGameInfo();
}

void Interstitials::CheckNoInterstitialAds() {
    const PurchaseList* purchases = UserInfo::GetPurchaseList();
    const bool has_paid = User().day_purchase_sum_ > 0 || User().total_purchase_sum_ > 0 ||
                          User().first_purchase_time_ > 0 || User().last_purchase_time_ > 0 ||
                          purchases->GetLastNPurchaseRecordPriceAvgSum() > 0 ||
                          purchases->EarliestPurchaseTime() > 0 || purchases->TotalPurchaseSum() > 0;
    if (has_paid || !is_no_interstitial_ads_) SaveNoInterstitialAdsInfo(has_paid);
}

// --- Banners and native ads

void Interstitials::ReadRemoveAdsInfo() {
    is_remove_ads_ = Records().GetBoolRecord(RecordId::kRemoveAds);
    is_remove_ads_ ? Ads()->CloseAllAd() : Ads()->OpenAllAd();
}
void Interstitials::SaveRemoveAdsInfo() { Records().SetBoolRecord(RecordId::kRemoveAds, is_remove_ads_); }
void Interstitials::RemoveAds() {
    is_remove_ads_ = true;
    SaveRemoveAdsInfo();
    Ads()->CloseAllAd();
}
