// One row of the reward table, with the amounts that this player gets.
#pragma once

#include "engine/base/Object.h"

class FunctionPropInfo;
class StaticReward;

class RewardInfo : public Object {
public:
    explicit RewardInfo(const StaticReward* row) : row_(row) {}
    const StaticReward* static_reward() const { return row_; }

    // --- Money; 0 or less: none
    int GetRewardCoin() const;
    int GetRewardGem() const;

    // --- Props by position; `skip_energy` counts only those that aren't energy. Outside: 0 or none.
    int GetRewardPropsSize(bool skip_energy) const;
    int GetRewardPropId(int index, bool skip_energy) const;
    int GetRewardPropNum(int index, bool skip_energy) const;
    FunctionPropInfo* GetRewardProp(int index, bool skip_energy) const;
    FunctionPropInfo* GetRewardEnergyProp() const;  // the first one
    int GetRewardEnergyNum() const;

private:
    int GetEconomyRewardKValue() const;
    int Position(int index, bool skip_energy) const;  // in the row; -1: outside
    int EnergyPosition() const;

    const StaticReward* row_;
};
