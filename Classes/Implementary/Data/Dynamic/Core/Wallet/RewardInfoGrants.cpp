// Handing out a reward, whole or in parts.
#include <algorithm>
#include <limits>

#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothList.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "engine/base/Settings.h"

namespace {

// A doubled amount stays within int: 2,000,000,000 is cut to 1,073,741,823 before doubling and
// gives 2,147,483,646. An amount that isn't doubled passes through unchanged.
int Amount(int once, bool doubled) {
    return doubled ? std::min(once, std::numeric_limits<int>::max() / 2) * 2 : once;
}

// `report` takes a source and one half.
template <class Report>
void ReportHalves(int once, bool doubled, int source, int source2, Report report) {
    // The grant is one sum, but each half goes to its own source: 50 doubled is granted as 100 and
    // reported as 50 and 50. Without doubling, `source2` isn't used.
    report(source, once);
    if (doubled) report(source2, once);
}

// Both halves carry the same two contexts; only the source differs.
void ReportGems(int once, bool doubled, int source, int source2, int context1, int context2) {
    ReportHalves(once, doubled, source, source2, [=](int from, int gems) {
        EconomyList::CollectGemProductFeature(from, gems, context1, context2);
    });
}
void ReportCoins(int once, bool doubled, int source, int source2, int context1, int context2) {
    ReportHalves(once, doubled, source, source2, [=](int from, int coins) {
        EconomyList::CollectCoinProductFeature(from, coins, context1, context2);
    });
}

// The grants in these methods leave `map_id` at 0, so coins belong to the last open city. Only the
// coin rewards pass `to_city_store` on.
void Give(const WealthPackage& grant, bool to_city_store = false) {
    UserInfo::GetEconomyList()->EconomyForceProduce(grant, to_city_store);
}

}  // namespace

// --- Money

void RewardInfo::GetEconomyReward(bool doubled, int coin_source, int gem_source, int coin_source2,
                                  int gem_source2) const {
    const int coins = GetRewardCoin(), gems = GetRewardGem();
    // Both currencies go into a single grant, while the reports below are made per currency and
    // start from the amounts before doubling.
    Give({.coins = Amount(coins, doubled), .gems = Amount(gems, doubled)});
    ReportCoins(coins, doubled, coin_source, coin_source2, 0, -1);
    ReportGems(gems, doubled, gem_source, gem_source2, 0, -1);
}

void RewardInfo::GetEconomyCoinReward(bool doubled, int source, int source2, bool to_city_store,
                                      const ActivityInfo* event, int context2) const {
    // Only a city tea activity switches to the dynamic amount. With no event, or another kind of
    // event, the plain coin amount counts.
    const int coins = event && event->IsCityTeaActivity() ? GetDynamaicRewardCoin() : GetRewardCoin();
    Give({.coins = Amount(coins, doubled)}, to_city_store);
    // The first context is the activity's id, or 0 when the coins don't come from an event.
    ReportCoins(coins, doubled, source, source2, event ? event->GetActivityID() : 0, context2);
}

void RewardInfo::GetEconomyCoinRewardByGemValue(bool doubled, int source, int source2, bool to_city_store,
                                                int context1) const {
    // Unlike GetEconomyCoinReward, this takes the dynamic amount whatever the occasion, so there
    // is no event to ask for.
    const int coins = GetDynamaicRewardCoin();
    Give({.coins = Amount(coins, doubled)}, to_city_store);
    ReportCoins(coins, doubled, source, source2, context1, -1);
}

void RewardInfo::GetEconomyGemReward(bool doubled, int source, int source2, int context1,
                                     int context2) const {
    const int gems = GetRewardGem();
    Give({.gems = Amount(gems, doubled)});
    ReportGems(gems, doubled, source, source2, context1, context2);
}

// The two sources are unnamed because coupons are granted without a report; they only keep the
// parameters in line with the other currencies.
void RewardInfo::GetEconomyCostumeCouponReward(bool doubled, int, int) const {
    Give({.costume_coupons = Amount(GetRewardCostumeCoupon(), doubled)});
}

// --- Props

void RewardInfo::GetPropsReward(bool doubled, int source, int source2) const {
    // It needs a name: a named local lives until the method returns and so spans the whole loop,
    // while a temporary would end before the first prop.
    const Settings::Batch together;
    // The result for each prop is dropped, so one that can't be given doesn't keep the later ones
    // from being tried.
    for (int index = 0; index < row_->reward_props_size(); ++index)
        GetPropRewardForIndex(index, doubled, source, source2, 0, -1, 15);
}

bool RewardInfo::GetPropRewardForId(int id, bool doubled, int source, int source2, int context1, int context2,
                                    int coin_source) const {
    // Only the id is translated into a position here; granting, reporting and the result are those
    // of GetPropRewardForIndex.
    return GetPropRewardForIndex(GetRewardPropIndex(id, false), doubled, source, source2, context1, context2,
                                 coin_source);
}

bool RewardInfo::GetPropRewardForIndex(int index, bool doubled, int source, int source2, int context1,
                                       int context2, int coin_source) const {
    FunctionPropInfo* prop = GetRewardProp(index, false);
    // `num` isn't const because RewardProp may lower it to what the player really got. The reports
    // below must therefore read it after that call.
    int num = Amount(GetRewardPropNum(index, false), doubled);
    // Without a prop, or when RewardProp refuses, nothing is reported and the caller gets false.
    if (!prop || !prop->RewardProp(num, false, context1, context2, coin_source, true)) return false;
    // The halves are taken from the final number and add up to it: 3 doubled asks for 6, and if 5
    // are given, `second` is 2 and the first source reports 3.
    const int second = doubled ? num / 2 : 0;  // it may have got fewer
    prop->CollectPropGotFeature(source, num - second, context1, context2);
    if (doubled) prop->CollectPropGotFeature(source2, second, context1, context2);
    return true;
}

// --- Chips of something to collect

void RewardInfo::GetClothChipsReward(int chips) const {
    // The row's object id names the cloth here. If the list has no such cloth, the chips are
    // dropped without a word to the caller.
    if (RoleClothInfo* cloth = UserInfo::GetRoleClothList()->role_cloth_infos(row_->object_id()))
        cloth->AddClothChips(chips);
}

void RewardInfo::GetRoleChipsReward(int chips) const {
    // As for clothes, but the object id is looked up among the roles.
    if (RoleInfo* role = UserInfo::GetRoleList()->role(row_->object_id())) role->AddRoleChips(chips);
}
