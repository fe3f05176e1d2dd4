// What was bought of an offer, and how it is shown.
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"

#include <algorithm>
#include <utility>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/System/Social/MailManager.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsRecord.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/base/Settings.h"

namespace {

void SaveGifts() { Gifts().SaveGifts(); }

}  // namespace

void GiftInfo::Fields(RecordFields& fields) {
    std::string bought = Utils::ToStringFromIntArray(bought_, "(", ")", "|");
    fields.Text(bought).Flag(is_add_reward_got_).Int(variant_).Int(piggy_opens_).Int(piggy_failures_);
    if (!fields.IsReading()) return;
    bought_.clear();
    Utils::SplitStringToInt(bought, bought_, "(", ")", "|");
}

std::string GiftInfo::GetGiftName() const { return row_->name_id() ? Texts().str(row_->name_id()) : ""; }
const StaticRes* GiftInfo::GetGiftIconRes() const {
    return row_->icon_id() ? FindRes(row_->icon_id()) : nullptr;
}

ActivityInfo* GiftInfo::activity() const { return activity_id_ ? Events().activity(activity_id_) : nullptr; }
void GiftInfo::SetActivity(const ActivityInfo* event) { activity_id_ = event ? event->GetActivityID() : 0; }

// --- What was bought

// Who owns the outfit for buying all isn't asked to; who has begun may go on.
bool GiftInfo::OffersOwnedCloth() const {
    const RoleClothInfo* cloth = GetBonusCloth();
    return cloth && cloth->is_status_purchase() && bought_.empty();
}

bool GiftInfo::HasGift() const {
    if (OffersOwnedCloth()) return false;
    if (row_->is_gift_single() || row_->is(StaticGift::kContinueDoubleGem)) return true;
    if (!row_->is_gift() && !row_->is(StaticGift::kEnergy)) return false;
    return !IsGiftsAllPurchased() ||
           (row_->is(StaticGift::kTreble, StaticGift::kDayGot) && !is_add_reward_got_);
}

bool GiftInfo::HasPurchasedGift(int purchase) const { return Utils::ExistVectorElement(bought_, purchase); }

// Meant: the energy offer names no purchase by position, and so never counts as bought.
bool GiftInfo::IsGiftsAllPurchased() const {
    for (int index = 0; index < row_->gift_purchase_ids_size(); ++index)
        if (!HasPurchasedGift(row_->gift_purchase_id(index))) return false;
    return true;
}

bool GiftInfo::BooksPurchases() const {
    constexpr EGiftID kComeAgain[] = {GiftList::kNewUser, GiftList::kPrivate, GiftList::kGold,
                                      GiftList::kNoAds};
    return std::ranges::find(kComeAgain, id()) == std::end(kComeAgain);
}

void GiftInfo::AddPurchaseGiftID(int purchase) {
    bought_.push_back(purchase);
    SaveGifts();
}

void GiftInfo::ClearPurchaseGiftIds() {
    if (row_->is(StaticGift::kDayGot) && !is_add_reward_got_ && IsGiftsAllPurchased()) return;
    bought_.clear();
    SaveGifts();
}

// The purchases go first: a run of daily rewards that is over must not look like one that lasts.
void GiftInfo::ResetGift() {
    const Settings::Batch together;
    ClearPurchaseGiftIds();
    is_add_reward_got_ = false;
    piggy_opens_ = piggy_failures_ = 0;
    SaveGifts();
    if (!row_->is(StaticGift::kPiggy)) return;
    InitPiggyStageFromStrategy();
    Player().ResetPiggyProgress();
}

// --- The variant

void GiftInfo::SetVariant(int variant) {
    if (std::exchange(variant_, variant) != variant) SaveGifts();
}

int GiftInfo::CheckEconomyGiftStrategyID(int strategy, bool trigger) {
    if (strategy == 0 || variant_ == 0) SetVariant(strategy);
    return variant_ != 0 && trigger ? variant_ + 1 : variant_;
}

// --- The reward for buying everything

RewardInfo* GiftInfo::GetAddRewardInfo() const {
    return PlayerLists::GetRewardList()->reward(row_->add_reward_id());
}

std::vector<RewardInfo*> GiftInfo::GetVecGiftAddReward() const {
    std::vector<RewardInfo*> rewards;
    for (int index = 0; index < row_->add_reward_ids_size(); ++index)
        rewards.push_back(PlayerLists::GetRewardList()->reward(row_->add_reward_id(index)));
    return rewards;
}

bool GiftInfo::CanGetAddReward() const {
    return row_->add_reward_id() != 0 && !is_add_reward_got_ && IsGiftsAllPurchased();
}

bool GiftInfo::GetAddReward() {
    if (!CanGetAddReward()) return false;
    SetAddRewardGot(true);
    return true;
}

void GiftInfo::SetAddRewardGot(bool got) {
    is_add_reward_got_ = got;
    SaveGifts();
}

RoleClothInfo* GiftInfo::GetBonusCloth() const {
    constexpr EGiftID kGala = 29;
    constexpr std::pair kGalaRoleAndPlace{11, 1}, kOtherRoleAndPlace{1, 2};
    const auto [role, place] = id() == kGala ? kGalaRoleAndPlace : kOtherRoleAndPlace;
    return row_->is(StaticGift::kTemplateC) ? Clothes().GetClothInfo(role, place) : nullptr;
}

// The player may have left the game before he took it, and come back when the event was over.
void GiftInfo::MailUntakenBonus() {
    constexpr EStringId kPurchaseArrived = 30643;
    if (!row_->is(StaticGift::kTemplateA, StaticGift::kTreble)) return;
    const Settings::Batch together;
    if (GetAddReward())
        MailManager::SharedMailManager()->AddRewardMail(row_->add_reward_id(), row_->name_id(),
                                                        kPurchaseArrived);
}

// --- The piggy bank

void GiftInfo::SetPiggyFirstOpen() {
    ++piggy_opens_;
    SaveGifts();
}

void GiftInfo::SetPiggyLevelContinueFailPod() {
    ++piggy_failures_;
    SaveGifts();
}

// Meant: unlike with other offers, the lowest tier wins.
void GiftInfo::InitPiggyStageFromStrategy() const {
    int grade = 1;
    for (int tier = static_cast<int>(row_->strategy_ids().size()); tier >= 1; --tier)
        if (CanTriggerTier(tier)) grade = tier;
    Player().SetPiggyGrade(grade);
}
