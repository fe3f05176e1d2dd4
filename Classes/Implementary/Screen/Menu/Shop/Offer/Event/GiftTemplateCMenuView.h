// Two packs, and clothes for a guest with both. They are the player's with the second payment; the claim
// puts them on.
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
