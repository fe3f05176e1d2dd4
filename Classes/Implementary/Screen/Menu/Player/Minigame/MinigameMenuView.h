// Where the player starts the next level of the mini-game on offer, or reads what keeps it locked.
#pragma once

#include "Implementary/Screen/PopupView.h"

class MinigameInfo;

class MinigameMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    bool EnterInfo(Callback on_close = {});  // false: another pop-up shows
    void ExitInfo(Callback gone = {}) { HidePopup(std::move(gone)); }
    void RefreshInfo();

    void InitView(Node* root) override;

private:
    static MinigameInfo* Game();  // the first mini-game that can be played; the menu shows no other
    void ShowLevel(const MinigameInfo& game);
    static void MinigameStart();

    Node* detail_ = nullptr;  // owned by the layout
};
