// Rewards and redeem-gift progress.
#pragma once

#include "Implementary/Data/Dynamic/Core/RewardInfo.h"
#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Static/Core/IdMap.h"

// Owns the RewardInfo objects, keyed by the id of their table row: Initialize builds them, Clear
// drops them, and reward() looks one up in between.
class RewardList : public RuntimeList {
public:
    void Initialize() override;
    void Clear() override { rewards_.Clear(); }
    void SaveRedeemGiftInfos();
    void SaveRewardsInfo();
    RewardInfo* reward(int id) const { return rewards_.Find(id); }

private:
    IdMap<RewardInfo> rewards_;
};
