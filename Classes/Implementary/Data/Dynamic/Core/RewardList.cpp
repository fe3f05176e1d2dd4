/*
 * Fills the list with one RewardInfo for each row of the static reward table, under the row's id,
 * and looks rewards up by that id.
 */
#include "Implementary/Data/Dynamic/Core/RewardList.h"

#include "Implementary/Builder/Built.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "engine/base/Log.h"

REGISTER_BUILT(RewardList)

void RewardList::Initialize() {
    // Initialize may run on a filled list, so it starts from an empty one.
    Clear();
    for (const auto& [id, row] : StaticRewardTbl::SharedStaticRewardTbl()->static_reward_tbl())
        rewards_.Put(id, Make<RewardInfo>(row));
}

void RewardList::SaveRedeemGiftInfos() { NOT_BUILT("the list's records"); }

void RewardList::SaveRewardsInfo() { NOT_BUILT("the list's records"); }
