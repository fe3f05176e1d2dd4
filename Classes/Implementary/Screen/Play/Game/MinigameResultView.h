// The result of a mini-game chapter's level. Its reward is paid already; the map goes on with the mini-game.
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
