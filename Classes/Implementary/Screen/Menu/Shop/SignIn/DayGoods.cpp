#include "Implementary/Screen/Menu/Shop/SignIn/DayGoods.h"

#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/Screen/View/RewardProps.h"

std::vector<DayThing> ThingsOf(const RewardInfo* reward) {
    std::vector<DayThing> things;
    if (!reward) return things;
    for (const RewardProp& held :
         RewardProps(reward->static_reward()->reward_prop_ids(), reward->static_reward()->reward_prop_nums()))
        things.push_back({DayThing::Prop, held.num, held.prop->GetPropRes(), held.prop->AmountStr(held.num),
                          held.prop->function_prop()->id()});
    if (const int coins = reward->GetRewardCoin(); coins > 0)
        things.push_back({DayThing::Coins, coins, RewardInfo::GetCoinIcon(), "x" + std::to_string(coins)});
    if (const int gems = reward->GetRewardGem(); gems > 0)
        things.push_back({DayThing::Gems, gems, RewardInfo::GetGemIcon(), "x" + std::to_string(gems)});
    return things;
}
