// A restaurant's background with its decorations and its music. In a level it stands still behind the
// kitchen; on the decoration screen the player scrolls through it. No view id leads here yet.
#pragma once

#include "Implementary/Screen/ViewLogic.h"

class ImageView;
class ScrollView;

class BackgroundView final : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    void RefreshBg(bool with_music);
    void PlayBgm();

    void InitView(Node* root) override;
    void RefreshData() override;

private:
    void ShowBehindKitchen();
    void ShowForDecorating();

    Node *place_ = nullptr, *decorations_ = nullptr;
    ScrollView* scroll_ = nullptr;
    ImageView* background_ = nullptr;
};
