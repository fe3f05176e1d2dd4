#include "Implementary/SaveRecords/RecordScreen.h"

#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/GameObject/RuntimeInfo.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/RecordMenuView.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewLogic.h"
#include "Implementary/Screen/ViewManager.h"

namespace {

GameScreen* Screen() { return ScreenManager::SharedSceneManager()->current_scene(); }
SceneBuilder* Views() { return ViewManager::SharedSceneBuilder(); }

class GameRecordScreen final : public RecordScreen {
public:
    bool IsInLevel() const override { return RuntimeInfo::SharedRuntimeInfo()->IsGamePlayScreen(); }
    void ShowWaiting(bool waiting) override {
        if (!Screen()) return;
        if (waiting)
            Screen()->ShowWaiting(0, false);
        else
            Screen()->HideWaiting();
    }
    void After(float secs, Callback run) override { ViewLogic::DelayTimeFunc(secs, std::move(run)); }
    void ShowFailure() override {
        if (MsgBoxView* box = Views()->GetMsgBoxView()) box->EnterMsgWithOk(9);
    }
    bool AskWhichSave(const RecordSnapshot& theirs, const RecordSnapshot& local, Callback take_theirs,
                      Callback keep_local) override {
        if (Screen()) Screen()->CloseAllUI();
        RecordMenuView* view = Views()->GetRecordMenuView();
        if (!view) return false;
        view->EnterRecordMenu(theirs, local, std::move(take_theirs), std::move(keep_local), 2);
        return true;
    }
    bool AskToTake(const RecordSnapshot& theirs, Callback accept, Callback refuse) override {
        RecordMenuView* view = Views()->GetRecordMenuView();
        if (!view) return false;
        view->EnterSureMenu(theirs, std::move(accept), std::move(refuse));
        return true;
    }
};

}  // namespace

RecordScreen& RecordScreen::Game() {
    static GameRecordScreen screen;
    return screen;
}
