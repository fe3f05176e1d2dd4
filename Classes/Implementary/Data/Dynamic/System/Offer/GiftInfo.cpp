// What the player has bought of an offer, the bonus for buying all of it, and the piggy bank.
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
    fields.Ints(now_.bought).Flag(now_.is_bonus_got).Int(variant_).Int(piggy_opens_).Int(piggy_failures_);
    if (fields.IsReading() || life_ > 0) fields.Int(life_).Ints(last_.bought).Flag(last_.is_bonus_got);
}

std::string GiftInfo::GetGiftName() const { return row_->name_id() ? Texts().str(row_->name_id()) : ""; }
const StaticRes* GiftInfo::GetGiftIconRes() const {
    return row_->icon_id() ? FindRes(row_->icon_id()) : nullptr;
}

ActivityInfo* GiftInfo::activity() const { return activity_id_ ? Events().activity(activity_id_) : nullptr; }
void GiftInfo::SetActivity(const ActivityInfo* event) { activity_id_ = event ? event->GetActivityID() : 0; }

// --- What was bought

// A player who already owns the bonus outfit isn't asked to buy, unless they have bought a part of the offer.
bool GiftInfo::OffersOwnedCloth() const {
    const RoleClothInfo* cloth = GetBonusCloth();
    return cloth && cloth->is_status_purchase() && now_.bought.empty();
}

bool GiftInfo::HasGift() const {
    if (OffersOwnedCloth()) return false;
    if (row_->is_gift_single() || row_->is(StaticGift::kContinueDoubleGem)) return true;
    if (!row_->is_gift() && !row_->is(StaticGift::kEnergy)) return false;
    return !IsGiftsAllPurchased() ||
           (row_->is(StaticGift::kTreble, StaticGift::kDayGot) && !now_.is_bonus_got);
}

bool GiftInfo::HasPurchasedGift(int purchase, int life) const {
    return Utils::ExistVectorElement(In(life).bought, purchase);
}

bool GiftInfo::IsPaid(int purchase, int life) const {
    return HasPurchasedGift(purchase, life) ||
           MailManager::SharedMailManager()->HoldsPurchase(purchase, {id(), life});
}

// Mails of older versions name no seller. A revive can be bought again at once: it's needed now, and a level
// has no mailbox.
bool GiftInfo::WaitsInMail(int purchase) const {
    const MailManager& box = *MailManager::SharedMailManager();
    return id() != GiftList::kRevive && !row_->is(StaticGift::kContinueDoubleGem) &&
           (box.HoldsPurchase(purchase, seller()) || box.HoldsPurchase(purchase, {}));
}

// On purpose, the energy offer never counts as bought: its gift_purchase_id(index) is 0.
bool GiftInfo::IsGiftsAllPurchased(int life) const {
    for (int index = 0; index < row_->gift_purchase_ids_size(); ++index)
        if (!HasPurchasedGift(row_->gift_purchase_id(index), life)) return false;
    return true;
}

bool GiftInfo::IsCompletedBy(int purchase, int life, bool with_mail) const {
    return row_->is(StaticGift::kTreble, StaticGift::kTemplateA, StaticGift::kTemplateC) &&
           !In(life).is_bonus_got && std::ranges::all_of(row_->purchase_ids(), [&](int each) {
               return each == purchase || (with_mail ? IsPaid(each, life) : HasPurchasedGift(each, life));
           });
}

bool GiftInfo::BooksPurchases() const {
    constexpr EGiftID kComeAgain[] = {GiftList::kNewUser, GiftList::kPrivate, GiftList::kGold,
                                      GiftList::kNoAds};
    return std::ranges::find(kComeAgain, id()) == std::end(kComeAgain);
}

void GiftInfo::AddPurchaseGiftID(int purchase, int life) {
    In(life).bought.push_back(purchase);
    SaveGifts();
}

void GiftInfo::ClearPurchaseGiftIds() {
    if (row_->is(StaticGift::kDayGot) && !now_.is_bonus_got && IsGiftsAllPurchased()) return;
    now_.bought.clear();
    SaveGifts();
}

// Clears the purchases before is_bonus_got: without that flag, finished daily rewards would count as still
// running.
void GiftInfo::ResetGift() {
    const Settings::Batch together;
    // Chef roads and daily gems have no lives to tell apart: a late payment opens the chef road that runs
    // when it arrives, or begins a week of daily gems.
    if (!row_->is(StaticGift::kChefRoad, StaticGift::kDayGot)) {
        last_ = now_;
        ++life_;
    }
    ClearPurchaseGiftIds();
    now_.is_bonus_got = false;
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

bool GiftInfo::CanGetAddReward(int life) const {
    return row_->add_reward_id() != 0 && !In(life).is_bonus_got && IsGiftsAllPurchased(life);
}

bool GiftInfo::GetAddReward(int life) {
    if (!CanGetAddReward(life)) return false;
    In(life).is_bonus_got = true;
    SaveGifts();
    return true;
}

void GiftInfo::SetAddRewardGot(bool got) {
    now_.is_bonus_got = got;
    SaveGifts();
}

RoleClothInfo* GiftInfo::GetBonusCloth() const {
    constexpr EGiftID kGala = 29;
    constexpr std::pair kGalaRoleAndPlace{11, 1}, kOtherRoleAndPlace{1, 2};
    const auto [role, place] = id() == kGala ? kGalaRoleAndPlace : kOtherRoleAndPlace;
    return row_->is(StaticGift::kTemplateC) ? Clothes().GetClothInfo(role, place) : nullptr;
}

// The player may have left the game before taking the bonus, and come back after the event.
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

// On purpose, unlike with other offers, the lowest tier wins.
void GiftInfo::InitPiggyStageFromStrategy() const {
    int grade = 1;
    for (int tier = static_cast<int>(row_->strategy_ids().size()); tier >= 1; --tier)
        if (CanTriggerTier(tier)) grade = tier;
    Player().SetPiggyGrade(grade);
}
