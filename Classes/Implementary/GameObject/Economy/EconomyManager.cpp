// Taking money, and what happens when there is too little of it.
#include "Implementary/GameObject/Economy/EconomyManager.h"

#include "Core/Built.h"
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HomeHud.h"
#include "Implementary/Screen/Menu/Shop/WatchVideo.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "engine/base/Settings.h"
#include "engine/scene/Node.h"

REGISTER_BUILT(EconomyManager)

using namespace EconomyScreens;

namespace {

// These values are compared with unlock_type() of the shop table, so the gaps in the numbering
// must stay.
enum UnlockType {
    kFromStart,
    kForCoins,
    kForGems,
    kForVideo = 4,
    kByLevel = 7,
    kByEvent,
    kByGift,
    kForCrystals = 13
};

// Null means that the item is unknown or has no economy entry. The callers then return false and
// run neither callback.
const StaticShopItem* PricedItem(EShopItemId id) {
    const ShopItemInfo* item = ShopItems().shopitem_info(id);
    return item && item->GetEconomyInfo() ? item->static_shop_item() : nullptr;
}

// Anything but coins and gems is counted as crystals.
int Held(EWealthType wealth) {
    return wealth == kWealthCoin  ? Wallet().coin()
           : wealth == kWealthGem ? Wallet().gem()
                                  : Wallet().crystal();
}

// Asks before paying, except about an item without an icon that the player can't afford.
void AskForPrice(const StaticShopItem& row, EWealthType wealth, const Callback& unlock,
                 const Callback& failed) {
    constexpr EStringId kBuyForCoins = 3, kBuyForGems = 4;
    const int price = PriceOf(row.economy_id(), wealth);
    // The balance is compared when the player answers, not when the box opens, so money gained or
    // spent meanwhile counts.
    const auto pay = [=] {
        if (Held(wealth) >= price) return unlock();
        if (wealth == kWealthGem) OpenShop({.by_player = false});
        Run(failed);
    };
    // Here the balance is already too low, so this call goes straight to the failing path without
    // a question.
    if (row.icon_id() == 0 && Held(wealth) < price) return pay();
    // Refusing runs `failed` for coins only; refusing to pay gems runs nothing.
    if (MsgBoxView* box = Views().GetMsgBoxView())
        box->EnterMsgWithYN({wealth == kWealthCoin ? kBuyForCoins : kBuyForGems, price},
                            {.yes = pay, .no = wealth == kWealthCoin ? failed : Callback()});
}

}  // namespace

bool EconomyManager::ForGems(int price, int source, const Callback& give, const Callback& done,
                             const Callback& failed) {
    // The price, what `give` saves and the spending record share one write. Each path commits by
    // hand, so that the write is finished before any screen opens or `done` or `failed` runs.
    Settings::Batch together;
    if (!Wallet().EconomyForceConsume({.gems = price}, false)) {
        together.Commit();
        if (User().IsNoPurchaseVersionInCN()) {
            Say(kTooFewGems);
        } else {
            Tip(kTooFewGems);
            OpenRecommendedShop();
        }
        Run(failed);
        return false;
    }
    Run(give);
    // A negative source keeps the spending out of the statistics.
    if (source >= 0) EconomyList::CollectGemConsumeFeature(source, price);
    together.Commit();
    RefreshUIEconomy();
    Run(done);
    return true;
}

void EconomyManager::ForVideo(int position, Callback give, Callback done, Callback failed) {
    // When the player is asked for permission to track: after a video, or in place of a video that needs it.
    constexpr int kAfterVideo = 1, kWithoutVideo = 2;
    // Videos would be available but for the permission, so the player is asked for it instead. No
    // video plays now, and neither `give` nor `done` runs.
    if (User().IsVideoAdEnable(true, true) && !User().IsVideoAdEnable(true, false))
        return User().CheckShowAttMenuView(kWithoutVideo, std::move(failed));

    // Remembers the screen that gets locked, as another may be current when the video ends. Both
    // outcomes call this, and Once lets only the first call through.
    const Callback unlock = Once([screen = Weak<GameScreen>(CurrentScreen())] {
        if (screen) screen->UnlockUi("EconomyManager::ForVideo");
    });
    // Shared, because the two callbacks are separate copies and the reward may still arrive after
    // a failure.
    const auto has_failed = std::make_shared<bool>(false);
    const auto rewarded = [=] {
        unlock();
        {
            const Settings::Batch together;
            Run(give);
        }
        // `failed` has run already, so the player only gets the reward.
        if (*has_failed) return give ? Economy().RefreshUIEconomy() : Run(done);
        User().CheckShowAttMenuView(kAfterVideo, done);
    };
    // Locked before the video starts, so that even an immediate answer finds the lock to release.
    if (CurrentScreen()) CurrentScreen()->LockUi("EconomyManager::ForVideo");
    WatchVideo(position, rewarded, [=] {
        *has_failed = true;
        unlock();
        Run(failed);
    });
}

bool EconomyManager::ConsumeGem(int gems, bool animate) {
    // Amounts of zero or less count as a failure, without a tip or the shop.
    if (gems <= 0) return false;
    if (!Wallet().EconomyForceConsume({.gems = gems}, false)) {
        Tip(kTooFewGems);
        OpenRecommendedShop();
        return false;
    }
    if (FrameMenuView* hud = HomeHud()) hud->RefreshGem(animate);
    RefreshShop();
    return true;
}

// Unlike ConsumeGem, this opens no shop and refreshes no view itself: listeners of CURRENCY_CHANGE
// have to react.
bool EconomyManager::ConsumeCoin(int coins, bool show_tip) {
    if (coins <= 0) return false;
    if (!Wallet().EconomyForceConsume({.coins = coins}, false)) {
        if (show_tip) Say(kTooFewCoins);
        return false;
    }
    ZREventDispatcher::DispatchEvent("CURRENCY_CHANGE");
    return true;
}

void EconomyManager::RefreshUIEconomy() {
    // The shop is refreshed first, as it doesn't depend on the HUD, which may be absent.
    RefreshShop();
    FrameMenuView* hud = HomeHud();
    if (!hud) return;
    hud->RefreshCoin(true);
    hud->RefreshGem(true);
    hud->RefreshExp();
}

// --- Shop items

bool EconomyManager::IsShopItemUnlock(EShopItemId id) const { return !ShopItems().IsLock(id); }

// True means only that the item was unlocked before the call. A purchase that starts here returns
// false, even if it succeeds later, so callers have to rely on `done` and `failed`.
bool EconomyManager::ConsumeEconomyForShop(EShopItemId id, Callback done, Callback failed, Node* burst) {
    constexpr int kItemVideo = 15;
    constexpr EStringId kComesByLevel = 19, kComesByGift = 20, kComesByEvent = 21;
    const StaticShopItem* row = PricedItem(id);
    if (!row) return false;
    if (IsShopItemUnlock(id)) {
        Run(done);
        return true;
    }
    // Runs after a question or a video, when the node may be gone, so the place of the burst is
    // held weakly.
    const auto unlock = [id, done, failed, place = Weak<Node>(burst)] {
        if (ShopItems().Unlock(id, 1))
            BurstUnlock(place.get(), done);
        else
            Run(failed);
    };
    const int type = row->unlock_type();
    if (type == kForCoins) AskForPrice(*row, kWealthCoin, unlock, failed);
    if (type == kForGems) AskForPrice(*row, kWealthGem, unlock, failed);
    // `give` is empty and the unlocking is passed as `done`. ForVideo runs `done` even for a late
    // reward if there is no `give`, so the item still arrives after a reported failure.
    if (type == kForVideo) ForVideo(kItemVideo, {}, unlock, failed);
    // Items that come by level, event or gift only explain themselves; neither callback runs.
    if (type == kByLevel) Say(kComesByLevel);
    if (type == kByEvent) Say(kComesByEvent);
    if (type == kByGift) Say(kComesByGift);
    return false;
}

bool EconomyManager::ConsumeTokenForItem(EShopItemId id, int count, Callback done, Callback failed,
                                         Node* burst) {
    constexpr int kCollectedThing = 10, kOnlyChecked = 14, kCollectorAchievement = 7;
    const StaticShopItem* row = PricedItem(id);
    if (!row) return false;
    const int type = row->unlock_type();
    const bool is_plain = type == kFromStart || type == kByGift;
    const bool is_only_checked = row->object_type() == kOnlyChecked;
    // Gems are for gem items only. Crystals pay for crystal items and for plain ones that are only
    // checked; the rest falls to coins.
    const EWealthType wealth = type == kForGems                                        ? kWealthGem
                               : type == kForCrystals || (is_plain && is_only_checked) ? kWealthCrystal
                                                                                       : kWealthCoin;
    // Items unlocked by video, level or event have no price here: they pass without a balance
    // check, and nothing is taken.
    const bool has_price = is_plain || type == kForCoins || type == kForGems || type == kForCrystals;
    // Read before the purchase, which may remove the lock; afterwards a first copy couldn't be
    // told from a later one.
    const bool is_first = ShopItems().IsLock(id) && row->object_type() == kCollectedThing;

    // The product is computed in 64 bits: 100,000 pieces at 30,000 make 3,000,000,000, more than
    // an int holds.
    bool is_paid = !has_price || Held(wealth) >= int64_t{count} * PriceOf(row->economy_id(), wealth);
    if (is_paid && has_price && !is_only_checked)
        is_paid = wealth == kWealthGem       ? ShopItems().UnlockForGem(id, count, true)
                  : wealth == kWealthCrystal ? ShopItems().UnlockForCrystal(id, count)
                                             : ShopItems().UnlockForCoin(id, count);
    // Reached when the balance is too low and also when the unlock itself refuses. Gem items and
    // plain ones lead to the shop, the others show a tip.
    if (!is_paid) {
        if (type == kForCoins || type == kForCrystals)
            Tip(type == kForCoins ? kTooFewCoins : kTooFewCrystals);
        else
            OpenShop({.by_player = false});
        Run(failed);
        return false;
    }
    if (is_first) Runtime().HandleAchievement(kCollectorAchievement, 1);
    BurstUnlock(burst, std::move(done));
    return true;
}

// Gives an item without any payment. `done` runs whenever the item exists, whatever Unlock
// answers.
bool EconomyManager::ProduceShopItem(EShopItemId id, const Callback& done, int count) {
    const ShopItemInfo* item = ShopItems().shopitem_info(id);
    if (!item) return false;
    // Items that can pile up get the full count, so 5 stays 5. For the others, 0 is passed,
    // whatever the count.
    ShopItems().Unlock(id, item->static_shop_item()->is_overlap() ? count : 0);
    Run(done);
    return true;
}
