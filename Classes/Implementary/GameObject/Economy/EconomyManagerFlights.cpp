// Rewards fly as icons to the counters and buttons of the home screen that show them.
#include <algorithm>
#include <utility>

#include "Core/Names/PictureIds.h"
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/WealthPackage.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/System/ActivityKinds.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HomeHud.h"
#include "Implementary/Screen/Menu/Hud/HudBlocks.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"
#include "engine/scene/Node.h"

using namespace EconomyScreens;

namespace {

// Shows coins, gems, props and event goods as icons flying from a node to their counters, and
// credits money packages. A flight returns its length in seconds, or 0 without the tutor overlay,
// and After() starts the next step when that time has passed. GetGameRewardProgress starts its
// icons together and waits for the longest, FlyMoney calls itself until no currency is left, and
// FlyProps starts props at short intervals. FlyGoods joins the last two and waits for both.
// ProduceEconomy credits the wallet before the first icon starts, so the icons only show what the
// player already owns.
constexpr int kPhotoPicture = 20125, kBadgePicture = 20214, kChestPicture = 20075, kEndlessPicture = 20372;

// City 0 stands for the current map. If the city or its coin icon isn't found, icon id 0 is passed
// on and the coins still fly.
float FlyCoins(TutorView& overlay, int coins, const RewardFlight& flight) {
    MapList& cities = *PlayerLists::GetMapList();
    const MapInfo* city = flight.city == 0 ? cities.GetCurMap() : cities.map(flight.city);
    const StaticRes* icon = city ? city->GetMapCoinIcon() : nullptr;
    return overlay.RefreshCoinGetAni(coins, flight.from, icon ? icon->id() : 0, {}, {}, {}, flight.city);
}

// Uses the same precedence as ProductPropReward: the first prop, then coins, then gems. Without a
// dial the prize is empty and the result is 0 seconds.
float FlyDialPrize(TutorView& overlay, Node* from) {
    ActivityInfo* dial = Events().GetActivity(ActivityType::kOvercomeDial);
    const Goods prize(dial ? dial->GetDialPrize() : nullptr, Goods::OfLastCity);
    if (!prize.props.empty()) return overlay.RefreshComeoverDialGetAni(prize.props.front().second, {}, from);
    // The prize was read into `prize` above, so clearing the list here can't change the money that
    // flies below.
    if (dial) dial->custom_list.clear();
    const WealthPackage money = prize.Money();
    if (money.coins > 0) return FlyCoins(overlay, money.coins, {.city = money.map_id, .from = from});
    return money.gems > 0 ? overlay.RefreshGemGetAni(money.gems, from, PictureId::kGem) : 0;
}

float FlyOwnThings(const RewardFlight& flight) {
    TutorView* overlay = Views().GetTutorView();
    if (!overlay) return 0;
    Node* from = flight.from;
    // The leading 0 keeps the list from being empty: std::ranges::max needs at least one element,
    // and with nothing to fly the answer is 0 seconds.
    std::vector<float> secs{0};
    if (flight.exp > 0 && User().is_enable_player_level_)
        secs.push_back(overlay->RefreshExpGetAni(flight.exp, {}, from));
    if (flight.coins > 0) secs.push_back(FlyCoins(*overlay, flight.coins, flight));
    if (flight.gems > 0)
        secs.push_back(flight.gems_to_piggy ? overlay->RefreshPiggyGetAni(flight.gems, from)
                                            : overlay->RefreshGemGetAni(flight.gems, from, PictureId::kGem));
    if (flight.coupons > 0)
        secs.push_back(overlay->RefreshCostumeCouponElementGetAni(flight.coupons, {}, from));
    if (flight.tools > 0) secs.push_back(overlay->ShowToolsGetAni(flight.tools, {}, from));
    if (flight.endless > 0)
        secs.push_back(overlay->RefreshElementGetAni(nullptr, flight.endless, from, kEndlessPicture, {}, {},
                                                     {}, HudTag::kEndless));
    if (flight.dial_prize) secs.push_back(FlyDialPrize(*overlay, from));
    // The icons all started in this call, so the longest flight decides. Coins for 1.2 seconds and
    // gems for 0.8 give 1.2, not 2.
    return std::ranges::max(secs);
}

// Each kind flies only while its event runs and the amount is above 0. Otherwise it counts as 0
// seconds and doesn't hold up the rest.
float FlyEventThings(const RewardFlight& flight) {
    TutorView* overlay = Views().GetTutorView();
    if (!overlay) return 0;
    const ActivityList& events = Events();
    const auto fly = [&](ActivityInfo* event, int amount, int picture) {
        return event && amount > 0 ? overlay->RefreshElementGetAni(event, amount, flight.from, picture) : 0.f;
    };
    return std::max(
        {fly(events.GetProgressActivity(ActivityKinds::kPhotoParties), flight.photo, kPhotoPicture),
         fly(events.GetProgressChefRoadActivity(), flight.badges, kBadgePicture),
         fly(events.GetProgressActivity(ActivityType::kTreasureChest), flight.chests, kChestPicture)});
}

void FlyProp(int prop, int count, Callback done, Node* from) {
    TutorView* overlay = Views().GetTutorView();
    // The callback has to run even when nothing can be shown: FlyProps counts landings, and one
    // that never reports would keep its `done` from running.
    if (!overlay) return Run(done);
    const auto landed = [prop, done = std::move(done)] {
        const FunctionPropInfo* info = FindProp(prop);
        // The HUD is looked up on landing, not at the start, since the screen may have changed in
        // between. The energy display is refreshed only then, so it rises as the icon arrives.
        if (FrameMenuView* hud = HomeHud(); hud && info && info->IsEnergyProp()) hud->RefreshPlayerEnergy();
        Run(done);
    };
    overlay->RefreshPropGetAni(prop, count, landed, from);
}

// An icon starts from the cell of the card that shows its kind: "gems", "coins", or "prop3" for prop 3.
// Without such a cell it starts from the card.
Node* CellOf(Node* from, const std::string& goods) {
    Node* cell = from ? from->Child(goods) : nullptr;
    return cell ? cell : from;
}

}  // namespace

// Returns the time of the longest flight, so a caller can pass no callback and time its next step
// itself, as ShowLevelIncome does.
float EconomyManager::GetGameRewardProgress(const RewardFlight& flight, Callback done) {
    const float secs = std::max(FlyOwnThings(flight), FlyEventThings(flight));
    After(secs, [this, done = std::move(done)] {
        // The counters are brought up to date before `done`, so whatever it opens finds them
        // current.
        RefreshUIEconomy();
        Run(done);
    });
    return secs;
}

// Coins, gems and coupons fly one after the other, so that each count is seen to rise.
void EconomyManager::FlyMoney(WealthPackage money, Node* from, Callback done) {
    RewardFlight flight{.city = money.map_id, .from = from};
    // The chain stops at the first positive currency and zeroes it in `money`, which leaves the
    // rest for the next pass. With 100 coins and 5 gems, the first pass flies the coins, the
    // second the gems, and the third finds nothing and finishes.
    const bool flies = (flight.coins = std::exchange(money.coins, 0)) > 0 ||
                       (flight.gems = std::exchange(money.gems, 0)) > 0 ||
                       (flight.coupons = std::exchange(money.costume_coupons, 0)) > 0;
    // Every run of the chain ends here, also one that had no money from the start, so the counters
    // are refreshed and `done` runs in either case.
    if (!flies) {
        RefreshUIEconomy();
        return Run(done);
    }
    if (flight.coins > 0) flight.from = CellOf(from, "coins");
    if (flight.gems > 0) flight.from = CellOf(from, "gems");
    // The lambda holds a copy of `money` without the currency that is flying now. The node is held
    // weakly because its card may close during the flight; the next pass then starts with a null
    // node.
    After(FlyOwnThings(flight), [=, this, source = Weak<Node>(from), done = std::move(done)] {
        FlyMoney(money, source.get(), done);
    });
}

void EconomyManager::GetTokenRewardTips(const WealthPackage& money, Callback done, Node* from) {
    FlyMoney(money, from, std::move(done));
}

// Shows the icons only, so the prop must be granted by the caller. The start node may go away
// during `delay` and is therefore held weakly.
void EconomyManager::GetPropRewardTips(int prop, int count, Callback done, Node* from, float delay) {
    After(delay, [=, source = Weak<Node>(from)] { FlyProp(prop, count, done, source.get()); });
}

void EconomyManager::FlyProps(const Goods::Amounts& props, Node* from, float delay, Callback done) {
    // Without props there would be no landing to trigger the counted callback, so `done` has to
    // run here.
    if (props.empty()) return Run(done);
    const Callback landed = AfterAll(static_cast<int>(props.size()), std::move(done));
    for (const auto& [prop, count] : props) {
        GetPropRewardTips(prop, count, landed, CellOf(from, "prop" + std::to_string(prop)), delay);
        // The next prop waits 0.06 seconds for each piece of this one, but at least 0.1: five
        // pieces give 0.3 seconds, one piece gives 0.1.
        delay += std::max(static_cast<float>(count) * 0.06f, 0.1f);
    }
}

void EconomyManager::FlyGoods(const Goods& goods, Node* from, Callback done) {
    // The count of two holds even for empty goods, since FlyProps and FlyMoney each run their
    // callback when they have nothing to show.
    const Callback landed = AfterAll(2, std::move(done));
    FlyProps(goods.props, from, 0, landed);
    FlyMoney(goods.Money(), from, landed);
}

// --- Granting with flying icons

bool EconomyManager::ProduceEconomy(const WealthPackage& grant, Callback done, const Callback& nothing,
                                    Node* from, bool coins_to_city, bool flies) {
    // One positive amount is enough to go on. Otherwise `nothing` runs in place of `done`, and the
    // wallet isn't touched.
    if (std::ranges::none_of(kWealthTypes, [&](EWealthType wealth) { return grant[wealth] > 0; })) {
        Run(nothing);
        return false;
    }
    // Credited before the icons start, so leaving the screen in mid-flight costs the player only
    // the animation.
    Wallet().EconomyForceProduce(grant, coins_to_city);
    // Without icons `done` runs at once, and the counter refresh at the end of FlyMoney doesn't
    // take place.
    if (flies)
        GetTokenRewardTips(grant, std::move(done), from);
    else
        Run(done);
    return true;
}

bool EconomyManager::ProduceEconomy(EGameEconomyId id, Callback done, const Callback& nothing, Node* from) {
    return ProduceEconomy(Wallet().GetEconomyProducePackage(id), std::move(done), nothing, from);
}
