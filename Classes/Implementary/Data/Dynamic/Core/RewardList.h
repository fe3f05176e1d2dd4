// Rewards and redeem-gift progress.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class RewardInfo;

class RewardList : public RuntimeList {
public:
    void SaveRedeemGiftInfos();
    void SaveRewardsInfo();
    RewardInfo* reward(int id) const;
};
