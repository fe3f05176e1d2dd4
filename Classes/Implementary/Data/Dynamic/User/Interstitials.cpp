/*
 * Answers whether an interstitial may come at a given moment. Most of the checks share one path:
 * reasons that rule out interstitials altogether come first, then the growth strategy for that
 * moment, and some also ask the ads controller if an ad is ready. The Handle methods only tell the
 * strategy that its moment was used, and test nothing themselves. The flag for paying players is
 * kept both in a field and in a record, and has to be read from the record before
 * CheckNoInterstitialAds runs.
 */
#include "Implementary/Data/Dynamic/User/Interstitials.h"

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/RecordIds.h"
#include "Core/Names/StrategyIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyTag.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/AdsController.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"

namespace {

constexpr EPopAdType kAfterLevels = 3, kOnReturn = 5;

AdsController* Ads() { return AdsController::SharedAdsController(); }

// Why no interstitial may show at all; null if one may.
const char* Refusal() {
    // The order matters only for the log, which names the first reason that holds.
    if (User().isNoInterstitialAds()) return "isNoInterstitialAds";
    if (User().is_no_ad_) return "is_no_ad_";
    if (User().is_business_) return "is_business_";
    if (Ads()->IsAdsNow()) return "IsAdsNow";
    return nullptr;
}

// The strategy is asked only if nothing else refuses. `moment` serves just the log line.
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
    // Channels that go without interstitials whether or not the player has paid. Each entry is a
    // method of the channel interface and is called in turn below, so a further channel needs just
    // one more line here.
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
    // Windows 10 is a platform and not a channel, so it can't be in the table.
    return is_no_interstitial_ads_ || PlatformInterface::SharedPlatformInterface()->IsWin10();
}

// --- Moments at which an interstitial may come

bool Interstitials::CheckSuccessPopAd() {
    // The ad is looked for first: if none is ready, the strategy isn't asked at all.
    return IsReady("CheckSuccessPopAd", kAfterLevels) && CheckSuccessPopAdForNormal();
}
bool Interstitials::CheckSuccessPopAdForNormal() {
    return May("CheckSuccessPopAdForNormal", StrategyId::kSuccessInterstitial);
}
bool Interstitials::CheckFailedPopAd() {
    return IsReady("CheckFailedPopAd", kAfterLevels) && CheckFailedPopAdForNormal();
}
bool Interstitials::CheckFailedPopAdForNormal() {
    return May("CheckFailedPopAdForNormal", StrategyId::kFailedInterstitial);
}
// Has no IsReady step, so true doesn't mean that an ad is loaded.
bool Interstitials::CheckRewardPopAd() { return May("CheckRewardPopAd", StrategyId::kRewardInterstitial); }
bool Interstitials::CheckReturnPopAd() {
    // A refusal here ends the check before the ads controller is asked, and without a log line.
    // May then tests the same reasons again along with the strategy.
    return !Refusal() && IsReady("CheckReturnPopAd", kOnReturn) &&
           May("CheckReturnPopAd", StrategyId::kReturnInterstitial);
}
// Goes around May on purpose of its result: the reasons against ads don't count here, so players
// without interstitials can get easier levels too.
bool Interstitials::CheckLevelDecrease() {
    return Strategies().CanHandleStrategyTag(StrategyId::kLevelDecrease, true, false);
}

void Interstitials::HandleSuccessPopAd() {
    Strategies().HandleStrategyTag(StrategyId::kSuccessInterstitial, {});
}
void Interstitials::HandleFailedPopAd() {
    Strategies().HandleStrategyTag(StrategyId::kFailedInterstitial, {});
}
void Interstitials::HandleRewardPopAd() {
    Strategies().HandleStrategyTag(StrategyId::kRewardInterstitial, {});
}
void Interstitials::HandleReturnPopAd() {
    Strategies().HandleStrategyTag(StrategyId::kReturnInterstitial, {});
}
void Interstitials::HandleLevelDecrease() { Strategies().HandleStrategyTag(StrategyId::kLevelDecrease, {}); }

// --- The gift that stops interstitials

bool Interstitials::CheckDonotPopAdGiftOepn() {
    // Where interstitials are ruled out there is nothing to stop, so the gift isn't offered
    // either. That includes the time while an ad is showing.
    return !Refusal() && Strategies().CheckStrategyTagActive(StrategyId::kNoAdsGift, false);
}
bool Interstitials::CheckDonotPopAdGiftPop() {
    if (Refusal()) return false;
    const StrategyTag* gift = Strategies().CheckStrategyTag(StrategyId::kNoAdsGift, false);
    // A gift in its last second doesn't pop up any more: with 2 seconds left the check goes on,
    // with 1 or 0 it fails. Without a gift strategy, only the one for the popup decides.
    if (gift && gift->GetActiveLeftSecs() <= 1) return false;
    return Strategies().CheckStrategyTagActive(StrategyId::kNoAdsGiftPop, false);
}
void Interstitials::HandleDonotPopAdGift() {
    Strategies().HandleStrategyTag(StrategyId::kNoAdsGift, {});
    Strategies().HandleStrategyTag(StrategyId::kNoAdsGiftPop, {});
}

// --- Players who paid

bool Interstitials::ReadNoInterstitialAdsInfo() {
    return is_no_interstitial_ads_ = Records().GetBoolRecord(RecordId::kNoInterstitialAds);
}

// Switching on also finishes both gift strategies and saves them, as the offer has lost its point.
// Switching off doesn't start them again. The user's game info is saved in both cases.
void Interstitials::SaveNoInterstitialAdsInfo(bool on) {
    is_no_interstitial_ads_ = on;
    Records().SetBoolRecord(RecordId::kNoInterstitialAds, on);
    if (on) {
        Strategies().FinishStrategyTag(StrategyId::kNoAdsGift);
        Strategies().FinishStrategyTag(StrategyId::kNoAdsGiftPop);
        Strategies().SaveStrategies();
    }
    User().SaveUsrGameInfo();
}

void Interstitials::CheckNoInterstitialAds() {
    const PurchaseList& purchases = Purchases();
    // One trace of a payment is enough. If the sums are 0 but the purchase list knows an earliest
    // purchase time, the player still counts as having paid.
    const bool has_paid = User().day_purchase_sum_ > 0 || User().total_purchase_sum_ > 0 ||
                          User().first_purchase_time_ > 0 || User().last_purchase_time_ > 0 ||
                          purchases.GetLastNPurchaseRecordPriceAvgSum() > 0 ||
                          purchases.EarliestPurchaseTime() > 0 || purchases.TotalPurchaseSum() > 0;
    // A payment saves true, and no payment with the flag off saves false. No payment with the flag
    // on changes nothing, so a flag that came from elsewhere survives. If the record hasn't been
    // read yet, the flag is still false, and a stored true would be overwritten.
    if (has_paid || !is_no_interstitial_ads_) SaveNoInterstitialAdsInfo(has_paid);
}

// --- Banners and native ads

void Interstitials::ReadRemoveAdsInfo() {
    is_remove_ads_ = Records().GetBoolRecord(RecordId::kRemoveAds);
    // Reading also switches the ads on or off at once, so this isn't a mere lookup.
    is_remove_ads_ ? Ads()->CloseAllAd() : Ads()->OpenAllAd();
}
void Interstitials::SaveRemoveAdsInfo() { Records().SetBoolRecord(RecordId::kRemoveAds, is_remove_ads_); }
void Interstitials::RemoveAds() {
    // Must be set before saving, because SaveRemoveAdsInfo writes whatever the field holds. This
    // flag is separate from the one for interstitials.
    is_remove_ads_ = true;
    SaveRemoveAdsInfo();
    Ads()->CloseAllAd();
}
