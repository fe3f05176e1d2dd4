/*
 * Opens one offer board for three occasions: a beginner's gift, an activity's gift, and a pack
 * that continues a lost level. The Enter methods differ in the call and options they hand to
 * OpenOffer; Dress then picks the texts and Failed decides whether to stay. Both tell the
 * occasions apart by state: the kind marks beginners, and a missing gift marks the replay, whose
 * call carries none. The two functions at the end look up the view and return false if there is
 * none.
 */
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftMenuView.h"

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"

REGISTER_EVENT_OFFER(GiftMenuView, kSingleOnce)

bool GiftMenuView::EnterBeginnerGiftMenu(Callback on_close, bool by_player) {
    const GiftList& gifts = Gifts();
    return OpenOffer("EnterBeginnerGiftMenu", {nullptr, gifts.gift(GiftList::kNewUser), on_close, by_player},
                     {.purchases = {gifts.GetNewUserGiftPurchase()},
                      .bought = Offer::Again,
                      .strategies = {StrategyId::kNewUserGift},
                      .kind = EGiftType_Beginner});
}

bool GiftMenuView::EnterActivityGiftMenu(const GiftCall& call) {
    return OpenOffer("EnterActivityGiftMenu", call, {.purchases = Listed(call, 1), .bought = Offer::Again});
}

// `purchase` is an id that is looked up here. No gift is passed, and Dress and Failed rely on
// that.
bool GiftMenuView::EnterReplayGiftMenu(int purchase, Callback on_close) {
    return OpenOffer("EnterReplayGiftMenu", {.on_close = on_close},
                     {.purchases = {Purchases().GetPurchaseInfo(purchase)},
                      .over_others = true,
                      .reports_opening = false,
                      .end_report = Offer::None});
}

void GiftMenuView::Dress() {
    constexpr EStringId kForNewCooks = 30113, kStarterPack = 30111, kGetGoingAgain = 30142;
    const bool is_beginners = offer().kind == EGiftType_Beginner;
    SetTexts(panel(), {{"Text_notice", is_beginners ? kForNewCooks : TextId::kForLimitedTime}});
    if (is_beginners) SetTexts(panel(), {{"Image_title/Text_title", kStarterPack}});
    // With a gift the texts are complete. Without one, the lines below replace the notice just set
    // and hide the discount and old price.
    if (gift()) return;
    SetTexts(panel(), {{"Text_notice", kGetGoingAgain}});
    HideAll(card(0), {"Image_discount", "Text_price_old"});
    // A purchase without a shop item keeps the title it has.
    if (const ShopItemInfo* item = purchase(0).GetShopItemInfo())
        SetText(Find<Text>(panel(), "Image_title/Text_title"), item->GetItemName());
}

// On purpose: the offer for a lost level closes when its purchase fails.
void GiftMenuView::Failed() {
    // An offer with a gift stays open, so the player can try again.
    if (!gift()) Leave(Way::Quiet);
}

bool OpenBeginnerGift(bool by_player, Callback closed) {
    GiftMenuView* view = Views().GetGiftMenuView();
    return view && view->EnterBeginnerGiftMenu(std::move(closed), by_player);
}

bool OpenReplayGift(int purchase) {
    GiftMenuView* view = Views().GetGiftMenuView();
    return view && view->EnterReplayGiftMenu(purchase);
}
