// Two packs, of which the second is sold after the first.
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"

class GiftDoubleMenuView final : public OfferView {
public:
    using OfferView::OfferView;

    bool EnterActivityGiftMenu(const GiftCall& call) {
        return OpenOffer("EnterActivityGiftMenu", call, {.purchases = Listed(call, 2), .in_order = true});
    }
};

REGISTER_EVENT_OFFER(GiftDoubleMenuView, kDouble)
