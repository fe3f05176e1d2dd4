// A kitchen machine as the player has it. Its level decides how fast it works and how much it holds.
#pragma once

#include "Implementary/Data/Dynamic/Core/Kitchen/KitchenItem.h"
#include "Implementary/Data/Static/Core/StaticMachineTbl.h"

class BaseFoodInfo;
class MainFoodInfo;

class MachineInfo : public KitchenItem<StaticMachine> {
public:
    using KitchenItem::KitchenItem;
    const StaticMachine* static_machine() const { return &row(); }
    int next_level_index() const { return IsLevelMax() ? -1 : GetCurLv(); }
    int GetConditionLevelId() const { return GetConditionLevelID(); }
    // Whether the machine has no level of its own, but that of another machine.
    static bool IsLevelShared(const StaticMachine& row) {
        return row.is_process_one_distributed_machine() || row.is_process_no_need_match_machine() ||
               row.is_vector_overall_machine();
    }

    // --- What the machine's levels bring, in seconds and portions. At the last level, GetNext... returns 0,
    // or the current text.
    float GetLevelMakingTime(int level) const { return row().making_time(level - 1); }
    float GetCurMakingTime() const { return GetLevelMakingTime(GetCurLv()); }
    float GetNextMakingTime() const { return IsLevelMax() ? 0 : GetLevelMakingTime(GetCurLv() + 1); }
    std::string GetCurMakingTimeStr() const;
    std::string GetNextMakingTimeStr() const;
    int GetLevelMakingMaxNum(int level) const { return row().making_max_num(level - 1); }
    int GetCurMakingMaxNum() const { return GetLevelMakingMaxNum(GetCurLv()); }
    int GetNextMakingMaxNum() const { return IsLevelMax() ? 0 : GetLevelMakingMaxNum(GetCurLv() + 1); }
    int GetMaxLevelMakingMaxNum() const { return GetLevelMakingMaxNum(level_max()); }  // its slots
    std::string GetCurMakingMaxNumStr() const;
    std::string GetNextMakingMaxNumStr() const;

    // --- Pictures
    const StaticRes* GetCurRes() const { return GetLevelRes(cur_level_index()); }
    const StaticRes* GetLevelRes(int index) const;
    int GetAniID(EMachineAniIndex slot) const;
    int GetOneAniID() const { return row().ani_init_id(GetCurLv()); }

    // --- What it works on: base foods, or the dishes that are put together on it
    BaseFoodInfo* GetBaseFoodInfo() const;          // the first one
    BaseFoodInfo* GetVectorBaseFoodInfo() const;    // the base food from which PlateHelper starts
    BaseFoodInfo* GetTransferBaseFoodInfo() const;  // null if the machine passes no food on
    int GetBaseFoodsSize() const;                   // places in its first dish
    int GetBaseFoodsMinSize() const;                // foods in its simplest dish
    void GetBaseFoodIds(std::vector<int>& out) const;

    // Dishes as `level` offers them: a dish with a locked food is replaced by another. GetMatchMainFoodInfo
    // replaces none at level 0.
    MainFoodInfo* GetProductMainFoodInfo(int level) const;
    MainFoodInfo* GetRandomMainFoodInfo(int level) const;
    void GetMatchMainFoodInfo(std::vector<MainFoodInfo*>& out, int level) const;
    bool IsMainFoodFrom(const MainFoodInfo* food) const;

protected:
    const KitchenItem* LevelOwner() const override;
    Spending GetSpending() const override { return {.coins = 1, .gems = 8}; }
    void Save(bool upload) const override;

private:
    bool HasDishes() const {
        return row().is_match_machine() || row().is_vector_machine() || row().is_process_charred_machine() ||
               (row().is_product_machine() && !row().is_product_basefood_machine());
    }
    MainFoodInfo* Dish(int index) const;
};
