// Tells once a day that the mystic shop is open, and leads there.
#pragma once

#include "Implementary/Screen/PopupView.h"

class MysticShopMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    // `on_close` runs after the shop for a player who goes there. False: another pop-up shows, and `on_close`
    // doesn't run.
    bool EnterMySticShopMenu(Callback on_close, bool by_player);

    void InitView(Node* root) override { BindPopup(root, {.mask = "Panel_coupon"}); }
};
