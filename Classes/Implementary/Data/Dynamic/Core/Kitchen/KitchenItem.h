// What machines and base foods have in common: levels that the player buys with coins, the level of their
// chapter that unlocks them, and marks while they are new.
//
// The level that counts is GetCurLv(): the level that a party imposes, or otherwise the bought level, plus 1
// while a watched video lends a level. Items of some kinds share the level of their LevelOwner().
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/base/Object.h"

class ChapterInfo;
class EconomyInfo;
class LevelInfo;
class ShopItemInfo;
class StaticRes;

template <class Row>
class KitchenItem : public Object {
public:
    explicit KitchenItem(const Row* row) : row_(row) {}
    const Row& row() const { return *row_; }

    // --- Levels, from 1
    int GetCurLv() const { return Level(true); }
    int level() const { return level_; }  // bought
    int cur_level_index() const { return GetCurLv() - 1; }
    int level_max() const { return std::max(row_->level_size(), 1); }
    bool IsLevelMax() const { return GetCurLv() >= level_max(); }
    bool IsLowLevel() const { return GetCurLv() < level_max() - 1; }
    bool IsAlreadyLevelUp() const { return level_ > 1; }
    bool IsCurShopItemLessLv(int level) const { return GetCurLv() < level; }
    void SetLevel(int level);  // sets the bought level, kept within 1 to level_max()
    void SetLevelMax() { level_ = level_max(); }
    void Reset();
    void ResetLevel();  // back to level 1, and saves

    // --- The level that a party imposes; 0: none
    bool ExistCurPartyLevel() const { return party_level_ != 0; }
    void SetCurPartyLevel(int level) { party_level_ = level; }
    void ResetCurPartyLevel() { party_level_ = 0; }
    // Returns the item of `ids` with the highest level; 0: none. `apply` makes it the imposed level.
    int FindShopItemID(const std::vector<int>& ids, bool apply);

    // --- The level that a video lends until the next play ends
    bool is_level_up_free() const { return is_level_up_free_; }
    bool CanLevelUpFree() const;
    void HandleLevelUpFree() { is_level_up_free_ = true; }
    void ResetLevelUpFree() { is_level_up_free_ = false; }

    // --- Shop items stand for levels; their economy tells what a level costs and brings.
    ShopItemInfo* GetCurShopItem() const { return ShopItemOf(Level(false)); }  // without the lent level
    ShopItemInfo* GetFreeShopItem() const { return ShopItemOf(GetCurLv()); }   // with the lent level
    ShopItemInfo* GetNextShopItem() const;                                     // null at the last level
    ShopItemInfo* GetMaxShopItem() const { return ShopItemOf(level_max()); }
    EconomyInfo* GetCurEconomy() const;
    int GetNextCoinCost() const;
    bool IsCurShopItemLess(const ShopItemInfo* item) const;  // `item` is a higher level of the same object
    const StaticRes* GetCurIconRes() const;

    // --- Buying the next level
    bool CanLevelUp() const;
    bool LevelUp();
    int GetLevelUpExp() const;    // 0 at the top
    int GetCurRewardExp() const;  // of the level just bought
    std::string GetLevelUpExpStr() const;

    // --- What unlocks it, in the chapter being entered
    int GetChapterID() const;
    ChapterInfo* GetChapterInfo() const;
    int GetConditionLevelID() const;  // the level's number in the chapter; 0: open from the start
    virtual LevelInfo* GetConditionLevel() const;
    bool IsPassConditionLevel() const;
    // Whether the item is used in `level` when the chapter has reached level `count`. `level` 0: in any;
    // `count` 0: the level that the chapter has reached now.
    bool CheckCondition(int level, int count) const;

    // --- Marks of new items: set when the chapter reaches the level that unlocks the item, shown until the
    // player has seen it
    bool IsOfNewLevel() const;  // whether the next level to win unlocks the item
    bool CheckNew(bool keep_ui_mark);
    bool CheckUiNew() const;  // for the upgrade screens
    bool is_game_new() const { return is_game_new_; }
    void TriggerUINew() { is_ui_new_ = false; }
    void TriggerGameNew() { is_game_new_ = false; }

    std::string GetName() const;

protected:
    // The numbers under which the price is reported to the growth engine.
    struct Spending {
        int coins, gems;
    };
    virtual const KitchenItem* LevelOwner() const = 0;  // null: it has a level of its own
    virtual Spending GetSpending() const = 0;
    virtual void Save(bool upload) const = 0;
    ShopItemInfo* ShopItemOf(int level) const;

private:
    int Level(bool with_lent) const;

    const Row* row_;
    int level_ = 1, party_level_ = 0;
    bool is_level_up_free_ = false;
    bool is_ui_new_ = false, is_game_new_ = false;
};
