/*
 * Opens one layout for several gifts, which differ in their strategies, kind and reports.
 * EnterGiftMenu turns the gift's id into an Offer and OfferView runs it; the overrides here choose
 * the notice and close the pop-up some time after a delivery.
 */
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftBreakIceMenuView.h"

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"

REGISTER_VIEW(GiftBreakIceMenuView)

bool GiftBreakIceMenuView::EnterGiftMenu(Callback on_close, int gift, bool by_player,
                                         PurchaseInfo* purchase) {
    using namespace StrategyId;
    GiftInfo* sold = Gifts().gift(gift);
    if (!sold) return false;
    // A purchase from the caller wins. Otherwise only kNewBreakIce has a getter of its own; the
    // conventional gift shares the other one.
    if (!purchase)
        purchase =
            gift == GiftList::kNewBreakIce ? sold->GetNewBreakIcePurchase() : sold->GetBreakIcePurchase();
    // These values suit kBreakIce, and the branches below overwrite what differs. Only kBreakIce
    // has its opening reported by OfferView.
    Offer offer{.purchases = {purchase},
                .bought = Offer::Again,
                .closes = false,
                .strategies = {kBreakIceGift},
                .ends_with_clock = true,
                .kind = EGiftType_BreakIce,
                .reports_opening = gift == GiftList::kBreakIce};
    if (gift == GiftList::kNewBreakIce) {
        offer.strategies = {kNewBreakIceGift};
        offer.end_report = Offer::None;
    } else if (gift == GiftList::kConventional) {
        offer.strategies = {kConventionalGift1, kConventionalGift2, kConventionalGift3,
                            kConventionalGift4, kConventionalGift5, kConventionalGift6};
        offer.kind = EGiftType_Conventional;
        offer.end_report = Offer::Always;
    }
    return OpenOffer("EnterGiftMenu", {nullptr, sold, on_close, by_player}, std::move(offer));
}

void GiftBreakIceMenuView::Dress() {
    constexpr EStringId kFirstPurchase = 30347;
    // The first-purchase notice needs both a gift other than the conventional one and a player who
    // has never bought.
    const bool is_first = gift()->id() != GiftList::kConventional && Purchases().IsNeverPurchase();
    SetTexts(panel(), {{"Text_notice", is_first ? kFirstPurchase : TextId::kForLimitedTime}});
}

void GiftBreakIceMenuView::Delivered(int slot) {
    constexpr float kStaysSecs = 2.5f;
    OfferView::Delivered(slot);
    // The offer is set not to close when bought, so it leaves here after 2.5 s. WhileOpen keeps
    // the timer from closing a later opening.
    DelayTimeFunc(kStaysSecs, WhileOpen([this] { Leave(Way::BoughtOut); }));
}

bool OpenBreakIceGift(int gift, PurchaseInfo* purchase, bool by_player, Callback closed) {
    GiftBreakIceMenuView* view = Views().GetGiftBreakIceMenuView();
    return view && view->EnterGiftMenu(std::move(closed), gift, by_player, purchase);
}
