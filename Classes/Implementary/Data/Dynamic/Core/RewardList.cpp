#include "Implementary/Data/Dynamic/Core/RewardList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(RewardList)

void RewardList::SaveRedeemGiftInfos() { NOT_BUILT("the list's records"); }

void RewardList::SaveRewardsInfo() { NOT_BUILT("the list's records"); }

RewardInfo* RewardList::reward(int id) const {
    NOT_BUILT("rewards");
    return nullptr;
}
