// The props of a reward, each with its count. For the views that show rewards.
#pragma once

#include <vector>

class FunctionPropInfo;

struct RewardProp {
    FunctionPropInfo* prop;
    int num;
};

// Count i belongs to id i. Ids without a prop are left out.
std::vector<RewardProp> RewardProps(const std::vector<int>& ids, const std::vector<int>& nums);
// Energy has a place of its own: takes the first such prop out, and drops the others.
RewardProp TakeEnergy(std::vector<RewardProp>& props);  // without a prop when there is none
