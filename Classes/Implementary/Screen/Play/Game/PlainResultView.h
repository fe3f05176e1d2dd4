// A result without sums or advice: a cheering cook after a win, the failure board after a loss.
#pragma once

#include "Implementary/Screen/Play/Game/ButtonLock.h"
#include "Implementary/Screen/Play/Result/FailureBoard.h"
#include "Implementary/Screen/Play/Result/WinShow.h"
#include "Implementary/Screen/PopupView.h"

class PlainResultView : public PopupView {
public:
    using PopupView::PopupView;

    bool IsShowResult() const { return IsPopupShown(kWon) || IsPopupShown(kLost); }
    void LockBtnsUI() override { buttons_.Lock(); }
    void UnlockBtnsUI() override { buttons_.Unlock(); }

protected:
    enum : Id { kWon, kLost };

    void BindResults(Node* root, const Popup& lost, int cheering_cook, int sad_cook);
    void ShowWin(const std::string& operation, Callback leave);
    void OnWinPress(Widget* widget, Callback then);                  // closes the win, then runs `then`
    bool ShowLoss(const std::string& operation, bool costs_energy);  // false: the loss shows already
    void OnLossPress(Widget* widget, Callback then);                 // runs `then` when the board has gone

    FailureBoard failure_;

private:
    WinShow show_;
    ButtonLock buttons_;
};
