// Presents the gift that some more keys will bring, and sends the player to the next key.
#pragma once

#include "Implementary/Screen/PopupView.h"

class LevelsGiftMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    // `on_close` follows a tap beside it, `on_go` its button, unless a tutorial takes over from there.
    bool EnterGiftMenu(Callback on_close = {}, Callback on_go = {});
    void ExitGiftMenu(Callback then = {}) { HidePopup(std::move(then)); }
    void RefreshGiftMenu();

    void InitView(Node* root) override;

private:
    static void Go(const Callback& on_go);

    Callback way_on_;  // runs when it has gone
    Skeleton* host_ = nullptr;
};
