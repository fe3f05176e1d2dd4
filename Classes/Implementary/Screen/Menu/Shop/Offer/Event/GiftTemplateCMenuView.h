// Sells two packs, and gives clothes for a guest to players who buy both. The second payment brings the
// clothes; Claim puts them on.
#pragma once

#include "Implementary/Screen/Menu/Shop/Offer/OfferView.h"

class GiftTemplateCMenuView final : public OfferView {
public:
    using OfferView::OfferView;

    bool EnterActivityGiftMenu(const GiftCall& call);

private:
    void Dress() override;
    void Delivered(int slot) override;
    void OnCloseButton() override;
    void ShowGuest();
    void Claim();
};
