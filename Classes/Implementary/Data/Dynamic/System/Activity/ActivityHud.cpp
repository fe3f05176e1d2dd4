/*
 * Passes changes of events on to the home HUD, which is looked up on each call and never kept. The
 * calls for the collection bar come in pairs: raising it switches its entry off until it is
 * lowered, and filling it marks it busy until EndFillingCollectBar().
 */
#include "Implementary/Data/Dynamic/System/Activity/ActivityHud.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/GameObject/Activity/ActivityFlow.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HomeHud.h"

namespace ActivityHud {

bool Exists() { return HomeHud() != nullptr; }

void RefreshList() {
    if (HomeHud()) HomeHud()->RefreshActivityList();
}

void RefreshEnergy() {
    if (HomeHud()) HomeHud()->RefreshPlayerEnergy();
}

void RefreshDiceProgress(ActivityInfo& party) {
    if (HomeHud()) HomeHud()->RefreshZillionaireProgress(&party);
}

void RaiseCollectBar(ActivityInfo& event) {
    constexpr Vec2 kBelowPartyTitle{0, -84};
    FrameMenuView* hud = HomeHud();
    if (!hud) return;
    hud->HighlightOffActivityBtn(event.GetActivityID());
    hud->RefreshLongCollectActivity(&event);
    hud->SetLongCollectActivityEntryEnable(false);
    hud->MenuUIShowAction(HudBlock::kLongCollect, HudLayer::kOverMenus, true, false,
                          ActivityFlow::IsOnPartyScreen() ? kBelowPartyTitle : Vec2{});
    hud->DoBeforeRunLongCollectActivityProgressAddAnim(&event);
}

void FillCollectBar(ActivityInfo& event, const Callback& done) {
    // `done` runs even without a HUD, so a sequence that waits for it goes on. With one, the busy
    // mark outlasts the animation's start, and nothing here clears it when `done` runs.
    if (!HomeHud()) return Run(done);
    HomeHud()->SetLongCollectBusy(true);
    HomeHud()->RunLongCollectActivityProgressAddAnim(&event, done);
}

void EndFillingCollectBar() {
    if (HomeHud()) HomeHud()->SetLongCollectBusy(false);
}

void LowerCollectBar(const ActivityInfo& event) {
    FrameMenuView* hud = HomeHud();
    if (!hud) return;
    hud->HighlightOffActivityBtn(event.GetActivityID());
    hud->SetLongCollectActivityEntryEnable(true);
    hud->MenuUIHideAction(HudBlock::kLongCollect);
}

}  // namespace ActivityHud
