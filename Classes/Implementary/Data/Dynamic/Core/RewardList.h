// Rewards and redeem-gift progress.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class RewardList : public RuntimeList {
public:
    void SaveRedeemGiftInfos();
    void SaveRewardsInfo();
};
