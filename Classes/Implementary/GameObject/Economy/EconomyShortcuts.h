// Shortcuts for EconomyManager's source files.
#pragma once

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"

inline FunctionPropInfo* FindProp(int id) {
    return PlayerLists::GetFunctionPropList()->function_prop_info_for_id(id);
}
// 0 for a row that the table lacks.
inline int PriceOf(EGameEconomyId id, EWealthType wealth) {
    // The same row can hold prices in several kinds of money, so `wealth` picks one:
    // PriceOf(13000, kWealthGem) is the price of a revive in gems.
    const EconomyInfo* price = Wallet().GetEconomyInfo(id);
    return price ? price->GetConsume(wealth) : 0;
}

// False: there is no such reward, and nothing happens.
inline bool Pay(const RewardInfo* reward, Payout payout, Goods::Coins coins = Goods::OfCityShown) {
    // `payout.done` doesn't run in this case, so a caller that must go on has to check the result.
    if (!reward) return false;
    // Replaces whatever goods the caller has put into `payout`; its other fields are passed on as
    // they are.
    payout.goods = Goods(reward, coins);
    Economy().PayReward(std::move(payout));
    return true;
}
