// The end of a level of a mini-game chapter. The level has paid its reward; the map goes on with the game.
#pragma once

#include "Implementary/Screen/Play/Game/PlainResultView.h"

class MinigameResultView final : public PlainResultView {
public:
    using PlainResultView::PlainResultView;

    void EnterResultSuccess();
    void EnterResultFaild();

    void InitView(Node* root) override;
    bool OnBackKeyPressed() override;
};
