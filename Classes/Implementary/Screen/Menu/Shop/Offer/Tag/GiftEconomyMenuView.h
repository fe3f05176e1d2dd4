// Gems and coins for a player who has run short: one of five packs, chosen by the strategy that noticed it.
#pragma once

#include "Implementary/Screen/Menu/Shop/Offer/OfferView.h"

class GiftEconomyMenuView final : public OfferView {
public:
    using OfferView::OfferView;

    bool EnterGiftMenu(Callback on_close, bool by_player);
};
