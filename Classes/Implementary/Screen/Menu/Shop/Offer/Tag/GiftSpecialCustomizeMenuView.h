// Sells a pack of gems and boosters for a limited time.
#pragma once

#include "Implementary/Screen/Menu/Shop/Offer/OfferView.h"

class GiftSpecialCustomizeMenuView final : public OfferView {
public:
    using OfferView::OfferView;

    bool EnterGiftMenu(Callback on_close, bool by_player);
};
