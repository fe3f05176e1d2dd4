// The title screen. It starts the player's game. Until there is a map to go on to it opens every box of the
// game, and leads through the loading screen back to itself.
#pragma once

#include "Implementary/Screen/ViewLogic.h"

class ImageView;

class HomepageView final : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    void InitView(Node* root) override;
    void RefreshDataOnScreenSizeChanged(Vec2 old_size) override;

private:
    void GameSteps();
    void Step(const char* name, Callback run);

    ImageView* bg_ = nullptr;
    int steps_ = 0;  // that were scheduled
};
