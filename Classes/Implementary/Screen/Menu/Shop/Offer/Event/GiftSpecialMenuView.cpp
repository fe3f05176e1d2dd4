// One pack of an event. GiftSpecialEnergyMenuView only looks different.
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"

class GiftSpecialMenuView : public OfferView {
public:
    using OfferView::OfferView;

    // A gift with a longer list is cut to its first purchase. Without a gift or a purchase Listed
    // returns an empty list, which OpenOffer refuses while the offer sells.
    bool EnterActivityGiftMenu(const GiftCall& call) {
        return OpenOffer("EnterActivityGiftMenu", call, {.purchases = Listed(call, 1)});
    }
};

class GiftSpecialEnergyMenuView final : public GiftSpecialMenuView {
public:
    using GiftSpecialMenuView::GiftSpecialMenuView;
};

REGISTER_EVENT_OFFER(GiftSpecialMenuView, kSpecial)
REGISTER_EVENT_OFFER(GiftSpecialEnergyMenuView, kSpecialEnergy)
