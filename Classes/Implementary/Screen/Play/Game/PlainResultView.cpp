/*
 * Puts a level's win or loss on the screen and holds back what comes next until the popup closes.
 * BindResults prepares both popups and must come first; ShowWin or ShowLoss then opens one and
 * unlocks its buttons, and a press hides that popup with the caller's callback to follow. Both
 * endings share one button lock.
 */
#include "Implementary/Screen/Play/Game/PlainResultView.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/Button.h"

void PlainResultView::BindResults(Node* root, const Popup& lost, int cheering_cook, int sad_cook) {
    // Neither call names an id, so their order has to match kWon and kLost.
    BindPopup(root, {.mask = "result_success", .counts = lost.counts, .closable = false});
    BindPopup(root, lost);
    show_.Bind(mask(kWon), cheering_cook);
    failure_.Bind(panel(kLost), sad_cook);
}

void PlainResultView::ShowWin(const std::string& operation, Callback leave) {
    if (IsShowResult()) return;
    CurrentScreen()->UnlockUi(operation);
    Platform().SetCrashlyStringValue("EnterView", SceneBuilder::ViewName(id()) + " " + operation);
    auto* go_on = Find<Button>(panel(kWon), "Button_continue");
    // The button appears after 1.5 seconds; the mask, which passes its taps on to the button, is
    // set up before that.
    go_on->Hide();
    show_.Play();
    buttons_.Unlock();
    OnWinPress(go_on, std::move(leave));
    AddTouchListenerNormal(
        mask(kWon), [go_on] { go_on->Press(); }, false, kNoSound);
    const auto offer = [go_on] {
        go_on->Show();
        Animations().UIBtnEaseIn(go_on);
    };
    DelayTimeFunc(1.5f, offer, editor_root());
}

void PlainResultView::OnWinPress(Widget* widget, Callback then) {
    buttons_.OnPress(widget, [this, then = std::move(then)] { HidePopup(then, kWon); });
}

bool PlainResultView::ShowLoss(const std::string& operation, bool costs_energy) {
    // Without a level, or when the popup refuses, the board and the lock stay untouched.
    if (!Level().level_info() || !ShowPopup(operation, {}, kLost)) return false;
    CurrentScreen()->UnlockUi(operation);
    buttons_.Unlock();
    failure_.Show(costs_energy);
    return true;
}

void PlainResultView::OnLossPress(Widget* widget, Callback then) {
    buttons_.OnPress(
        widget, [this, then = std::move(then)] { HidePopup(then, kLost); }, widget != mask(kLost));
}
