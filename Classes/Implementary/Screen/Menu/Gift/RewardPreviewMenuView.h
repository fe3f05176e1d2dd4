// A bubble that says what a reward holds. Any touch or the back key closes it, and nothing else.
#pragma once

#include "Implementary/Screen/PopupView.h"

class RewardPreviewMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    // The bubble stands on `world`. False: one shows already, or there is no reward.
    bool EnterPreview(const RewardInfo* reward, Vec2 world, ERewardTipsPosType place = 2);
    void ExitPreview() { HidePopup(); }

    void InitView(Node* root) override;
    bool OnBackKeyPressed() override;

private:
    RewardTipsParts tips_;
};
