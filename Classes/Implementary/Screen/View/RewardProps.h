// The props of a reward, each with its count. For the views that show rewards.
#pragma once

#include <vector>

#include "Implementary/GameObject/Economy/Payout.h"

class FunctionPropInfo;

struct RewardProp {
    FunctionPropInfo* prop;
    int num;
};

// `nums` holds the count of each prop in `ids`. Ids without a prop are left out.
std::vector<RewardProp> RewardProps(const std::vector<int>& ids, const std::vector<int>& nums);
std::vector<RewardProp> RewardProps(const Goods& goods);
// Takes the first energy prop out of `props`, and drops further ones: energy has a place of its own.
RewardProp TakeEnergy(std::vector<RewardProp>& props);  // `prop` is null if there is none
