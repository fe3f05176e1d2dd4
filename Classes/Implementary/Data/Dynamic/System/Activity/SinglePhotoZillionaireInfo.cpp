/*
 * Looks up the reward of a board cell by its id, and picks the one picture that stands for it.
 */
#include "Implementary/Data/Dynamic/System/Activity/SinglePhotoZillionaireInfo.h"

#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"

RewardInfo* SinglePhotoZillionaireInfo::getRewardInfo() const {
    return PlayerLists::GetRewardList()->reward(reward_id());
}

const StaticRes* SinglePhotoZillionaireInfo::GetRewordIcon() const {
    const RewardInfo* reward = getRewardInfo();
    if (!reward) return nullptr;
    // Coins come first, and show the icon of the last map.
    if (reward->GetRewardCoin() >= 1) {
        const MapInfo* city = PlayerLists::GetMapList()->GetLastMap();
        return city ? city->GetMapIcon() : nullptr;
    }
    // A reward with neither coins nor props shows the gem picture, with no check of its gems.
    if (reward->GetRewardPropsSize(false) == 0) return reward->GetGemRes();
    const FunctionPropInfo* prop = reward->GetRewardProp(0, false);
    return prop ? prop->GetPropRes() : nullptr;
}
