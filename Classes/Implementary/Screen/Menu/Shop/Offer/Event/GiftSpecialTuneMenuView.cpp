// Five packs side by side, each under a title.
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"

class GiftSpecialTuneMenuView final : public OfferView {
public:
    using OfferView::OfferView;

    bool EnterActivityGiftMenu(const GiftCall& call) {
        return OpenOffer("EnterActivityGiftMenu", call,
                         {.purchases = Listed(call, 5), .end_report = Offer::Always});
    }
};

REGISTER_EVENT_OFFER(GiftSpecialTuneMenuView, kSpecialTune)
