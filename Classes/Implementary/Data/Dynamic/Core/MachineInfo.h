// A kitchen machine as the player has it.
#pragma once

#include <vector>

#include "engine/base/Object.h"

class ShopItemInfo;
class StaticMachine;

// Declares no fields, so two machines can't be told apart by their answers.
class MachineInfo : public Object {
public:
    // Can be null, so test it before reading the row.
    const StaticMachine* static_machine() const;
    int level() const;
    bool is_level_up_free() const;
    bool IsLevelMax() const;
    bool IsPassConditionLevel() const;
    bool CanLevelUp() const;
    bool CheckUiNew() const;
    bool CheckCondition(int level, int count) const;
    bool IsCurShopItemLess(const ShopItemInfo* item) const;
    bool IsCurShopItemLessLv(int level) const;
    int GetNextCoinCost() const;
    // Can be null too, in which case GetNextCoinCost gives 0 and not a price to charge.
    ShopItemInfo* GetNextShopItem() const;
    int FindShopItemID(const std::vector<int>& ids, bool apply);
    void SetCurPartyLevel(int level);
    void ResetCurPartyLevel();
};
