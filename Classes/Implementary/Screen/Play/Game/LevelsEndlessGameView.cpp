/*
 * Shows the end of an endless level on the result panels it shares with PlainResultView. InitView
 * binds them once, then a win or a loss fills in its panel and sets the way out, which is LeaveFor
 * with WonQuit or LostQuit. Only a loss is recorded from here.
 */
#include "Implementary/Screen/Play/Game/LevelsEndlessGameView.h"

#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/Play/Game/DetainmentMenuView.h"
#include "Implementary/Screen/Play/Game/LevelFlow.h"
#include "Implementary/Screen/Play/Result/FailureBoard.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(LevelsEndlessGameView)

void LevelsEndlessGameView::InitView(Node* root) {
    BindResults(
        root,
        {.mask = "result_faild", .closable = false, .gives_up = false, .sound_in = FailureBoard::kSound}, 23,
        25);
}

void LevelsEndlessGameView::EnterEndlessSuccess() {
    ShowWin("EnterEndlessSuccess", [] { LevelFlow::LeaveFor(EScreenAppointStateType_WonQuit); });
}

// On purpose: unlike other losses, this one leaves the daily task of wins in a row alone.
void LevelsEndlessGameView::EnterEndlessFailed() {
    // If ShowLoss returns false, nothing is bound and no loss is recorded. Its second argument is
    // false for players with unlimited energy.
    if (!ShowLoss("EnterEndlessFailed", !Player().IsEnergyNoLimit())) return;
    // Shows the level's number among the endless levels, not its number in its restaurant.
    SetText(GetChild<Text>(panel(kLost), "Image_name/Text_name"), Level().level_info()->GetLevelFullName());
    auto* back = Find<Button>(panel(kLost), "Button_back");
    // The mask, the close button and the back button all get the same way out.
    for (Widget* way : std::initializer_list<Widget*>{mask(kLost), failure_.close(), back})
        OnLossPress(way, [] { LevelFlow::LeaveFor(EScreenAppointStateType_LostQuit); });
    PopIn({back});
    // Uses the default, so the result is reported too, unlike in MinigameResultView.
    LevelFlow::RecordFailure();
}

void LevelsEndlessGameView::EntergyLostBack() { DetainmentMenuView::EnergyLostBack(); }
