// One page of help. Each page is a view of its own, with its own layout.
#pragma once

#include "Implementary/Screen/PopupView.h"

class ImageView;

class SettingHelpMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    bool EnterHelpMenu(int page, Callback close = {});  // ignores `page`: each view is one page
    void ExitHelpMenu(Callback done = {}) { HidePopup(std::move(done)); }

    void InitView(Node* root) override;
    void RefreshTexts() override;

private:
    ImageView* close_ = nullptr;
};
