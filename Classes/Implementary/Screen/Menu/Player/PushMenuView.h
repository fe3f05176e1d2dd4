// Asks the player to allow notifications.
#pragma once

#include "Implementary/Screen/PopupView.h"

class ImageView;

class PushMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    // Returns false, with no handlers set, if the pop-up doesn't open.
    bool EnterPushMenu(Callback close);
    // Closes without an answer: nothing is stored in UserInfo or reported.
    void ExitPushMenu(Callback done = {}) { HidePopup(std::move(done)); }

    void InitView(Node* root) override;

private:
    Button *yes_ = nullptr, *no_ = nullptr;
    ImageView* close_ = nullptr;
};
