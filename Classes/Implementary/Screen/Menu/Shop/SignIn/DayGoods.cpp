/*
 * Flattens a day's goods into a list with one entry per prop, one per city with coins and one for
 * all gems. Two props, coins of one city and 5 gems give four things. The order matters: a view
 * with fewer icons than things shows the first ones.
 */
#include "Implementary/Screen/Menu/Shop/SignIn/DayGoods.h"

#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/RewardProps.h"

std::vector<DayThing> ThingsOf(const Goods& goods) {
    std::vector<DayThing> things;
    for (const auto& [prop, count] : RewardProps(goods))
        things.push_back(
            {DayThing::Prop, count, prop->GetPropRes(), prop->AmountStr(count), prop->function_prop()->id()});
    for (const auto& [city, coins] : goods.coins)
        things.push_back({DayThing::Coins, coins, CoinPicture(city), "x" + std::to_string(coins), city});
    // Gems belong to no city or prop, so their id stays 0.
    if (goods.gems > 0)
        things.push_back(
            {DayThing::Gems, goods.gems, RewardInfo::GetGemIcon(), "x" + std::to_string(goods.gems)});
    return things;
}
