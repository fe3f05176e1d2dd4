// Sells the end of the ads between levels: by itself, or with a pack.
#pragma once

#include "Implementary/Screen/Menu/Shop/Offer/OfferView.h"

class GiftInterstitalAdMenuView final : public OfferView {
public:
    using OfferView::OfferView;

    bool EnterGiftMenu(GiftInfo* gift, Callback on_close, bool by_player);

private:
    void Dress() override;
    void Delivered(int slot) override;
    bool IsBought(int slot) const override;
};
