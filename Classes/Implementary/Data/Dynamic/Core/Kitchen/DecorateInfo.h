// A decoration of a chapter as the player has it. Its next level is paid at once and then takes its time to
// be built; the player collects it, or pays to have it at once.
#pragma once

#include <string>

#include "engine/base/Object.h"

class ChapterInfo;
class EconomyInfo;
class LevelInfo;
class RecordFields;
class ShopItemInfo;
class StaticDecorate;
class StaticRes;

class DecorateInfo : public Object {
public:
    explicit DecorateInfo(const StaticDecorate* row) : row_(row) {}
    const StaticDecorate* static_decorate() const { return row_; }
    int id() const;
    void Fields(RecordFields& fields);  // reads or writes the row; reading resumes what was being built
    void Reset();
    void ResetLevel();  // resets and saves

    // --- Levels; 0: not built. Both indexes count in the row's lists, and are equal at the last level.
    int level() const { return level_; }
    int level_max() const;
    int cur_level_index() const { return level_ - 1; }
    int next_level_index() const { return IsLevelMax() ? level_max() - 1 : level_; }
    bool IsUnlock() const { return level_ > 0; }
    bool IsLevelMax() const { return level_ >= level_max(); }

    // --- Building
    bool CanLevelUp() const;
    bool LevelUp();  // pays, and begins
    bool IsLevelUpRunning() const { return !start_.empty() && left_ > 0 && !is_done_; }
    bool IsLevelUpComplete() const { return !start_.empty() && left_ <= 0 && is_done_; }
    void LevelUpComplete();  // collects the new level if it is built
    bool ForceComplete();    // collects the new level, built or not; true: a task of the chapter advanced
    void Tick(float dt);
    float GetDecorateFullDuration() const;       // seconds
    float GetDecoratingDurationPercent() const;  // the share of the time that is left
    std::string GetCurDecorateDurationStr() const;
    // The price of finishing the next level at once; null if that can't be bought.
    EconomyInfo* GetCurDirectCompleteEconomy() const;
    std::string GetCurDirectCompleteStr() const;

    // --- Prices and yields
    ShopItemInfo* GetCurShopItem() const;
    ShopItemInfo* GetNextShopItem() const;  // null at the last level
    EconomyInfo* GetCurEconomy() const;
    int GetNextCoinCost() const;
    int GetNextGemCost() const;
    int GetFee() const;  // what it adds to tips
    std::string GetCurFeeStr() const;
    std::string GetNextFeeStr() const;  // at the last level the current one
    int GetLevelUpExp() const;
    std::string GetLevelUpExpStr() const;
    int GetCurRewardExp() const;  // of the level just built

    std::string GetName() const;
    const StaticRes* GetCurDecorateRes() const;

    // --- What unlocks it
    ChapterInfo* GetChapterInfo() const;
    ChapterInfo* GetChaperInfo() const { return GetChapterInfo(); }
    LevelInfo* GetConditionLevel() const;
    bool IsPassConditionLevel() const;
    bool CheckCondition(int played_level) const;  // whether the level shows the decoration; 0: any level

private:
    int ChapterProgress() const;

    const StaticDecorate* row_;
    int level_ = 0;
    std::string start_;  // date text; empty: nothing is being built
    float left_ = 0;     // seconds
    bool is_done_ = false;
};
