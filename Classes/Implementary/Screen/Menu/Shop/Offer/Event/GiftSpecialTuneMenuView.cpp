// Five packs side by side, each under a title.
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"

class GiftSpecialTuneMenuView final : public OfferView {
public:
    using OfferView::OfferView;

    bool EnterActivityGiftMenu(const GiftCall& call) {
        return OpenOffer("EnterActivityGiftMenu", call,
                         {.purchases = Listed(call, 5), .end_report = Offer::Always});
    }

private:
    void Dress() override {
        constexpr EStringId kFirstTitle = 30577, kBestValue = 30582;
        for (int slot = 0; slot < slots(); ++slot) {
            SetText(card(slot), "Text_title", kFirstTitle + slot);
            if (Node* tag = card(slot)->Child("Image_tag")) SetText(tag, "Text_tag", kBestValue);
        }
    }
};

REGISTER_EVENT_OFFER(GiftSpecialTuneMenuView, kSpecialTune)
