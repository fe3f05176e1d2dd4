// The end of an endless level. Won or lost, a tap anywhere leads back to the endless levels' menu.
#pragma once

#include "Implementary/Screen/Play/Game/PlainResultView.h"

class LevelsEndlessGameView final : public PlainResultView {
public:
    using PlainResultView::PlainResultView;

    void EnterEndlessSuccess();
    void EnterEndlessFailed();
    static void EntergyLostBack();  // leaves a party's level at the cost of its energy

    void InitView(Node* root) override;
    bool OnBackKeyPressed() override { return false; }  // on purpose: the key does nothing here
};
