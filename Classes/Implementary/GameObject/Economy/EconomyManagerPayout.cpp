// PayReward, which pays every reward, general functions that call it, and the ad service's offer wall.
#include <algorithm>
#include <memory>

#include "Core/Names/RewardSources.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothList.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/Collectible.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EasyRewards.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Economy/Payout.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Gift/RewardMenuView.h"
#include "Implementary/Screen/View/RewardGrids.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Settings.h"
#include "engine/scene/Node.h"

using namespace EconomyScreens;

namespace {

// Books the countable goods of a payout once, under the given sources. Grant calls it a second
// time with `doubled_sources` to double a reward, and the panel's `double_late` does so for a
// doubling that comes after the taking. The things in `goods.rewards` are left to Grant, since
// unlocking them twice would have no sense.
void Give(const Payout& payout, const GrowthParamIndexPackage& sources) {
    const Goods& goods = payout.goods;
    const auto& [coin, gem, prop, special] = payout.sources;
    // One source of 0 or more is enough to report both coins and gems; with all four at -1 neither
    // is reported here. A purchase id of 0 or more marks the money as paid for.
    const bool is_reported = std::max({coin, gem, prop, special}) >= 0, is_paid = payout.purchase >= 0;
    // Coins belong to a city, so each entry is produced and reported on its own, while gems and
    // coupons go in one call.
    for (const auto& [city, coins] : goods.coins) {
        Wallet().EconomyForceProduce({.map_id = city, .coins = coins}, true, is_paid);
        if (is_reported)
            EconomyList::CollectCoinProductFeature(sources.coin, coins, payout.context, payout.purchase);
    }
    Wallet().EconomyForceProduce({.gems = goods.gems, .costume_coupons = goods.coupons}, false, is_paid);
    if (is_reported)
        EconomyList::CollectGemProductFeature(sources.gem, goods.gems, payout.context, payout.purchase);
    // An id that finds no booster, role or cloth is skipped here and in the loops below, and the
    // rest is still paid.
    for (auto [id, count] : goods.props)
        if (FunctionPropInfo* prop = FindProp(id))
            prop->RewardProp(sources.prop, count, payout.context, payout.purchase, sources.coin);
    for (const auto& [id, chips] : goods.role_chips)
        if (RoleInfo* role = PlayerLists::GetRoleList()->role(id)) role->AddRoleChips(chips);
    for (const auto& [id, chips] : goods.cloth_chips)
        if (RoleClothInfo* cloth = Clothes().role_cloth_infos(id)) cloth->AddClothChips(chips);
}

// Makes the reward the player's. Goods of a Shown payout are not given here, so for them just the
// doubling is added, and neither `mark` nor the unlocking runs.
void Grant(const Payout& payout, bool doubled) {
    if (payout.way != Payout::Shown) {
        // Goods, unlocked things and `mark` share one batch, so the reward and the record that it
        // was given belong together.
        const Settings::Batch together;
        Give(payout, payout.sources);
        // 100 coins doubled are booked as 100 under `sources` and 100 under `doubled_sources`, so
        // reports can tell the two halves apart.
        if (doubled) Give(payout, payout.doubled_sources);
        for (const auto& reward : payout.goods.rewards)
            Collectible(*reward->static_reward()).Unlock(payout.sources.special, payout.wears);
        Run(payout.mark);
    } else if (doubled) {
        const Settings::Batch together;
        Give(payout, payout.doubled_sources);
    }
    // Outside the batches above, which have ended by now. HandleMissPurchaseResult relies on this
    // to close a purchase at the store after the goods are booked.
    Run(payout.taken);
}

// `closed` isn't run when the window closes but is passed on to the wardrobe, which comes next.
bool OpenClothWindow(RewardMenuView& view, int role, int cloth, const Callback& closed) {
    return view.EnterClothRewards(role, cloth, [=] { ShowInWardrobe(role, cloth, closed); });
}

// False means that no window opened and `closed` will not run, so the caller must go on by itself.
// What is neither a head nor a frame is treated as a cloth.
bool OpenWindow(const Collectible& thing, Callback closed) {
    RewardMenuView* view = thing.Exists() ? Views().GetRewardMenuView() : nullptr;
    if (!view) return false;
    if (thing.is_head()) return view->EnterHeadRewards(thing.icon_id(), std::move(closed));
    if (thing.is_frame()) return view->EnterHeadFrameRewards(thing.icon_id(), std::move(closed));
    return OpenClothWindow(*view, thing.role_id(), thing.cloth_index(), closed);
}

// Opens a window for each thing that the rewards have unlocked, one after the other.
void ShowWindows(std::vector<Ref<const RewardInfo>> rewards, const Callback& done) {
    while (!rewards.empty()) {
        const Collectible thing(*rewards.front()->static_reward());
        // Removed before the callback copies the list, or the same window would open again. With
        // A, B and C, where B has no window, A carries on with B and C, B is skipped, C opens with
        // an empty list, and closing it runs `done`.
        rewards.erase(rewards.begin());
        if (OpenWindow(thing, [rewards, done] { ShowWindows(rewards, done); })) return;
    }
    Run(done);
}

// Puts the window of the payout's outfit before `done`. Role 0 means no outfit. The view is looked
// up when the callback runs, and if the window can't open, `done` runs at once, so the chain
// doesn't break.
Callback ThenOutfit(const Payout& payout) {
    const auto [role, cloth] = payout.outfit;
    if (role == 0) return payout.done;
    return [role = role, cloth = cloth, done = payout.done] {
        RewardMenuView* view = Views().GetRewardMenuView();
        if (!view || !OpenClothWindow(*view, role, cloth, done)) Run(done);
    };
}

// What the panel lists. Ids and counts of boosters are two lists that match by position. Chips are
// left out, and unlocked things get windows of their own in ShowWindows.
RewardGoods AsShown(const Payout& payout) {
    RewardGoods shown{
        .coins = payout.goods.coins, .gems = payout.goods.gems, .coupons = payout.goods.coupons};
    for (const auto& [prop, count] : payout.goods.props) {
        shown.prop_ids.push_back(prop);
        shown.prop_nums.push_back(count);
    }
    return shown;
}

// Animates one item and returns how many seconds to wait for it. Money flies from the item; a
// booster shows a tip and returns 0. The item's tag serves as the key to the city for the one and
// as the booster's id for the other.
float FlyItem(ERewardMenuItemType type, Node* item, int count) {
    RewardFlight flight{.city = RewardGrids::GetCoinMapIdByTag(item->Tag()), .from = item};
    if (type == ERewardMenuItemType::Coins) flight.coins = count;
    if (type == ERewardMenuItemType::Gems) flight.gems = count;
    if (type == ERewardMenuItemType::Coupons) flight.coupons = count;
    if (flight.coins + flight.gems + flight.coupons > 0) return Economy().GetGameRewardProgress(flight);
    EconomyManager::GetPropRewardTips(item->Tag(), count, {}, item);
    return 0;
}

// False tells PayReward that nothing has been granted and it must pay without the panel. Otherwise
// the granting waits until the player takes the reward.
bool OpenPanel(const Payout& given) {
    RewardMenuView* view = given.goods.HasItems() ? Views().GetRewardMenuView() : nullptr;
    if (!view) return false;
    // Shared, because the panel's callbacks run long after this call has returned.
    const auto payout = std::make_shared<Payout>(given);
    // Written by `fly`, read when the panel is done. It keeps the longest flight: 0.8 and 1.2
    // seconds make 1.2.
    const auto flight_secs = std::make_shared<float>(0.f);
    const auto fly = [payout, flight_secs](ERewardMenuItemType type, Node* item, int count, bool doubled) {
        if (payout->flies)
            *flight_secs = std::max(*flight_secs, FlyItem(type, item, doubled ? 2 * count : count));
    };
    // After a video the panel closes by itself, and may already show another reward when `leave` runs.
    const auto has_gone = std::make_shared<bool>(false);
    const auto leave = [payout, has_gone, panel = Weak<RewardMenuView>(view)] {
        const auto gone = [payout] { ShowWindows(payout->goods.rewards, ThenOutfit(*payout)); };
        // A panel that is gone, or that closes by itself after a doubling, must not be told to
        // exit. The windows still follow in both cases.
        if (panel && !*has_gone)
            panel->ExitRewards(gone);
        else
            gone();
    };
    // A negative `exit_delay` lets the panel stay for the longest flight, any other value is the
    // delay in seconds.
    return view->EnterRewards(
        {.goods = AsShown(given),
         .form = given.form,
         .on_take =
             [payout, has_gone](bool doubled) {
                 *has_gone = doubled;
                 Grant(*payout, doubled);
             },
         .on_item = fly,
         .done = [=] { After(payout->exit_delay < 0 ? *flight_secs : payout->exit_delay, leave); },
         .double_late =
             [payout] {
                 // The first half was granted when the player took the reward, so this adds the
                 // second half alone, without `mark`, `taken` or unlocking.
                 const Settings::Batch together;
                 Give(*payout, payout->doubled_sources);
             }});
}

}  // namespace

// Pays first and animates afterwards, so closing a view can't cost the player the goods. A payout
// that wants the panel but can't have it goes on here as one without a panel.
void EconomyManager::PayReward(Payout payout) {
    const bool wants_panel = payout.way == Payout::Panel || payout.way == Payout::Shown;
    if (wants_panel && OpenPanel(payout)) return;
    const Weak<Node> from(payout.from);  // weak, since `payout.mark` may rebuild the view
    Grant(payout, payout.doubled);
    // Silent skips the windows and the outfit as well as the flight. Deliver uses it because it
    // starts its own flights.
    if (payout.way == Payout::Silent) return Run(payout.done);
    const Callback end = [rewards = payout.goods.rewards, done = ThenOutfit(payout)] {
        ShowWindows(rewards, done);
    };
    // With coins, `flies` and a delay of -1, FlyGoods runs `end` when it is through. With a delay
    // of 1, the flight gets no callback and `end` comes after one second. Without items it comes
    // after 0 seconds. So `end` is handed over once.
    const bool waits = payout.goods.HasItems() && payout.exit_delay < 0 && payout.flies;
    if (payout.flies) FlyGoods(payout.goods, from.get(), waits ? end : Callback());
    if (!waits) After(payout.goods.HasItems() ? payout.exit_delay : 0, end);
}

// --- Any reward

bool EconomyManager::GetSystemReward(const RewardInfo* reward, Callback done, Node* from, bool panel,
                                     Callback mark) {
    // The panel stays for a fixed second; without it, -1 makes `done` wait for the flight.
    return Pay(reward, {.sources = RewardSource::kSystem,
                        .way = panel ? Payout::Panel : Payout::AtOnce,
                        .from = from,
                        .exit_delay = panel ? 1.f : -1.f,
                        .mark = mark,
                        .done = done});
}

bool EconomyManager::GetSystemRewardWithStorePromotePurchase(const RewardInfo* reward, Callback done,
                                                             Callback mark) {
    return Pay(reward, {.sources = RewardSource::kSystem,
                        .form = {.words = RewardForm::Purchased},
                        .mark = mark,
                        .done = done});
}

// `source` is matched against the booster source of the known packages, and a match brings that
// package's other sources too. Any other number becomes the booster source beside 1 for coins and
// 1 for gems.
bool EconomyManager::GetRewardPop(const RewardInfo* reward, Callback done, int source, Callback mark) {
    constexpr GrowthParamIndexPackage kKnown[] = {RewardSource::kChapter, RewardSource::kEndless,
                                                  RewardSource::kWinningStreak, RewardSource::kDailyCycle};
    const auto* known = std::ranges::find(kKnown, source, &GrowthParamIndexPackage::prop);
    const GrowthParamIndexPackage sources =
        known == std::end(kKnown) ? GrowthParamIndexPackage{1, 1, source} : *known;
    if (Pay(reward, {.sources = sources, .exit_delay = 0.8f, .mark = mark, .done = done})) return true;
    // `done` runs even if nothing could be paid, so a caller that acts on false must not run it
    // again.
    Run(done);
    return false;
}

// Takes its goods from Goods::OfLastCity. `wears` goes to Unlock for each thing that is unlocked.
bool EconomyManager::GetAllReward(const RewardInfo* reward, const GrowthParamIndexPackage& sources,
                                  Node* from) {
    return Pay(reward, {.sources = sources, .wears = true, .way = Payout::AtOnce, .from = from},
               Goods::OfLastCity);
}

bool EconomyManager::Receive(const std::vector<EasyRewards::Data>& items,
                             const GrowthParamIndexPackage& sources, Callback done, Callback mark) {
    const Goods goods(items);
    // Neither `mark` nor `done` runs for an empty list; the caller learns of it from the result
    // alone.
    if (goods.IsEmpty()) return false;
    PayReward({.goods = goods, .sources = sources, .wears = true, .mark = mark, .done = done});
    return true;
}

// --- The offer wall of the ad service

void EconomyManager::CheckOfferReward(Callback none) {
    Platform().CheckOfferReward([none](int coins) {
        if (coins <= 0) Run(none);
    });
}

// True means that the wall was asked for, not that coins were earned; those come through the
// callback. Without an offer the result is false and `none` doesn't run.
bool EconomyManager::GetOfferReward(Callback none) {
    constexpr float kCoinsForAUnit = 20;
    if (!Platform().HasOffer()) return false;
    Platform().SetOfferName(Texts().str(TextId::kCoins));
    Platform().SetOfferCurrency(kCoinsForAUnit);
    Platform().ShowOffer(
        [this, none](int coins) { ProduceEconomy({.coins = coins}, {}, none, nullptr, false, false); });
    return true;
}

// Just asks whether there is such an ad, and pays nothing.
bool EconomyManager::GetGiftReward() const { return Platform().HasGiftAD(); }
