/*
 * Opens a single-card offer whose pack is looked up at each opening, and leaves the rest to
 * OfferView.
 */
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftEconomyMenuView.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"

REGISTER_VIEW(GiftEconomyMenuView)

bool GiftEconomyMenuView::EnterGiftMenu(Callback on_close, bool by_player) {
    GiftList& gifts = Gifts();
    return OpenOffer("EnterGiftMenu", {nullptr, gifts.gift(GiftList::kEconomy), on_close, by_player},
                     {.purchases = {gifts.GetEconomyGiftPurchase(gifts.ExistEconomyGift(false))},
                      .bought = Offer::Again,
                      .asks = true,
                      .coins = Goods::AtRate,
                      .kind = EGiftType_Economy});
}

// Openings through this door are reported as not made by the player.
bool OpenEconomyGift(Callback closed) {
    GiftEconomyMenuView* view = Views().GetGiftEconomyMenuView();
    return view && view->EnterGiftMenu(std::move(closed), false);
}
