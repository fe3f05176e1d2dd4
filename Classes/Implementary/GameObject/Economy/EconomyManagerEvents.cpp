// What events pay.
#include <algorithm>
#include <utility>

#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Growth/GrowthParamIndexPackage.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Economy/Payout.h"
#include "engine/base/Log.h"
#include "engine/scene/Node.h"

#pragma GCC diagnostic ignored "-Wunused"
#pragma GCC diagnostic ignored "-Wunused-variable"
#pragma GCC diagnostic ignored "-Wunused-function"
#pragma GCC diagnostic ignored "-Wunused-but-set-variable"

namespace {

constexpr GrowthParamIndexPackage kMagic{.coin = 47, .gem = 50, .prop = 53};

bool PayEvent(ActivityInfo* event, const RewardInfo* reward, Payout payout, bool reports) {
    constexpr int kShareEvent = 2;
    if (!event || !reward) return false;
    payout.goods = Goods(reward);
    if (event->IsCityTeaActivity())
        payout.goods.AddCoins(reward->GetDynamaicRewardCoin() - reward->GetRewardCoin());
    payout.context = event->GetActivityID();
    payout.by_city = payout.wears = true;
    payout.form = {.share_kind = kShareEvent, .share_value = event->GetActivityID()};
    NOT_BUILT("lists that are on their way");
    Economy().PayReward(std::move(payout));
    return true;
}

// The gift of a branch comes before the event's own reward.
void TakeProgressReward(ActivityInfo& event) { NOT_BUILT("lists that are on their way"); }

// Gems, or else coins at the player's rate.
void AddGemsOrCoins(Goods& goods, const RewardInfo& reward) {
    const Goods held(&reward);
    goods.AddGems(held.gems).AddCoins(held.TotalCoins() - std::max(reward.GetRewardCoin(), 0));
    if (held.gems <= 0) goods.AddCoins(reward.GetDynamaicRewardCoin());
    for (const auto& [prop, count] : held.props) goods.AddProp(prop, count);
}

bool PayGemsOrCoins(const std::vector<int>& rewards, Payout payout) {
    if (rewards.empty() || !FindReward(rewards.front())) return false;
    for (int id : rewards)
        if (const RewardInfo* reward = FindReward(id)) AddGemsOrCoins(payout.goods, *reward);
    payout.way = Payout::AtOnce;
    Economy().PayReward(std::move(payout));
    return true;
}

}  // namespace

bool EconomyManager::GetCurrencyReward(ActivityInfo* event, const RewardInfo* reward,
                                       const GrowthParamIndexPackage& sources, Callback done, bool flies,
                                       Callback taken) {
    NOT_BUILT("lists that are on their way");
    return {};
}

bool EconomyManager::GetAllReward(ActivityInfo* event, const RewardInfo* reward,
                                  const GrowthParamIndexPackage& sources, Callback done, bool flies,
                                  Callback taken) {
    return PayEvent(event, reward,
                    {.sources = {sources.coin, sources.gem, sources.prop, 5},
                     .flies = flies,
                     .exit_delay = 0,
                     .taken = taken,
                     .done = done},
                    true);
}

bool EconomyManager::GetSingleReward(ActivityInfo* event, const RewardInfo* reward,
                                     const GrowthParamIndexPackage& sources, Callback done, bool flies,
                                     Node* from) {
    return PayEvent(event, reward,
                    {.sources = {sources.coin, sources.gem, sources.prop, 2},
                     .way = Payout::AtOnce,
                     .from = from,
                     .flies = flies,
                     .exit_delay = 2,
                     .done = done},
                    true);
}

// --- Objectives that were reached

GrowthParamIndexPackage EconomyManager::GetGrowthSourcesByActivity(const ActivityInfo* event) {
    NOT_BUILT("lists that are on their way");
    return {9, 9, 7};
}

bool EconomyManager::GetLevelsActivityProgressRewardWithRewardLayer(ActivityInfo* event, Callback done,
                                                                    int prop_source) {
    NOT_BUILT("lists that are on their way");
    const GrowthParamIndexPackage sources = GetGrowthSourcesByActivity(event);
    NOT_BUILT("lists that are on their way");
    return {};
}

bool EconomyManager::GetLevelsActivityProgressReward(ActivityInfo* event, Callback done, Node* from) {
    NOT_BUILT("lists that are on their way");
    return {};
}

float EconomyManager::ProductPropReward(const ActivityInfo* event, Node* from, float delay) {
    Goods goods;
    NOT_BUILT("lists that are on their way");
    PayReward({.goods = goods, .sources = {.coin = 15, .prop = 4}, .way = Payout::Silent});
    return FlyProps(goods.props, from, delay);
}

// --- Single kinds

bool EconomyManager::GetMagicRewardOneByOne(int reward, Callback done, Node* from, Callback mark) {
    NOT_BUILT("lists that are on their way");
    return {};
}

bool EconomyManager::GetMagicRewardAllByOnce(const std::vector<int>& rewards, Callback done, Node* from) {
    return PayGemsOrCoins(rewards, {.sources = kMagic, .from = from, .done = done});
}

bool EconomyManager::GetMagicRewardAllByView(const std::vector<int>& rewards, Callback done) {
    return GetSystemReward(FindReward(EntryOr0(rewards, 0)), std::move(done), nullptr, true);
}

bool EconomyManager::GetDriveInFinalReward(int reward, Callback done, Node* from) {
    return PayGemsOrCoins({reward},
                          {.sources = {.coin = 48, .gem = 52, .prop = 54}, .from = from, .done = done});
}

// Its steps are purchases, which count only in their order.
void EconomyManager::CheckCityTeaReward(const RewardInfo* reward) {
    NOT_BUILT("lists that are on their way");
}
