// Tells once a day that the mystic shop is open, and leads there.
#pragma once

#include "Implementary/Screen/PopupView.h"

class MysticShopMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    // If the player goes to the shop, `on_close` runs after it. Returns false if another pop-up shows;
    // `on_close` doesn't run then.
    bool EnterMySticShopMenu(Callback on_close, bool by_player);

    void InitView(Node* root) override { BindPopup(root, {.mask = "Panel_coupon"}); }
};
