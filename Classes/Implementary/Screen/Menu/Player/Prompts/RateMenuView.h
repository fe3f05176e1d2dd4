// Asks the player to rate the game in the store.
#pragma once

#include "Implementary/Screen/PopupView.h"

class RateMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    bool EnterRateMenu(Callback close);
    void ExitRateMenu(Callback done = {}) { HidePopup(std::move(done)); }

    // FeedbackTipsMenuView also uses PutOff and OpenHelpDesk.
    static void PutOff();
    static void OpenHelpDesk();

    void InitView(Node* root) override;

private:
    void Answer(int choice);

    Button *rate_ = nullptr, *help_ = nullptr;
    ImageView* close_ = nullptr;
    Skeleton* host_ = nullptr;
};
