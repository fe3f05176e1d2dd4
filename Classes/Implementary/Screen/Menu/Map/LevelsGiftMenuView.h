// Presents the gift that some more keys will bring, and sends the player to the next key.
#pragma once

#include "Implementary/Screen/PopupView.h"

class LevelsGiftMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    // `on_close` runs after a tap beside the menu; `on_go` after its button, or after the tutorial that the
    // button may start.
    bool EnterGiftMenu(Callback on_close = {}, Callback on_go = {});
    void ExitGiftMenu(Callback then = {}) { HidePopup(std::move(then)); }
    void RefreshGiftMenu();

    void InitView(Node* root) override;

private:
    static void Go(const Callback& on_go);

    Callback way_on_;  // runs when the menu has closed
    Skeleton* host_ = nullptr;
};
