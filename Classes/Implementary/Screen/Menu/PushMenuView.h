// Asks the player to allow notifications.
#pragma once

#include "Implementary/Screen/PopupView.h"

// A pop-up with a single panel, bound in InitView; ExitPushMenu hides it without recording or
// reporting an answer.
class PushMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    bool EnterPushMenu(Callback close);
    void ExitPushMenu(Callback done = {}) { HidePopup(std::move(done)); }

    void InitView(Node* root) override { BindPopup(root, {.mask = "Panel_push"}); }
    void RefreshTexts() override;
};
