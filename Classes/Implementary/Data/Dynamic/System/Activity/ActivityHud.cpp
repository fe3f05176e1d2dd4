#include "Implementary/Data/Dynamic/System/Activity/ActivityHud.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"

namespace ActivityHud {

namespace {

FrameMenuView* Hud() { return Views().GetExistFrameMenuView(); }

}  // namespace

bool Exists() { return Hud() != nullptr; }

void RefreshList() {
    if (Hud()) Hud()->RefreshActivityList();
}

void RefreshEnergy() {
    if (Hud()) Hud()->RefreshPlayerEnergy();
}

void RefreshDiceProgress(ActivityInfo& party) {
    if (Hud()) Hud()->RefreshZillionaireProgress(&party);
}

void RaiseCollectBar(ActivityInfo& event) {
    FrameMenuView* hud = Hud();
    if (!hud) return;
    hud->HighlightOffActivityBtn(event.GetActivityID());
    hud->RefreshLongCollectActivity(&event);
    hud->SetLongCollectActivityEntryEnable(false);
    hud->MenuUIShowAction(HudBlock::kLongCollect, HudLayer::kOverMenus);
    hud->DoBeforeRunLongCollectActivityProgressAddAnim(&event);
}

void FillCollectBar(ActivityInfo& event, const Callback& done) {
    if (!Hud()) return Run(done);
    Hud()->SetLongCollectBusy(true);
    Hud()->RunLongCollectActivityProgressAddAnim(&event, done);
}

void EndFillingCollectBar() {
    if (Hud()) Hud()->SetLongCollectBusy(false);
}

void LowerCollectBar(const ActivityInfo& event) {
    FrameMenuView* hud = Hud();
    if (!hud) return;
    hud->HighlightOffActivityBtn(event.GetActivityID());
    hud->SetLongCollectActivityEntryEnable(true);
    hud->MenuUIHideAction(HudBlock::kLongCollect);
}

}  // namespace ActivityHud
