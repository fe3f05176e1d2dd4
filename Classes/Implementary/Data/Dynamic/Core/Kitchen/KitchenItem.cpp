/*
 * Works out the level of a kitchen item and what follows from it: its shop item, price,
 * experience, icon and marks. Level() is the root of these answers; it goes to the owner of the
 * level, then lets a party's level win over the bought and the lent one. LevelUp() pays, raises
 * the bought level, saves through the subclass and then reports. Whether an item is unlocked is
 * asked for the chapter being entered, so the same item can give different answers in different
 * kinds of chapter.
 */
#include "Implementary/Data/Dynamic/Core/Kitchen/KitchenItem.h"

#include <algorithm>

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Names/WorkKinds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/EnteredKitchen.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Core/StaticBaseFoodTbl.h"
#include "Implementary/Data/Static/Core/StaticMachineTbl.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "engine/base/Settings.h"

namespace {

// Must run after the new level is set, since the second count depends on foods and machines of the
// chapter being at their last level.
void CountForChapterWorks(int chapter, int coins) {
    ChapterWorkList& works = ChapterWorks();
    works.UpdateChapterWorkInfo(ChapterWorkKind::kCoinsSpent, chapter, coins, true);
    if (PlayerLists::GetBaseFoodList()->IsChapterAllGradeFull(chapter) &&
        PlayerLists::GetMachineList()->IsChapterAllGradeFull(chapter))
        works.UpdateChapterWorkInfo(ChapterWorkKind::kKitchenDone, 0, 1, true);
}

// The number of the level that the chapter has got to; 0: none.
int ProgressOf(const ChapterInfo* chapter) {
    const LevelInfo* level = chapter ? chapter->GetProgressLevel() : nullptr;
    return level ? level->GetLevelId() : 0;
}

}  // namespace

// --- Levels

template <class Row>
int KitchenItem<Row>::Level(bool with_lent) const {
    constexpr int kMostOwners = 8;  // online tables may make two items own each other's level
    const KitchenItem* item = this;
    // Follows the chain of owners; an item without an owner stays where it is. The fixed number of
    // steps ends the loop even if the chain is a circle.
    for (int i = 0; i < kMostOwners; ++i)
        if (const KitchenItem* owner = item->LevelOwner()) item = owner;
    if (item->party_level_ != 0) return item->party_level_;
    // Recovered progress may have raised the item to its last level after a video lent it one.
    const bool lends = with_lent && item->is_level_up_free_ && item->level_ < item->level_max();
    // With 3 levels, a bought level 2 with a lent one gives 3, and a bought level 3 stays 3.
    return item->level_ + (lends ? 1 : 0);
}

// A level below 1 is a full Reset(), which also drops the party's level and the lent one.
// Otherwise these stay, and a level beyond the last is cut: 5 becomes 3 if there are 3 levels.
template <class Row>
void KitchenItem<Row>::SetLevel(int level) {
    if (level < 1)
        Reset();
    else
        level_ = std::min(level, level_max());
}

// Leaves the marks of new items alone and doesn't save; the caller has to.
template <class Row>
void KitchenItem<Row>::Reset() {
    level_ = 1;
    party_level_ = 0;
    is_level_up_free_ = false;
}

// Unlike Reset(), keeps the level that a party imposes.
template <class Row>
void KitchenItem<Row>::ResetLevel() {
    level_ = 1;
    is_level_up_free_ = false;
    Save(false);
}

template <class Row>
int KitchenItem<Row>::FindShopItemID(const std::vector<int>& ids, bool apply) {
    // Going down from the top makes the first match the highest. Without a match, a level imposed
    // earlier stays in force even with `apply`.
    for (int level = level_max(); level >= 1; --level) {
        const int id = row_->shop_item_id(level - 1);
        if (std::find(ids.begin(), ids.end(), id) == ids.end()) continue;
        if (apply) party_level_ = level;
        return id;
    }
    return 0;
}

// IsLowLevel() leaves room for a level above the lent one: with 3 levels, a video can lend level 2
// to an item at level 1, but nothing to one at level 2.
template <class Row>
bool KitchenItem<Row>::CanLevelUpFree() const {
    return !is_level_up_free_ && IsLowLevel() &&
           UserInfo::SharedUserInfo()->CheckKitchenLevelUpFreeVideo(false);
}

// --- Shop items

template <class Row>
ShopItemInfo* KitchenItem<Row>::ShopItemOf(int level) const {
    return ShopItems().shopitem_info(EntryOr0(row_->shop_item_ids(), level - 1));
}

// Counts from the level in force: bought level 1 with a lent level 2 gives the item of level 3.
template <class Row>
ShopItemInfo* KitchenItem<Row>::GetNextShopItem() const {
    return IsLevelMax() ? nullptr : ShopItemOf(GetCurLv() + 1);
}

template <class Row>
EconomyInfo* KitchenItem<Row>::GetCurEconomy() const {
    const ShopItemInfo* item = GetCurShopItem();
    EconomyInfo* economy = item ? item->GetEconomyInfo() : nullptr;
    if (!economy) LogFault("GetCurEconomy: level %d of %d has no economy", GetCurLv(), row_->id());
    return economy;
}

// 0 also stands for no next level or no economy, so it doesn't by itself mean that the level is
// free.
template <class Row>
int KitchenItem<Row>::GetNextCoinCost() const {
    const ShopItemInfo* next = GetNextShopItem();
    const EconomyInfo* economy = next ? next->GetEconomyInfo() : nullptr;
    return economy ? economy->GetConsume(kWealthCoin) : 0;
}

// Indexes are compared just within one object; items of different objects, or a null on either
// side, give false.
template <class Row>
bool KitchenItem<Row>::IsCurShopItemLess(const ShopItemInfo* item) const {
    const ShopItemInfo* current = GetCurShopItem();
    if (!current || !item) return false;
    const StaticShopItem &ours = *current->static_shop_item(), &other = *item->static_shop_item();
    return ours.object_id() == other.object_id() && ours.object_index() < other.object_index();
}

template <class Row>
const StaticRes* KitchenItem<Row>::GetCurIconRes() const {
    const ShopItemInfo* lent = is_level_up_free_ ? GetFreeShopItem() : nullptr;
    const ShopItemInfo* item = lent ? lent : GetCurShopItem();
    return item ? item->GetIconStaticRes() : nullptr;
}

// --- Buying

template <class Row>
bool KitchenItem<Row>::CanLevelUp() const {
    return level_ < level_max() && Wallet().CanCoinCost(GetNextCoinCost());
}

// While a video lends a level, the player buys the lent level, but pays the price and gets the experience of
// the level above it.
template <class Row>
bool KitchenItem<Row>::LevelUp() {
    // CanLevelUp() looks at the bought level, but the next shop item depends on the level in
    // force. If a party imposes the last level there is no next item and the cost is 0; the second
    // check stops such a purchase.
    if (!CanLevelUp() || !GetNextShopItem()) return false;
    EconomyList& wallet = Wallet();
    // Both depend on the current level, so they are read before it is raised.
    const int exp = GetLevelUpExp(), cost = GetNextCoinCost();
    // Lives until the function returns, so the payment, the new level and the reports all fall
    // within it.
    const Settings::Batch together;
    Player().AddPlayerExp(exp);
    const int coins = wallet.CoinCost(cost), gems = wallet.GemCost(cost);
    wallet.EconomyForceConsume({.coins = coins, .gems = gems}, true);
    ChapterInfo* chapter = RuntimeInfo::SharedRuntimeInfo()->GetSelectChapterInfo();
    // These coins are booked to the chapter selected at run time, while the chapter works below
    // use the item's main chapter.
    if (chapter && coins >= 1) chapter->AddGoldConsumeTotle(coins);

    // With a lent level, bought 1 becomes 2 and the loan ends, so the level in force stays 2.
    ++level_;
    is_level_up_free_ = false;
    Save(true);

    CountForChapterWorks(row_->chapter_id(), coins);
    const Spending spending = GetSpending();
    wallet.CollectCoinConsumeFeature(spending.coins, coins, 0);
    wallet.CollectGemConsumeFeature(spending.gems, gems, 0);
    Growth().Report(FeatureId::kExpGot, {{ParamId::kExpSource, 1}, {ParamId::kExp, exp}}, true, exp);
    return true;
}

template <class Row>
int KitchenItem<Row>::GetLevelUpExp() const {
    return IsLevelMax() ? 0 : row_->get_exp(GetCurLv());
}
template <class Row>
int KitchenItem<Row>::GetCurRewardExp() const {
    // After a plain step from level 1 to 2 this reads get_exp(1), the entry that GetLevelUpExp()
    // gave before the step.
    return row_->get_exp(cur_level_index());
}
template <class Row>
std::string KitchenItem<Row>::GetLevelUpExpStr() const {
    return GameStringTbl::SharedGameStringTbl()->str(TextId::kExperience) + " +" +
           std::to_string(GetLevelUpExp());
}

// --- Unlocking

template <class Row>
int KitchenItem<Row>::GetChapterID() const {
    // In an endless chapter, an item of main chapter 3 answers 7003.
    return EnteredChapterOf(*row_);
}
template <class Row>
ChapterInfo* KitchenItem<Row>::GetChapterInfo() const {
    return PlayerLists::GetChapterList()->chapter(GetChapterID());
}
template <class Row>
int KitchenItem<Row>::GetConditionLevelID() const {
    return EnteredConditionOf(*row_);
}
template <class Row>
LevelInfo* KitchenItem<Row>::GetConditionLevel() const {
    return PlayerLists::GetLevelList()->level(GetChapterID(), GetConditionLevelID());
}
// Without a condition level the item counts as open.
template <class Row>
bool KitchenItem<Row>::IsPassConditionLevel() const {
    const LevelInfo* level = GetConditionLevel();
    return !level || level->IsLevelUnlock();
}

template <class Row>
bool KitchenItem<Row>::CheckCondition(int level, int count) const {
    const ChapterInfo* chapter = GetChapterInfo();
    if (chapter && chapter->IsSingleEndlessChapter()) return true;
    if (count == 0) count = ProgressOf(chapter);
    const int needed = GetConditionLevelID();
    // If level 5 unlocks the item and the chapter has reached 6, it is used in any level. At 5 it
    // is used in level 5 or for `level` 0, but not in level 3; at 4 it isn't used at all.
    return count > needed || (count == needed && (level == 0 || level >= needed));
}

template <class Row>
bool KitchenItem<Row>::IsOfNewLevel() const {
    const int needed = GetConditionLevelID();
    // Items open from level 0 or 1 never count as new, nor does one whose level in force is above
    // 1, be it bought, lent or imposed.
    return GetCurLv() == 1 && needed > 1 && ProgressOf(GetChapterInfo()) == needed;
}

template <class Row>
bool KitchenItem<Row>::CheckNew(bool keep_ui_mark) {
    // This mark is worked out afresh at each call; the one for the screens is only added to, and
    // TriggerUINew() clears it.
    is_game_new_ = IsOfNewLevel();
    if (!keep_ui_mark) is_ui_new_ |= is_game_new_;  // what the player hasn't seen yet stays marked
    return is_game_new_;
}

// Asks for the bought level, so a lent one doesn't hide the mark.
template <class Row>
bool KitchenItem<Row>::CheckUiNew() const {
    return is_ui_new_ && level_ < 2 && IsPassConditionLevel();
}

template <class Row>
std::string KitchenItem<Row>::GetName() const {
    return GameStringTbl::SharedGameStringTbl()->str(row_->name_id());
}

// The members are defined in this file, so a further row type needs its own line here to link.
template class KitchenItem<StaticMachine>;
template class KitchenItem<StaticBaseFood>;
