/*
 * Opens the customize gift through OpenOffer, with its purchase, its strategy and an end tied to
 * the clock. It overrides neither Dress nor Failed, so texts and failed purchases are left to
 * OfferView. OpenCustomizeGift looks up the view and returns false if there is none or the offer
 * doesn't open.
 */
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftSpecialCustomizeMenuView.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"

REGISTER_VIEW(GiftSpecialCustomizeMenuView)

bool GiftSpecialCustomizeMenuView::EnterGiftMenu(Callback on_close, bool by_player) {
    const GiftList& gifts = Gifts();
    return OpenOffer("EnterGiftMenu", {nullptr, gifts.gift(GiftList::kCustomize), on_close, by_player},
                     {.purchases = {gifts.GetSpecialCustomizeGiftPurchase()},
                      .bought = Offer::Again,
                      .strategies = {StrategyId::kCustomizeGift},
                      .ends_with_clock = true,
                      .kind = EGiftType_Customize});
}

bool OpenCustomizeGift(bool by_player, Callback closed) {
    GiftSpecialCustomizeMenuView* view = Views().GetGiftSpecialCustomizeMenuView();
    return view && view->EnterGiftMenu(std::move(closed), by_player);
}
