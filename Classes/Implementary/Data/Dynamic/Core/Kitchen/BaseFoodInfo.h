// A base food as the player has it: an ingredient, or what a machine makes of one. Its level decides how many
// coins every dish with it brings.
#pragma once

#include "Implementary/Data/Dynamic/Core/Kitchen/KitchenItem.h"
#include "Implementary/Data/Static/Core/StaticBaseFoodTbl.h"

class BaseFoodInfo : public KitchenItem<StaticBaseFood> {
public:
    using KitchenItem::KitchenItem;
    const StaticBaseFood* static_basefood() const { return &row(); }
    int next_level_index() const { return GetCurLv() <= level_max() ? GetCurLv() : -1; }
    bool ExsitCurPartyLevel() const { return ExistCurPartyLevel(); }
    bool IsAuxiliaryFood() const { return row().type() == 9; }
    // Whether the food has no level of its own, but that of another food.
    static bool IsLevelShared(const StaticBaseFood& row) {
        return row.is_process_no_match() || row.is_same_level_auxiliary() || row.is_same_level_mul_product();
    }

    // --- Coins that the food adds to each dish
    int GetLvAttrubution(int level) const;
    int GetLvAttrubutionDiff(int level) const;  // what the level adds
    int GetNextAttrubutionDiff() const { return IsLevelMax() ? 0 : GetLvAttrubutionDiff(GetCurLv() + 1); }
    int GetCurAttrubution() const;
    int GetNextAttrubution() const { return IsLevelMax() ? 0 : GetLvAttrubution(GetCurLv() + 1); }
    std::string GetCurAttributionStr() const { return std::to_string(GetCurAttrubution()); }
    std::string GetNextAttributionStr() const;  // at the last level the current one

    // --- Pictures; an index is the level less 1
    const StaticRes* GetCurRes(EBaseFoodResType kind) const {
        return GetCurResLayer(kind, cur_level_index());
    }
    const StaticRes* GetCurResLayer(EBaseFoodResType kind, int index) const;
    const StaticRes* GetLevelRes(int index) const;  // the first picture that the level has
    const StaticRes* GetLvRes(int index) const { return GetLevelRes(index); }
    const StaticRes* GetLvMaxRes(EBaseFoodResType kind) const {
        return GetCurResLayer(kind, level_max() - 1);
    }
    int GetCurMakingAniID() const { return row().ani_id(GetCurLv()); }

    LevelInfo* GetConditionLevel() const override;

    // --- The machines that the food passes through; 0 if foods of its kind need no such machine
    int GetFoodMatchMachineID() const;     // where the food becomes part of a dish
    int GetFoodTransferMachineID() const;  // passes the food on
    int GetFoodProcessMachineID() const;
    int GetFoodProcess2ndMachineID() const;
    int GetFoodProduce3ndMachineID() const;
    int GetFoodProductMachineID() const;
    int GetFoodVectorMachineID() const;  // carries the food
    // True for a cooked food that every dish of its match machine contains: the food always fits.
    bool IsProcessFoodOnlyMatch() const;

    bool is_taught = false;  // its tutorial was shown or isn't needed, in this run

protected:
    const KitchenItem* LevelOwner() const override;
    Spending GetSpending() const override { return {.coins = 0, .gems = 7}; }
    void Save(bool upload) const override;
};
