// The piggy bank, and when it and the subscription are offered.
#include <algorithm>

#include "Core/Names/StrategyIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Player/PiggyGradeTbl.h"
#include "Implementary/Data/Static/System/StaticGiftTbl.h"

namespace {

const PiggyGradeTbl& PiggyGrades() { return *PiggyGradeTbl::SharedPiggyGradeTbl(); }

}  // namespace

// Null when the table has no row for the current grade. The methods below test for that and fall
// back to null, 0 or false.
const PiggyGrade* PlayerInfo::Piggy() const { return PiggyGrades().piggy_grade(piggy_grade_); }

int PlayerInfo::GetCurPiggyAniSkinIndex() const {
    constexpr int kSkins = 4;
    // Grades above 4 share the last skin: grade 3 gives 3, grade 6 gives 4.
    return std::min(piggy_grade_, kSkins);
}

PurchaseInfo* PlayerInfo::GetCurPiggyPurchaseInfo() const {
    return Piggy() ? Purchases().GetPurchaseInfo(Piggy()->purchase_id()) : nullptr;
}

// --- How full it is

int PlayerInfo::GetCurPiggyProgressLimit() const { return Piggy() ? Piggy()->limit_gem() : 0; }

int PlayerInfo::GetCurPiggyProgressMax() const {
    const PurchaseInfo* purchase = GetCurPiggyPurchaseInfo();
    return purchase ? purchase->GetProductGem() : 0;
}

// The bank can hold more gems than its product pays, so the surplus is cut off here. With a
// capacity of 300, 450 saved gems still pay 300; without a purchase the result is 0.
int PlayerInfo::GetCurPiggyRealGetGem() const { return std::min(piggy_gems_, GetCurPiggyProgressMax()); }

// Compares with the grade's own limit, not with the capacity, which comes from the purchase.
bool PlayerInfo::IsCurPiggyProgressFulfil() const { return Piggy() && piggy_gems_ >= Piggy()->limit_gem(); }

bool PlayerInfo::IsCurPiggyProgrssTotalFulfil() const {
    return GetCurPiggyPurchaseInfo() && GetCurPiggyProgressOver() >= 0;
}

int PlayerInfo::GetCurPiggyProgressPercent(int gems) const {
    const int capacity = GetCurPiggyProgressMax();
    // Multiplies first, because gems / capacity alone would drop the fraction: 100 of 300 gives
    // 33. Gems above the capacity give more than 100, so 450 of 300 gives 150.
    return capacity > 0 ? gems * 100 / capacity : 0;
}

float PlayerInfo::GetCurPiggyProgressSignRatio() const {
    const int capacity = GetCurPiggyProgressMax();
    return capacity > 0 ? static_cast<float>(GetCurPiggyProgressLimit()) / static_cast<float>(capacity) : 0;
}

std::string PlayerInfo::GetCurPiggyProgressTips() const {
    constexpr EStringId kFilling = 30147, kFull = 30148;
    if (IsCurPiggyProgrssTotalFulfil()) return Texts().str(kFull);
    return Texts().sign2_str(kFilling, GetCurPiggyProgressLimit(), GetCurPiggyProgressMax(), "#1", "#2");
}

// --- Filling and breaking it

bool PlayerInfo::CheckPiggyActive(bool) {
    return Events().GetRunningGiftActivity(StaticGift::kPiggy) != nullptr;
}

int PlayerInfo::GetCurPiggyAddGem() const {
    const int capacity = GetCurPiggyProgressMax();
    // Filling stops at twice the capacity, but the test comes before the gems are added, so the
    // last step may overshoot: with a capacity of 300, 590 gems still grow by a full step. Without
    // a purchase the capacity is 0, and nothing is added.
    if (piggy_gems_ >= 2 * capacity || !Piggy()) return 0;
    // With the free economy each step is half the capacity, so a bank for 300 gems fills in two
    // steps of 150. The lower bound of 1 keeps a capacity of 1 from adding nothing.
    return User().is_economy_free_ ? std::max(capacity / 2, 1) : Piggy()->level_gem();
}

void PlayerInfo::AddCurPiggyProgress() {
    if (!CheckPiggyActive()) return;
    piggy_gems_ += GetCurPiggyAddGem();
    SavePlayerInfo();
}

// Pays no gems itself: it moves on to the next grade and empties the bank. Read
// GetCurPiggyRealGetGem before this call, as the saved gems are gone afterwards.
bool PlayerInfo::GetCurPiggyReward() {
    if (!IsCurPiggyProgressFulfil()) return false;
    SetPiggyGrade(piggy_grade_ + 1);
    SavePlayerInfo();
    return true;
}

void PlayerInfo::ResetPiggyProgress() {
    piggy_gems_ = 0;
    SavePlayerInfo();
}

void PlayerInfo::SetPiggyGrade(int grade) {
    // After the last grade there is no next row, so the grade stays and the player fills the same
    // bank again. The gems are cleared either way. Nothing is saved here; GetCurPiggyReward does
    // that after the call.
    if (PiggyGrades().piggy_grade(grade)) piggy_grade_ = grade;
    piggy_gems_ = 0;
}

// --- Offers

StrategyTag* PlayerInfo::GetPiggyStrategyTag() {
    return Strategies().CheckStrategyTag(StrategyId::kPiggy, false);
}

bool PlayerInfo::CanTriggerPiggyPop(bool log) const {
    return !User().IsNoPurchaseVersionInCN() && IsCurPiggyProgressFulfil() &&
           Strategies().CanHandleStrategyTag(StrategyId::kPiggyPop, log, false);
}

// Goes straight to the strategy, without the purchase and fill checks of CanTriggerPiggyPop, so
// ask that one first.
bool PlayerInfo::TriggerPiggyPop() { return Strategies().HandleStrategyTag(StrategyId::kPiggyPop, {}); }

bool PlayerInfo::IsCurSubscribeMenuFulfil() {
    PurchaseList& purchases = Purchases();
    // All three must hold: the level check passes, no subscription is valid, and the player counts
    // as new to subscriptions.
    return User().IsSubcriptionLevelLimit() && !purchases.haveVaildSubPurchase() &&
           purchases.IsNewUserForSub();
}

bool PlayerInfo::CanTriggerSubscribeMenuPop(bool log) {
    return IsCurSubscribeMenuFulfil() &&
           Strategies().CanHandleStrategyTag(StrategyId::kSubscribePop, log, false);
}

bool PlayerInfo::TriggerSubscribeMenuPop() {
    return Strategies().HandleStrategyTag(StrategyId::kSubscribePop, {});
}
