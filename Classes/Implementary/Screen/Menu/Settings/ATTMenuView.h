// Tells a player who has refused tracking what it is for, and leads to the system's settings.
#pragma once

#include "Core/Callback.h"
#include "Implementary/Screen/PopupView.h"

class Skeleton;

class ATTMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    // Kinds 1 and 2. `done` runs once it has closed, or at once when it can't show.
    void EnterAttMenu(int kind, Callback done);

    void InitView(Node* root) override;

private:
    void ExitAttMenu(int kind, bool goes);

    Skeleton* cooks_[2] = {};
    bool goes_to_settings_ = false;
};
