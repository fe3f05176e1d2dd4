#include "Implementary/Screen/Menu/Hud/FixedGifts.h"

#include "Core/Names/StrategyIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyTag.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/GameObject/MenuPopManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Menu/Home/HomeDoors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Shared/Tools/UtilsTime.h"

namespace {

using Offer = std::optional<FixedGift::Entry>;

GiftList& Gifts() { return *PlayerLists::GetGiftList(); }
MenuPopManager& Pops() { return *RuntimeManagers::SharedMenuPopManager(); }

bool IsBought(const GiftInfo& gift, const PurchaseInfo* purchase) {
    return purchase && gift.HasPurchasedGift(purchase->static_purchase()->id());
}
bool IsEitherBought(const GiftInfo& gift) {
    return IsBought(gift, gift.GetGiftPurchase()) || IsBought(gift, gift.GetGiftPurchase2());
}

Offer Beginner(GiftInfo&) {
    if (!GiftList::ExistNewUserGift()) return {};
    return {{Gifts().GetNewUserGiftPurchase(), StrategyId::kNewUserGift, HomeDoors::BeginnerGift}};
}

Offer BreakIce(GiftInfo& gift) {
    if (IsEitherBought(gift) || !Pops().CanShowGiftBreakIceMenu() || !GiftList::ExistBreakIceGift())
        return {};
    return {{Gifts().GetBreakIceGiftPurchase(), StrategyId::kBreakIceGift,
             [] { HomeDoors::BreakIceGift(GiftList::kBreakIce, nullptr); }}};
}

Offer Gold(GiftInfo& gift) {
    MapList& cities = *PlayerLists::GetMapList();
    if (IsBought(gift, gift.GetGiftPurchase()) || !GiftList::GetGoldGiftStrategyTag() ||
        !cities.GetLastMap() || cities.GetCurMap() != cities.GetLastMap() || !Pops().CanShowGiftGold())
        return {};
    return {{gift.GetGiftPurchase(), StrategyId::kGoldGift,
             [] { HomeDoors::GoldGift(Gifts().gift(GiftList::kGold)); }}};
}

Offer Customize(GiftInfo& gift) {
    if (IsEitherBought(gift) || !GiftList::ExistSpecialCustomizeGift()) return {};
    return {{Gifts().GetSpecialCustomizeGiftPurchase(), StrategyId::kCustomizeGift, HomeDoors::CustomizeGift,
             gift.GetGiftIconRes()}};
}

Offer NewBreakIce(GiftInfo& gift) {
    if (!Pops().CanShowGiftBreakIceMenu() || !GiftList::ExistGift(StrategyId::kNewBreakIceGift)) return {};
    return {{gift.GetNewBreakIcePurchase(), StrategyId::kNewBreakIceGift,
             [] { HomeDoors::BreakIceGift(GiftList::kNewBreakIce, nullptr); }}};
}

// Once bought it stays until its last daily reward.
Offer Login(GiftInfo& gift) {
    const bool bought = gift.IsGiftsAllPurchased();
    if (Gifts().GetContinuousLoginRewardAvailableNum() <= 0 ||
        !(bought || GiftList::ExistGift(StrategyId::kLoginGift)))
        return {};
    const auto open = [] {
        HomeDoors::LoginGift(Gifts().gift(GiftList::kLogin), [] {
            if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->updateContinuousLoginCountdown();
        });
    };
    return {{gift.GetGiftPurchase(), bought ? 0 : StrategyId::kLoginGift, open}};
}

// Of several that are active the oldest stays, and the others end. 0: none is.
int KeepOneConventional() {
    int kept = 0;
    for (int other = StrategyId::kConventionalGift1; other <= StrategyId::kConventionalGift6; ++other) {
        if (!GiftList::ExistGift(other)) continue;
        if (kept == 0) {
            kept = other;
            continue;
        }
        const StrategyTag *a = GiftList::GetGiftStrategyTag(kept), *b = GiftList::GetGiftStrategyTag(other);
        if (!a || !b || a->active_start().empty() || b->active_start().empty()) continue;
        const bool is_younger = Utils::compareTwoSystemTime(b->active_start(), a->active_start());
        GiftList::FinishGiftStrategyTag(is_younger ? other : std::exchange(kept, other));
    }
    return kept;
}

Offer Conventional(GiftInfo& gift) {
    const int strategy = KeepOneConventional();
    if (strategy == 0) return {};
    if (Strategies().CheckStrategyTagInCD(StrategyId::kConventionalCoolDown, false)) {
        GiftList::FinishGiftStrategyTag(strategy);
        return {};
    }
    const int tier = GiftList::ExistGift(StrategyId::kConventionalPriceLow)      ? 0
                     : GiftList::ExistGift(StrategyId::kConventionalPriceMiddle) ? 1
                     : GiftList::ExistGift(StrategyId::kConventionalPriceHigh)   ? 2
                                                                                 : 0;
    PurchaseInfo* purchase =
        gift.GetStrategyGiftPurchase(tier + 3 * (strategy - StrategyId::kConventionalGift1), 2);
    return {{purchase, strategy, [purchase = Weak<PurchaseInfo>(purchase)] {
                 HomeDoors::BreakIceGift(GiftList::kConventional, purchase.get());
             }}};
}

}  // namespace

std::span<const FixedGift> FixedGifts() {
    static constexpr FixedGift kGifts[] = {{GiftList::kNewUser, false, Beginner},
                                           {GiftList::kBreakIce, true, BreakIce},
                                           {GiftList::kGold, true, Gold},
                                           {GiftList::kCustomize, true, Customize},
                                           {GiftList::kNewBreakIce, true, NewBreakIce},
                                           {GiftList::kLogin, false, Login},
                                           {GiftList::kConventional, true, Conventional}};
    return kGifts;
}
