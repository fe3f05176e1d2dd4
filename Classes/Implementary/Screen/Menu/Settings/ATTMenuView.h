// Tells a player who has refused tracking what it is for, and leads to the system's settings.
#pragma once

#include "Core/Callback.h"
#include "Implementary/Screen/PopupView.h"

class Skeleton;

class ATTMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    // `kind`: 1 after a video, 2 when there was none. `done` runs when the prompt has closed, or at once if
    // it can't open.
    void EnterAttMenu(int kind, Callback done);

    void InitView(Node* root) override;

private:
    void ExitAttMenu(int kind, bool goes);

    Skeleton* cooks_[2] = {};
    bool goes_to_settings_ = false;
};
