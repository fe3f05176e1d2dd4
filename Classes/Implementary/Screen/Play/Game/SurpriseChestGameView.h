// Asks before the player quits a level that has already yielded a surprise chest.
#pragma once

#include "Implementary/Screen/PopupView.h"

class SurpriseChestGameView final : public PopupView {
public:
    using PopupView::PopupView;

    // `costs_energy` only changes the quit button's look. Returns false if the question shows already.
    bool EnterQuit(Callback on_continue, Callback on_quit, bool costs_energy);
    void ExitQuit(Callback gone = {}) { HidePopup(std::move(gone)); }

    void InitView(Node* root) override;

private:
    void RefreshQuit();

    Button *continue_ = nullptr, *quit_ = nullptr, *back_ = nullptr;  // owned by the layout
};
