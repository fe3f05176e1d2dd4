// The two offers of a first purchase, and the one that keeps coming after it.
#pragma once

#include "Implementary/Screen/Menu/Shop/Offer/OfferView.h"

class GiftBreakIceMenuView final : public OfferView {
public:
    using OfferView::OfferView;

    // Without a purchase it sells that of the gift's variant.
    bool EnterGiftMenu(Callback on_close, int gift, bool by_player, PurchaseInfo* purchase = nullptr);

private:
    void Dress() override;
    void Delivered(int slot) override;
};
