/*
 * Holds a table that pairs gift ids with functions which decide whether the gift is offered at
 * this moment. Such a function checks its conditions first and returns an empty value if one
 * fails; otherwise it returns the purchase to show, the strategy whose time is shown, and a
 * callback that opens the gift's menu. The answers depend on the player's purchases, the current
 * city and the running strategies, so they hold only for the moment of asking.
 */
#include "Implementary/Screen/Menu/Hud/FixedGifts.h"

#include "Core/Names/StrategyIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyTag.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Offer/ConventionalOffer.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Shared/Tools/UtilsTime.h"

namespace {

using Offer = std::optional<FixedGift::Entry>;

MenuPopManager& Pops() { return *RuntimeManagers::SharedMenuPopManager(); }

// A missing purchase counts as not bought, so a gift with only one of its two purchases set is
// judged by that one.
bool IsBought(const GiftInfo& gift, const PurchaseInfo* purchase) {
    return purchase && gift.HasPurchasedGift(purchase->static_purchase()->id());
}
bool IsEitherBought(const GiftInfo& gift) {
    return IsBought(gift, gift.GetGiftPurchase()) || IsBought(gift, gift.GetGiftPurchase2());
}

Offer Beginner(GiftInfo&) {
    if (!GiftList::ExistNewUserGift()) return {};
    return {{Gifts().GetNewUserGiftPurchase(), StrategyId::kNewUserGift, [] { OpenBeginnerGift(true); }}};
}

Offer BreakIce(GiftInfo& gift) {
    if (IsEitherBought(gift) || !Pops().CanShowGiftBreakIceMenu() || !GiftList::ExistBreakIceGift())
        return {};
    return {{Gifts().GetBreakIceGiftPurchase(), StrategyId::kBreakIceGift,
             [] { OpenBreakIceGift(GiftList::kBreakIce, nullptr, true); }}};
}

// Offered only while the player is in the last city of the list. With five cities, it shows in the
// fifth and disappears when the player goes back to the third. A missing last city also rules it
// out, or two null cities would compare as equal.
Offer Gold(GiftInfo& gift) {
    MapList& cities = *PlayerLists::GetMapList();
    if (!GiftList::GetGoldGiftStrategyTag() || !cities.GetLastMap() ||
        cities.GetCurMap() != cities.GetLastMap() || !Pops().CanShowGiftGold())
        return {};
    return {{gift.GetGiftPurchase(), StrategyId::kGoldGift,
             [] { OpenGoldGift(Gifts().gift(GiftList::kGold), true); }}};
}

// The only entry here that brings an icon of its own; the others leave it null.
Offer Customize(GiftInfo& gift) {
    if (IsEitherBought(gift) || !GiftList::ExistSpecialCustomizeGift()) return {};
    return {{Gifts().GetSpecialCustomizeGiftPurchase(), StrategyId::kCustomizeGift,
             [] { OpenCustomizeGift(true); }, gift.GetGiftIconRes()}};
}

Offer NewBreakIce(GiftInfo& gift) {
    if (!Pops().CanShowGiftBreakIceMenu() || !GiftList::ExistGift(StrategyId::kNewBreakIceGift)) return {};
    return {{gift.GetNewBreakIcePurchase(), StrategyId::kNewBreakIceGift,
             [] { OpenBreakIceGift(GiftList::kNewBreakIce, nullptr, true); }}};
}

// Once bought, the gift stays until its last daily reward.
Offer Login(GiftInfo& gift) {
    // Two things can keep the gift listed: a running strategy before the purchase, or the purchase
    // itself afterwards. Either way at least one reward must be left, so with 0 left even a bought
    // gift goes.
    const bool bought = gift.IsGiftsAllPurchased();
    if (Gifts().GetContinuousLoginRewardAvailableNum() <= 0 ||
        !(bought || GiftList::ExistGift(StrategyId::kLoginGift)))
        return {};
    // The callback given to the menu looks the HUD up again when it runs, because the HUD may be
    // gone by then.
    const auto open = [] {
        OpenLoginGift(Gifts().gift(GiftList::kLogin), [] {
            if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->updateContinuousLoginCountdown();
        });
    };
    // A bought gift has no offer time left to show, hence strategy 0.
    return {{gift.GetGiftPurchase(), bought ? 0 : StrategyId::kLoginGift, open}};
}

// Asking for this offer can change state: during the cool-down the strategy found is finished, not
// just hidden.
Offer Conventional(GiftInfo&) {
    const int strategy = ConventionalOffer::KeepOldest();
    if (strategy == 0) return {};
    if (Strategies().CheckStrategyTagInCD(StrategyId::kConventionalCoolDown, false)) {
        GiftList::FinishGiftStrategyTag(strategy);
        return {};
    }
    PurchaseInfo* purchase = ConventionalOffer::PurchaseOf(strategy);
    // The entry is opened later than it is made, so it holds the purchase weakly instead of by a
    // bare pointer.
    return {{purchase, strategy, [purchase = Weak<PurchaseInfo>(purchase)] {
                 OpenBreakIceGift(GiftList::kConventional, purchase.get(), true);
             }}};
}

}  // namespace

std::span<const FixedGift> FixedGifts() {
    // The table is static, so the returned span stays valid after the call.
    static constexpr FixedGift kGifts[] = {{GiftList::kNewUser, false, Beginner},
                                           {GiftList::kBreakIce, true, BreakIce},
                                           {GiftList::kGold, true, Gold},
                                           {GiftList::kCustomize, true, Customize},
                                           {GiftList::kNewBreakIce, true, NewBreakIce},
                                           {GiftList::kLogin, false, Login},
                                           {GiftList::kConventional, true, Conventional}};
    return kGifts;
}
