#include "Implementary/Data/Static/System/StaticRewardTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticRewardTbl)

int StaticReward::At(const IntList& list, int index) {
    return index >= 0 && index < std::ssize(list) ? list[static_cast<size_t>(index)] : 0;
}

int StaticReward::reward_prop_index(int prop_id) const {
    const auto at = std::ranges::find(reward_prop_ids_, prop_id);
    return at == reward_prop_ids_.end() ? -1 : static_cast<int>(at - reward_prop_ids_.begin());
}
