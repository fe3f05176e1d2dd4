// Sells a heap of coins, for as long as the offer's strategy lasts.
#pragma once

#include "Implementary/Screen/Menu/Shop/Offer/OfferView.h"

class GiftGoldMenuView final : public OfferView {
public:
    using OfferView::OfferView;

    bool EnterGiftMenu(GiftInfo* gift, Callback on_close, bool by_player);
};
