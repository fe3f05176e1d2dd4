// Opens menus that the game shows only in rare moments: the policies' consent forms and the ways to share.
#pragma once

#include "Implementary/Screen/ViewLogic.h"

class ScrollView;

class DevelopMenuMenusViewer final : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    void EnterMenusViewer(Callback on_close = {});
    void ExitMenusViewer(Callback gone = {});

    void InitView(Node* root) override;
    void LockBtnsUI() override { EnableBtns(false); }
    void UnlockBtnsUI() override { EnableBtns(true); }
    bool CanRelease() override { return true; }

private:
    void EnableBtns(bool enabled);

    Widget *panel_ = nullptr, *cell_ = nullptr, *close_ = nullptr;
    ScrollView* cells_ = nullptr;
};
