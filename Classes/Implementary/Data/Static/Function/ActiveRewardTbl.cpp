#include "Implementary/Data/Static/Function/ActiveRewardTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(ActiveRewardTbl)

// Returns the highest open row that `days` reaches. Rows 1 and 7 are returned even if they're closed:
// ChurnGift checks that.
const ActiveReward* ActiveRewardTbl::GetActiveRewardForDays(int64_t days) const {
    constexpr int kFromDays[] = {1, 3, 5, 7, 12, 20, 30};
    if (days < kFromDays[0]) return nullptr;
    if (days >= kFromDays[6]) return Find(7);
    const ActiveReward* reward = Find(1);
    for (int id = 2; id <= 6 && days >= kFromDays[id - 1]; ++id)
        if (const ActiveReward* higher = Find(id); higher && higher->is_open()) reward = higher;
    return reward;
}
