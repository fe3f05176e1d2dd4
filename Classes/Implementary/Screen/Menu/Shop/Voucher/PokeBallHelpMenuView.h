// Shows what each voucher machine can give. Chances and amounts only show in the stores that demand it.
#pragma once

#include "Implementary/Screen/PopupView.h"

class ScrollView;

class PokeBallHelpMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    bool EnterHelp(Callback on_close = {}, int machine = 0);  // false if the help shows already

    void InitView(Node* root) override;

private:
    ImageView* Tab(int machine) const;
    void SelectMachine(int machine);
    void UpdateRewardPreview();

    int machine_ = -1;
    // Owned by the layout.
    ScrollView* cards_ = nullptr;
    Widget* template_ = nullptr;
};
