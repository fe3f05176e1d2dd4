/*
 * Runs the upgrade of one decoration, from payment through a timed build to the new level. LevelUp
 * pays and starts the clock, Tick counts it down and marks the build as done, and LevelUpComplete
 * then raises the level. A non-empty `start_` means that a build is running or waits to be
 * completed, and `left_` holds its remaining seconds. Each of these steps saves the decoration
 * list when it changes the state. Prices come from the shop item of the next level, while fees,
 * experience and build times come from the static row.
 */
#include "Implementary/Data/Dynamic/Core/Kitchen/DecorateInfo.h"

#include <algorithm>

#include "Core/Names/TextIds.h"
#include "Core/Names/WorkKinds.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/DecorateList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/StaticDecorateTbl.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsNumber.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Settings.h"

namespace {

ShopItemInfo* ShopItem(int id) { return ShopItems().shopitem_info(id); }

// A missing item or economy entry costs 0, so a price of 0 doesn't prove that there is something
// to buy.
int PriceOf(const ShopItemInfo* item, EWealthType wealth) {
    const EconomyInfo* economy = item ? item->GetEconomyInfo() : nullptr;
    return economy ? economy->GetConsume(wealth) : 0;
}

std::string Bonus(int fee) { return "+" + std::to_string(fee); }

}  // namespace

int DecorateInfo::id() const { return row_->id(); }
int DecorateInfo::level_max() const { return row_->level_size(); }

// Clears the level along with the build, in memory only. ResetLevel also saves.
void DecorateInfo::Reset() {
    level_ = 0;
    start_.clear();
    left_ = 0;
    is_done_ = false;
}
void DecorateInfo::ResetLevel() {
    Reset();
    PlayerLists::GetDecorateList()->SaveDecorationInfo();
}

// Serves both reading and writing, so the order of the fields is the format of the record. The
// remaining time isn't stored but worked out from the start.
void DecorateInfo::Fields(RecordFields& fields) {
    fields.Int(level_).Flag(is_done_).Text(start_);
    if (!fields.IsReading()) return;
    // Has to come before the duration below, which depends on the level.
    level_ = std::clamp(level_, 0, level_max());
    left_ = 0;
    if (start_.empty()) return;
    const float full = GetDecorateFullDuration();  // the most that can be left, even with a clock set back
    // With a build of 600 seconds, a start 200 seconds ago leaves 400 and one 900 seconds ago
    // leaves 0. A clock set back by 50 would give 650 and is held at 600. A build that ran out
    // meanwhile is marked as done by the next Tick.
    left_ = std::clamp(full - static_cast<float>(Utils::getSecondsDistanceDate(start_)), 0.f, full);
}

// --- Building

int DecorateInfo::ChapterProgress() const {
    const ChapterInfo* chapter = GetChapterInfo();
    const LevelInfo* level = chapter ? chapter->GetProgressLevel() : nullptr;
    return level ? level->GetLevelId() : 0;
}

// Doesn't look at a running build; LevelUp checks that itself.
bool DecorateInfo::CanLevelUp() const {
    EconomyList& wallet = Wallet();
    return ChapterProgress() >= row_->condition_level_id() && !IsLevelMax() &&
           GetNextCoinCost() <= wallet.coin() && GetNextGemCost() <= wallet.gem();
}

bool DecorateInfo::LevelUp() {
    // The shop item is checked apart from the price, because a missing one would pass CanLevelUp
    // as free.
    if (!start_.empty() || !CanLevelUp() || !GetNextShopItem()) return false;
    const int coins = GetNextCoinCost(), gems = GetNextGemCost();
    // Lives until the method returns, so the payment and the start of the build belong to one
    // batch.
    const Settings::Batch together;
    Wallet().EconomyForceConsume({.coins = coins, .gems = gems}, false);
    left_ = GetDecorateFullDuration();
    // An upgrade without build time is done at once, but the level still waits for
    // LevelUpComplete.
    is_done_ = left_ == 0;
    start_ = Utils::getSystemTimeFormatForDay(0);
    PlayerLists::GetDecorateList()->SaveDecorationInfo();
    EconomyList::CollectCoinConsumeFeature(2, coins, 0);
    EconomyList::CollectGemConsumeFeature(9, gems, 0);
    return true;
}

void DecorateInfo::Tick(float dt) {
    if (IsLevelMax() || start_.empty() || is_done_) return;
    if (left_ > 0) {
        // The tick that uses up the time only subtracts; the next one marks the build as done.
        // With 0.01 left and a `dt` of 0.02, `left_` is about -0.01 in between.
        left_ -= dt;
        return;
    }
    left_ = 0;
    is_done_ = true;
    // Reached once for each build, as `is_done_` stops later ticks, so the countdown doesn't write
    // a save on each frame.
    PlayerLists::GetDecorateList()->SaveDecorationInfo();
}

void DecorateInfo::LevelUpComplete() {
    if (IsLevelUpComplete()) ForceComplete();
}

// Finishes the upgrade whether or not its time is up, and takes no payment itself. The result is
// that of the chapter work update, so false doesn't mean that the level stayed the same.
bool DecorateInfo::ForceComplete() {
    if (IsLevelMax()) return false;
    const Settings::Batch together;
    // Has to come before the level changes: the experience is looked up for the next level, which
    // would be one too high afterwards.
    Player().AddPlayerExp(GetLevelUpExp());
    // Reset sets the level to 0, so the new one is kept here and put back after it.
    const int reached = level_ + 1;
    Reset();
    level_ = reached;
    PlayerLists::GetDecorateList()->SaveDecorationInfo();
    return ChapterWorks().UpdateChapterWorkInfo(ChapterWorkKind::kDecorationGrade, id(), level_, true);
}

float DecorateInfo::GetDecorateFullDuration() const {
    return static_cast<float>(row_->decorate_time(next_level_index()));
}
// The share that is left, not the share done: 150 of 600 seconds give 25. Without a build time it
// is 0, which also avoids a division by zero.
float DecorateInfo::GetDecoratingDurationPercent() const {
    const float full = GetDecorateFullDuration();
    return full > 0 ? left_ / full * 100 : 0;
}
std::string DecorateInfo::GetCurDecorateDurationStr() const {
    return Utils::toStringForHourTime(left_) + ":" + Utils::toStringForMinuteTime(left_) + ":" +
           Utils::toStringForSecondTime(left_);
}

EconomyInfo* DecorateInfo::GetCurDirectCompleteEconomy() const {
    constexpr EGameEconomyId kFirstLevel = 10000;
    constexpr int kPricedLevels = 3;
    // The entries follow one another by level: level 0 uses 10000 and level 2 uses 10002. From
    // level 3 on there is none, and the text below is empty.
    return IsLevelMax() || level_ >= kPricedLevels ? nullptr : Wallet().GetEconomyInfo(kFirstLevel + level_);
}
std::string DecorateInfo::GetCurDirectCompleteStr() const {
    const EconomyInfo* economy = GetCurDirectCompleteEconomy();
    return economy ? std::to_string(economy->GetConsume(kWealthGem)) : "";
}

// --- Prices and yields

ShopItemInfo* DecorateInfo::GetCurShopItem() const {
    // An index below 0, before the first level, falls back to the first item.
    return ShopItem(row_->shop_item_id(std::max(cur_level_index(), 0)));
}
ShopItemInfo* DecorateInfo::GetNextShopItem() const {
    // Null at the last level, which makes both next costs 0.
    return IsLevelMax() ? nullptr : ShopItem(row_->shop_item_id(next_level_index()));
}
EconomyInfo* DecorateInfo::GetCurEconomy() const {
    const ShopItemInfo* item = GetCurShopItem();
    return item ? item->GetEconomyInfo() : nullptr;
}
int DecorateInfo::GetNextCoinCost() const { return PriceOf(GetNextShopItem(), kWealthCoin); }
int DecorateInfo::GetNextGemCost() const { return PriceOf(GetNextShopItem(), kWealthGem); }

int DecorateInfo::GetFee() const { return IsUnlock() ? row_->fee_buff(cur_level_index()) : 0; }
std::string DecorateInfo::GetCurFeeStr() const { return Bonus(GetFee()); }
std::string DecorateInfo::GetNextFeeStr() const { return Bonus(row_->fee_buff(next_level_index())); }

int DecorateInfo::GetLevelUpExp() const { return row_->get_exp(next_level_index()); }
std::string DecorateInfo::GetLevelUpExpStr() const {
    return GameStringTbl::SharedGameStringTbl()->str(TextId::kExperience) + " +" +
           std::to_string(GetLevelUpExp());
}
int DecorateInfo::GetCurRewardExp() const { return row_->get_exp(cur_level_index()); }

std::string DecorateInfo::GetName() const {
    return GameStringTbl::SharedGameStringTbl()->str(row_->name_id());
}
const StaticRes* DecorateInfo::GetCurDecorateRes() const {
    return StaticResTbl::SharedStaticResTbl()->static_res(row_->res_id(std::max(cur_level_index(), 0)));
}

// --- Unlocking

ChapterInfo* DecorateInfo::GetChapterInfo() const {
    return PlayerLists::GetChapterList()->chapter(row_->chapter_id());
}
LevelInfo* DecorateInfo::GetConditionLevel() const {
    return PlayerLists::GetLevelList()->level(row_->chapter_id(), row_->condition_level_id());
}
bool DecorateInfo::IsPassConditionLevel() const {
    // A condition level that isn't found counts as passed.
    const LevelInfo* level = GetConditionLevel();
    return !level || level->IsLevelUnlock();
}
// Progress past the needed level is enough. At exactly that level, the level played counts too:
// with 5 needed and reached, 0 or 5 gives true, but a replay of level 4 gives false.
bool DecorateInfo::CheckCondition(int played_level) const {
    const int progress = ChapterProgress(), needed = row_->condition_level_id();
    return progress > needed || (progress == needed && (played_level == 0 || played_level >= progress));
}
