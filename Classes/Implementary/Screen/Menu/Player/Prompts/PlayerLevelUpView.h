// Celebrates a new level of the player and pays its gems. Only collecting the gems closes the pop-up.
#pragma once

#include "Implementary/Screen/PopupView.h"

class PlayerLevelUpView final : public PopupView {
public:
    using PopupView::PopupView;

    bool CheckPlayerLevelUp(Callback close);  // opens if a new level's reward waits
    bool EnterLevelUp(Callback close);
    void ExitLevelUp() { HidePopup(); }

    void InitView(Node* root) override;

private:
    void RefreshLevelUp();
    void ShowButtons();
    void Collect();

    Button *get_ = nullptr, *share_ = nullptr;
    ImageView* gem_ = nullptr;
    Armature* appear_ = nullptr;
    Skeleton* host_ = nullptr;
    float get_beside_share_ = 0;  // x of `get_` with `share_` beside it
};
