// Offers the two packs of the player's tier.
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"

class GiftTemplateBMenuView final : public OfferView {
public:
    using OfferView::OfferView;

    bool EnterActivityGiftMenu(const GiftCall& call) {
        // A missing purchase stays in the list as null instead of being skipped as in OfTier.
        // OpenOffer then refuses, so the packs show together or not at all.
        return OpenOffer("EnterGiftMenu", call,
                         {.purchases = {call.gift->GetStrategyGiftPurchase(0, 2),
                                        call.gift->GetStrategyGiftPurchase(1, 2)},
                          .bought = Offer::Stamp,
                          .end_report = Offer::Always});
    }
};

REGISTER_EVENT_OFFER(GiftTemplateBMenuView, kTemplateB)
