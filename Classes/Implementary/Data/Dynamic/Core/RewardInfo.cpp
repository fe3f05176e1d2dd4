/*
 * Turns a static reward row into the coins, gems and props that a player gets. Coins and gems come
 * from the economy row that the reward names, adjusted by one shared value. Props are asked for by
 * an index that may leave out energy props, and Position translates it into a place in the row, so
 * use the same `skip_energy` for the size and for the index.
 */
#include "Implementary/Data/Dynamic/Core/RewardInfo.h"

#include <algorithm>

#include "Implementary/Data/Dynamic/Core/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/FunctionPropList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/System/StaticEconomyTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "engine/base/Log.h"

namespace {

const StaticEconomy* Yield(const StaticReward& row) {
    return StaticEconomyTbl::SharedStaticEconomyTbl()->static_economy(row.economy_id());
}

}  // namespace

int RewardInfo::GetEconomyRewardKValue() const {
    NOT_BUILT("rewards that fit the player");
    return 0;
}

int RewardInfo::GetRewardCoin() const {
    const StaticEconomy* yield = Yield(*row_);
    const int coins = yield ? yield->produce_coin() : 0;
    // A reward without coins stays at 0 instead of being lifted to the minimum. With an adjustment
    // of 0, 3 coins become 10 and 25 stay 25.
    return coins < 1 ? coins : std::max(10, coins + GetEconomyRewardKValue());
}

int RewardInfo::GetRewardGem() const {
    const StaticEconomy* yield = Yield(*row_);
    const int gems = yield ? yield->produce_gem() : 0;
    return gems < 1 ? gems : std::max(1, gems + GetEconomyRewardKValue());
}

int RewardInfo::Position(int index, bool skip_energy) const {
    if (index < 0) return -1;
    for (int at = 0; at < row_->reward_props_size(); ++at) {
        if (skip_energy && FunctionPropTbl::IsEnergyProp(row_->reward_prop_id(at))) continue;
        // Counts down only on props that aren't skipped. For energy, A, B with `skip_energy`,
        // index 1 gives place 2. An index past the end gives -1.
        if (index-- == 0) return at;
    }
    return -1;
}

int RewardInfo::EnergyPosition() const {
    const auto& ids = row_->reward_prop_ids();
    const auto at = std::ranges::find_if(ids, FunctionPropTbl::IsEnergyProp);
    return at == ids.end() ? -1 : static_cast<int>(at - ids.begin());
}

int RewardInfo::GetRewardPropsSize(bool skip_energy) const {
    // Counts through Position, so the size always fits the indexes that the getters accept.
    int size = 0;
    while (Position(size, skip_energy) >= 0) ++size;
    return size;
}

int RewardInfo::GetRewardPropId(int index, bool skip_energy) const {
    return row_->reward_prop_id(Position(index, skip_energy));
}

int RewardInfo::GetRewardPropNum(int index, bool skip_energy) const {
    const int at = Position(index, skip_energy);
    return FunctionPropInfo::GetNumAsGiven(row_->reward_prop_id(at), row_->reward_prop_num(at));
}

FunctionPropInfo* RewardInfo::GetRewardProp(int index, bool skip_energy) const {
    return UserInfo::GetFunctionPropList()->function_prop_info_for_id(GetRewardPropId(index, skip_energy));
}

// EnergyPosition is a place in the whole row, so it must go with `skip_energy` false.
FunctionPropInfo* RewardInfo::GetRewardEnergyProp() const { return GetRewardProp(EnergyPosition(), false); }
int RewardInfo::GetRewardEnergyNum() const { return GetRewardPropNum(EnergyPosition(), false); }
