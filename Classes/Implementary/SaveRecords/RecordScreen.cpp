/*
 * Puts the questions and messages about saves on the game's own views. Waiting and failure use the
 * current screen, while both questions use the same record menu and hand it the player's
 * callbacks. When a view can't be had, a failure still runs its callback, but a question returns
 * false and drops its callbacks.
 */
#include "Implementary/SaveRecords/RecordScreen.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Settings/RecordMenuView.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewLogic.h"
#include "Implementary/Screen/ViewManager.h"

namespace {

class GameRecordScreen final : public RecordScreen {
public:
    bool IsInLevel() const override { return RuntimeInfo::SharedRuntimeInfo()->IsGamePlayScreen(); }
    void ShowWaiting(bool waiting) override {
        if (!CurrentScreen()) return;
        if (waiting)
            CurrentScreen()->ShowWaiting(0, false);
        else
            CurrentScreen()->HideWaiting();
    }
    void After(float secs, Callback run) override { ViewLogic::DelayTimeFunc(secs, std::move(run)); }
    void ShowFailure(Callback closed) override {
        // The waiting state blocks input, so it has to end before the player can close the
        // message.
        ShowWaiting(false);
        if (MsgBoxView* box = CurrentScreen() ? Views().GetMsgBoxView() : nullptr)
            box->EnterMsgWithOk(FailureText(), {.ok = closed, .close = closed});
        else
            After(0, std::move(closed));
    }
    // Closes the open views before it enters the menu, and does so even if it then returns false.
    bool AskWhichSave(const RecordSnapshot& theirs, const RecordSnapshot& local, Callback take_theirs,
                      Callback keep_local, bool brings_paid) override {
        if (CurrentScreen()) CurrentScreen()->CloseAllUI();
        RecordMenuView* view = Views().GetRecordMenuView();
        if (!view) return false;
        view->EnterRecordMenu(theirs, local, std::move(take_theirs), std::move(keep_local), 2, brings_paid);
        return true;
    }
    // Leaves the other open views alone, unlike AskWhichSave.
    bool AskToTake(const RecordSnapshot& theirs, const std::vector<int>& lost, Callback accept,
                   Callback refuse) override {
        RecordMenuView* view = Views().GetRecordMenuView();
        if (!view) return false;
        view->EnterSureMenu(theirs, lost, std::move(accept), std::move(refuse));
        return true;
    }
};

}  // namespace

RecordScreen& RecordScreen::Game() {
    // Created at the first call and shared by all callers; it keeps no state of its own.
    static GameRecordScreen screen;
    return screen;
}
