// The end of an ordinary level. A win is a staged show that only tells what the level has paid already, and
// offers to double it; a loss recommends what may help.
#pragma once

#include "Implementary/Screen/Play/Game/ButtonLock.h"
#include "Implementary/Screen/Play/Result/FailureBoard.h"
#include "Implementary/Screen/Play/Result/ResultSums.h"
#include "Implementary/Screen/Play/Result/WinShow.h"
#include "Implementary/Screen/PopupView.h"

class GameResult final : public PopupView {
public:
    using PopupView::PopupView;

    bool IsShowResult() const { return IsPopupShown(kWon) || IsPopupShown(kLost); }

    // --- A win (GameResultSuccess.cpp, GameResultDoubling.cpp)
    void EnterResultSuccess();
    void RefreshResultData();  // call it when the win is booked
    void RefreshSuccessBtn(bool enabled);
    void Continue();
    void SuccessBack();
    static bool IsShowShareReward();

    // --- A loss (GameResultFailure.cpp). Replay, FailedBack and Promote end the level.
    void EnterResultFaild();
    static bool CanPromote();  // false: everything is upgraded
    static void Replay();
    static void FailedBack();
    static void Promote();  // leads to where the recommended thing is upgraded

    void InitView(Node* root) override;
    void Open() override;
    void LockBtnsUI() override { buttons_.Lock(); }
    void UnlockBtnsUI() override { buttons_.Unlock(); }
    bool OnBackKeyPressed() override;

private:
    enum : Id { kWon, kLost };
    static constexpr int kDoublingVideo = 3;  // the video's ad position

    void AchieventAction();
    void ShowButtons();
    void AskToContinue();
    void LeaveAfterShares();
    void ReportDeclinedDoubling() const;
    void DoubleReward();
    void ShareReward();
    void OfferDoubling(Button* offer);
    void EndDoubling();
    Callback WhileOnBoard(Callback run);
    void ShowAdvice();
    void OpenReplayMenu(Callback shown = {});

    ButtonLock buttons_;
    WinShow show_;
    ResultSums sums_;
    FailureBoard failure_;
    Button *continue_ = nullptr, *double_ = nullptr, *share_ = nullptr;
    Button *replay_ = nullptr, *level_up_ = nullptr, *prop_ = nullptr, *back_ = nullptr;
    Widget* streak_ = nullptr;
    Node* banner_ = nullptr;
    float continue_x_ = 0;  // x of `continue_` beside an offer
    bool shows_streak_ = false, streak_unshared_ = true;
    bool takes_taps_ = true;  // a tap anywhere continues
    bool is_leaving_ = false;
};
