// The two offers for a first purchase, and the conventional offer that keeps coming after it.
#pragma once

#include "Implementary/Screen/Menu/Shop/Offer/OfferView.h"

class GiftBreakIceMenuView final : public OfferView {
public:
    using OfferView::OfferView;

    // If `purchase` is null, sells the purchase of the gift's variant.
    bool EnterGiftMenu(Callback on_close, int gift, bool by_player, PurchaseInfo* purchase = nullptr);

private:
    void Dress() override;
    void Delivered(int slot) override;
};
