// Sells a bargain that has no icon on the home screen, so the view asks before it closes.
#pragma once

#include "Implementary/Screen/Menu/Shop/Offer/OfferView.h"

class GiftPrivateMenuView final : public OfferView {
public:
    using OfferView::OfferView;

    bool EnterGiftMenu(Callback on_close, bool by_player);

private:
    void Dress() override;
};
