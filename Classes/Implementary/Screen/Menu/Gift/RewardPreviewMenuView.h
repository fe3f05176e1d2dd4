// A bubble that says what a reward holds. It stays until a touch, the back key or another menu closes it.
#pragma once

#include "Implementary/Screen/PopupView.h"

class RewardPreviewMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    // The bubble stands at the point `world`. False: a bubble shows already, or there is no reward.
    bool EnterPreview(const RewardInfo* reward, Vec2 world, ERewardTipsPosType place = 2);
    void ExitPreview() { HidePopup(); }

    void InitView(Node* root) override;
    bool OnBackKeyPressed() override;

private:
    RewardTipsParts tips_;
};
