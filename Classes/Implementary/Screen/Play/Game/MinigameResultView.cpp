/*
 * Shows the end of a mini-game level. A win leads on to the map with the level's id, while a loss
 * offers a choice between leaving and playing again.
 */
#include "Implementary/Screen/Play/Game/MinigameResultView.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Play/Game/LevelFlow.h"
#include "Implementary/Screen/Play/Result/FailureBoard.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/Button.h"

REGISTER_VIEW(MinigameResultView)

void MinigameResultView::InitView(Node* root) {
    constexpr int kCheeringCook = 31061, kSadCook = 31062;
    BindResults(root,
                {.mask = "result_failed",
                 .counts = false,
                 .closable = false,
                 .gives_up = false,
                 .sound_in = FailureBoard::kSound},
                kCheeringCook, kSadCook);
}

void MinigameResultView::EnterResultSuccess() {
    ShowWin("EnterResultSuccess",
            [] { LevelFlow::LeaveFor(EScreenAppointStateType_MiniGameWon, Runtime().enter_level_id_); });
}

void MinigameResultView::EnterResultFaild() {
    // Without a shown loss nothing is bound or recorded.
    if (!ShowLoss("EnterResultFaild", false)) return;
    auto* replay = Find<Button>(panel(kLost), "Button_replay");
    OnLossPress(failure_.close(), [] { LevelFlow::LeaveFor(EScreenAppointStateType_MiniGameLost); });
    OnLossPress(replay, LevelFlow::Replay);
    PopIn({replay});
    // The loss is counted and sent to analytics, but HandleLevelResultFeature is left out.
    LevelFlow::RecordFailure(false);
}

bool MinigameResultView::OnBackKeyPressed() {
    // The back key presses the button of the panel that shows, so it takes the same way as a tap:
    // on after a win, out after a loss.
    if (IsPopupShown(kWon)) Find<Button>(panel(kWon), "Button_continue")->Press();
    if (IsPopupShown(kLost)) failure_.close()->Press();
    return IsShowResult();
}
