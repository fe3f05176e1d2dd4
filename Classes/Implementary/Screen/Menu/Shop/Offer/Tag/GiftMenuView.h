// One pack on a plain board: for beginners, for an event, or to continue a lost level.
#pragma once

#include "Implementary/Screen/Menu/Shop/Offer/OfferView.h"

class GiftMenuView final : public OfferView {
public:
    using OfferView::OfferView;

    bool EnterBeginnerGiftMenu(Callback on_close, bool by_player);
    bool EnterActivityGiftMenu(const GiftCall& call);
    bool EnterReplayGiftMenu(int purchase, Callback on_close = {});

private:
    void Dress() override;
    void Failed() override;
};
