/*
 * Opens a one-card offer for coins that is tied to the gold strategy's clock; OfferView handles
 * the purchase and the closing.
 */
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftGoldMenuView.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"

REGISTER_VIEW(GiftGoldMenuView)

bool GiftGoldMenuView::EnterGiftMenu(GiftInfo* gift, Callback on_close, bool by_player) {
    // The gift is tested first because its variant picks the purchase. `closes` keeps its default,
    // so buying the card closes the offer, and Always has that end reported too.
    return gift && OpenOffer("EnterGiftMenu", {nullptr, gift, on_close, by_player},
                             {.purchases = {gift->GetGiftPurchaseForIndex(gift->variant())},
                              .bought = Offer::Again,
                              .strategies = {StrategyId::kGoldGift},
                              .ends_with_clock = true,
                              .kind = EGiftType_Gold,
                              .end_report = Offer::Always});
}

bool OpenGoldGift(GiftInfo* gift, bool by_player, Callback closed) {
    GiftGoldMenuView* view = Views().GetGiftGoldMenuView();
    return view && view->EnterGiftMenu(gift, std::move(closed), by_player);
}
