// Pays the rewards of timed events.
#include <algorithm>
#include <utility>

#include "Core/Names/RewardSources.h"
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/System/ActivityKinds.h"
#include "Implementary/Data/Static/System/StaticActivityTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Economy/Payout.h"
#include "engine/scene/Node.h"

namespace {

// Builds the payouts of timed events and hands each to PayReward, directly or through Pay. The
// three general entry points differ in a few Payout fields and meet in PayEvent, which adds the
// goods, the event's id, the share form and a default mark. Rewards for reached objectives pass
// through Pay with TakeProgressReward as their mark, so the step that moves the event on travels
// inside the payout. Magic, drive-in and dial rewards arrive as reward ids or places and are
// turned into Goods first. Where a method returns false for a missing event or empty goods,
// nothing was handed over and its callbacks are not run.
bool PayEvent(ActivityInfo* event, const RewardInfo* reward, Payout payout, bool reports) {
    constexpr int kShareEvent = 2;
    // A missing reward row is accepted only if the caller brought its own mark: the payout then
    // carries that mark with goods built from a null row. With neither there is nothing to pay or
    // to take.
    if (!event || (!reward && !payout.mark)) return false;
    payout.goods = Goods(reward, event->IsCityTeaActivity() ? Goods::AtRate : Goods::OfLastCity);
    payout.context = event->GetActivityID();
    payout.wears = true;
    payout.form = {.share_kind = kShareEvent, .share_value = event->GetActivityID()};
    // A caller's mark replaces the default one completely. Neither GetReward() nor the progress
    // report is then called from here, and `reports` has no effect, so such a caller has to move
    // the event on in its own mark.
    if (!payout.mark)
        payout.mark = [event = Ref(event), reports] {
            event->GetReward();
            if (reports) event->HandleFeatureActivtyProgress();
        };
    Economy().PayReward(std::move(payout));
    return true;
}

// Takes the gift of a party's branch if one is due, otherwise the event's own reward.
void TakeProgressReward(ActivityInfo& event) {
    // With a branch gift, event.GetReward() is not called at all. The gift is taken first, then
    // the event's progress is reported, and the check for the party's end comes last so that it
    // sees the gift as taken.
    ChapterInfo* branch = event.GetBranchPartyGiftSubChapter();
    if (!branch) return void(event.GetReward());
    branch->GetReward(true);
    event.HandleFeatureActivtyProgress();
    event.CheckBranchPartyEnd();
}

// 0: no event of this type runs.
int IdOfRunning(EActivityType type) {
    // Magic and drive-in payouts use this as their context. They are still paid when their event
    // no longer runs, only with context 0.
    const ActivityInfo* event = Events().GetProgressActivity(type);
    return event ? event->GetActivityID() : 0;
}

}  // namespace

// For kPlainGoods and kLongCollects events the default mark takes the reward without reporting
// progress. A caller that passes `mark` may also pass a null reward.
bool EconomyManager::GetCurrencyReward(ActivityInfo* event, const RewardInfo* reward,
                                       const GrowthParamIndexPackage& sources, Callback done, bool flies,
                                       Callback mark) {
    // The null test must stand here as well: PayEvent refuses a null event, but only after Is()
    // would have been called on it.
    const bool reports = event && !event->Is({ActivityKinds::kPlainGoods, ActivityKinds::kLongCollects});
    return PayEvent(event, reward,
                    {.sources = {sources.coin, sources.gem, sources.prop},
                     .flies = flies,
                     .exit_delay = 2,
                     .mark = mark,
                     .done = done},
                    reports);
}

// Hands on `taken` but no mark, so PayEvent installs its default one: the event's reward is taken,
// progress is reported for every kind of event, and a null reward is refused.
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

// Pays with the AtOnce way from the node `from`. As no mark can be passed, a null reward gives
// false here too.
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
    // These types have fixed sources, and the first match returns without asking the event. A
    // kDiningParty event, for example, gets RewardSource::kDiningParty and never reaches
    // GetGrowthParamIndexPackage().
    constexpr std::pair<EActivityType, GrowthParamIndexPackage> kSources[] = {
        {ActivityType::kPerfectColoring, RewardSource::kColouring},
        {ActivityType::kDiningParty, RewardSource::kDiningParty},
        {ActivityType::kDiningCarParty, RewardSource::kDiningCar},
        {ActivityType::kLevels, RewardSource::kLevels}};
    for (const auto& [type, sources] : kSources)
        if (event && event->Is(type)) return sources;
    // A null event matches nothing in the table and gets this default unchanged.
    GrowthParamIndexPackage own = RewardSource::kEvent;
    if (event) event->GetGrowthParamIndexPackage(own);
    return own;
}

// Takes the coin and gem sources from the event but the prop source from the caller. The mark goes
// through TakeProgressReward, so a party's branch gift is taken in place of the event's own reward
// when one is due.
bool EconomyManager::GetLevelsActivityProgressRewardWithRewardLayer(ActivityInfo* event, Callback done,
                                                                    int prop_source) {
    if (!event || !event->CanGetReward()) return false;
    const GrowthParamIndexPackage sources = GetGrowthSourcesByActivity(event);
    return Pay(event->GetCurRewardInfo(),
               {.sources = {sources.coin, sources.gem, prop_source},
                .context = event->GetActivityID(),
                .exit_delay = 0.8f,
                .mark = [event = Ref(event)] { TakeProgressReward(*event); },
                .done = done},
               Goods::OfLastCity);
}

bool EconomyManager::GetLevelsActivityProgressReward(ActivityInfo* event, Callback done, Node* from) {
    // Nothing is paid and `done` is not run when no reward is due, so the caller must go on by
    // itself after false.
    if (!event || !event->CanGetReward()) return false;
    // A party pays the lowest reward that is due: the player may have passed several.
    return Pay(event->IsParty() ? event->GetCurRewardInfoExt() : event->GetCurRewardInfo(),
               {.sources = GetGrowthSourcesByActivity(event),
                .context = event->GetActivityID(),
                .way = Payout::AtOnce,
                .from = from,
                .exit_delay = -1,
                .mark = [event] { TakeProgressReward(*event); },
                .done = done},
               Goods::OfLastCity);
}

// --- Rewards of particular events

Goods EconomyManager::GemsOrCoins(const std::vector<int>& rewards) {
    // The choice between gems and coins is made for each reward, not for the whole list. Rewards
    // of 5 gems with 100 coins and of 0 gems with 40 coins add up to 5 gems and 40 coins: the
    // first one's coins are left out. Ids without a reward row are skipped.
    Goods goods(Goods::AtRate);
    for (const int id : rewards)
        if (const RewardInfo* reward = FindReward(id)) {
            const int gems = reward->GetRewardGem();
            goods.AddGems(gems).AddThings(*reward);
            if (gems <= 0) goods.AddCoins(reward->GetDynamaicRewardCoin());
        }
    return goods;
}

// Wraps the single id in a list, so one box follows the same rule for gems and coins as many, and
// fails in the same way.
bool EconomyManager::GetMagicRewardOneByOne(int reward, Callback done, Node* from) {
    return GetMagicRewardAllByOnce({reward}, std::move(done), from);
}

// Sums all rewards into one payout, so `mark` and `done` are handed over once for the whole list
// and not once per box.
bool EconomyManager::GetMagicRewardAllByOnce(const std::vector<int>& rewards, Callback done, Node* from,
                                             Callback mark) {
    const Goods goods = GemsOrCoins(rewards);
    // An empty list, or one with only unknown ids, ends here with neither `mark` nor `done` run.
    if (goods.IsEmpty()) return false;
    PayReward({.goods = goods,
               .sources = RewardSource::kMagicBoxes,
               .context = IdOfRunning(ActivityType::kMagic),
               .way = Payout::AtOnce,
               .from = from,
               .mark = std::move(mark),
               .done = std::move(done)});
    return true;
}

// Looks up the first id alone and pays it as a system reward. The choice made in GemsOrCoins does
// not apply on this path.
bool EconomyManager::GetMagicRewardAllByView(const std::vector<int>& rewards, Callback done) {
    return GetSystemReward(FindReward(EntryOr0(rewards, 0)), std::move(done), nullptr, true);
}

// The way follows from the node: with one the reward is paid AtOnce from it, without one it is
// paid Silent. Empty goods give false before anything is paid.
bool EconomyManager::GetDriveInFinalReward(int reward, Callback done, Node* from) {
    const Goods goods = GemsOrCoins({reward});
    if (goods.IsEmpty()) return false;
    PayReward({.goods = goods,
               .sources = RewardSource::kDriveIn,
               .context = IdOfRunning(ActivityType::kDriveIn),
               .way = from ? Payout::AtOnce : Payout::Silent,
               .from = from,
               .done = std::move(done)});
    return true;
}

// Grants the prize of `place` silently and records it on the dial as kind, amount and place.
// FlyDialPrize shows the icons later, from what the dial then gives as its prize.
void EconomyManager::ProductPropReward(ActivityInfo& dial, int place) {
    const Goods goods(FindReward(dial.static_activity()->reward_id(place)), Goods::OfLastCity);
    // Lives until the method returns, so the grant and the record of it on the dial belong to the
    // same write.
    const Settings::Batch together;
    PayReward({.goods = goods,
               .sources = RewardSource::kDial,
               .context = dial.GetActivityID(),
               .way = Payout::Silent});
    enum { kCoins = 1, kGems, kThing };
    const int coins = goods.TotalCoins();
    // A prop outranks money, and only the first prop is recorded. Three of a prop at place 2 give
    // {3, 3, 2}, 200 coins at place 4 give {1, 200, 4}, and 5 gems there give {2, 5, 4}.
    if (!goods.props.empty())
        dial.custom_list = {kThing, goods.props.front().second, place};
    else
        dial.custom_list = {coins > 0 ? kCoins : kGems, coins > 0 ? coins : goods.gems, place};
    // Has to follow the assignment above, so that it works with the new prize and not with the
    // list of an earlier turn.
    dial.OvercomeDialSynData2();
}

// The event's steps are purchases, which count only in their order.
void EconomyManager::CheckCityTeaReward(const RewardInfo* reward) {
    ActivityInfo* event = Events().GetProgressActivity(ActivityType::kCityTea);
    if (!reward || !event) return;
    // The objective of the event's current step is the id of the purchase that is due next.
    const PurchaseInfo* next =
        Purchases().GetPurchaseInfo(event->static_activity()->objective(event->GetCityTeaStartRewardId(0)));
    // Compares the objects, not their contents: `reward` must be the very RewardInfo that the next
    // purchase returns. A purchase made ahead of its turn is a different object and adds no
    // progress.
    if (next && next->GetRewardInfo() == reward) event->AddProgress(0, 1, false);
}
