// The title screen. Until its start-up steps are built it opens every box of the game, and leads through the
// loading screen back to itself.
#pragma once

#include "Implementary/Screen/ViewLogic.h"

class ImageView;

class HomepageView final : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    void InitView(Node* root) override;
    void RefreshDataOnScreenSizeChanged(Vec2 old_size) override;
    void Open() override;

private:
    ImageView* bg_ = nullptr;
};
