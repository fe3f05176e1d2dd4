/*
 * Opens the private gift with its own purchase and asks before it closes; Dress then puts a title
 * on the board. OpenPrivateGift is the way in from other screens: it looks up the view, passes its
 * callback on and returns false if there is no view or the offer doesn't open.
 */
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftPrivateMenuView.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"

REGISTER_VIEW(GiftPrivateMenuView)

bool GiftPrivateMenuView::EnterGiftMenu(Callback on_close, bool by_player) {
    const GiftList& gifts = Gifts();
    return OpenOffer("EnterGiftMenu", {nullptr, gifts.GetPrivateGift(), on_close, by_player},
                     {.purchases = {gifts.GetPrivateGiftPurchase()},
                      .bought = Offer::Again,
                      .asks = true,
                      .kind = EGiftType_Private});
}

void GiftPrivateMenuView::Dress() {
    constexpr EStringId kJustForYou = 30436;
    SetTexts(panel(), {{"Image_title/Text_title", kJustForYou}});
}

bool OpenPrivateGift(Callback closed) {
    GiftPrivateMenuView* view = Views().GetGiftPrivateMenuView();
    // Passes false for `by_player`: through this function the view never counts as opened by the
    // player.
    return view && view->EnterGiftMenu(std::move(closed), false);
}
