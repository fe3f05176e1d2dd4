/*
 * Reads a reward's props, whose ids and amounts are two lists matched by position.
 */
#include "Implementary/Data/Static/System/StaticRewardTbl.h"

#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticRewardTbl)

int StaticReward::reward_prop_id(int index) const { return EntryOr0(reward_prop_ids_, index); }
int StaticReward::reward_prop_num(int index) const {
    EntryAt(reward_prop_ids_, index, "reward_prop_num");  // logs an index outside the list
    return EntryOr0(reward_prop_nums_, index);
}
int StaticReward::reward_k_param(int kind) const { return EntryOr0(reward_k_params_, kind); }

// The first match counts if a prop is listed twice. With ids {4, 9}, prop 9 gives 1, the index to
// pass to reward_prop_num.
int StaticReward::reward_prop_index(int prop_id) const {
    const auto at = std::ranges::find(reward_prop_ids_, prop_id);
    return at == reward_prop_ids_.end() ? -1 : static_cast<int>(at - reward_prop_ids_.begin());
}
