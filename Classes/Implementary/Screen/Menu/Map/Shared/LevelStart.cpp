/*
 * Stands between a start button and the level: it lets the player in, or leads through the offers
 * that can restore energy and then back. The video button's part decides whether a free booster is
 * offered and starts the level with it.
 */
#include "Implementary/Screen/Menu/Map/Shared/LevelStart.h"

#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Play/Game/GamePlayMenu.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"

namespace {

// `back` runs after the refill, after a plain close, or at once if the energy menu can't open, so
// the player always returns.
void RecoverEnergy(const Callback& back) {
    constexpr float kRefillSecs = 0.5f;  // the HUD shows the energy coming
    if (!OpenEnergy([back] { ViewDelays::DelayTimeFunc(kRefillSecs, back); }, back)) Run(back);
}

}  // namespace

void StartOrRecover(const Callback& start, const EnergyDetour& detour) {
    if (Player().HasEnergy()) return Run(start);
    // The caller's screen leaves first, then the offers are tried in order: social menu, churn
    // gift if allowed, energy menu. The first that opens ends the search. `back` is handed to
    // several of them, hence Once.
    detour.leave([back = Once(detour.back), churn_gift = detour.offers_churn_gift] {
        if (Runtime().CheckSocialMenuPop([back] { RecoverEnergy(back); })) return;
        if (churn_gift && Runtime().CheckChurnGiftMenu(back)) return;
        RecoverEnergy(back);
    });
}

// A null level counts as no offer; the start button then takes its place for standing alone.
void ShowVideoStart(Button* video, Button* start, const LevelInfo* level) {
    const bool offered = level && Runtime().CanFreePropLevel(level);
    video->SetVisible(offered);
    PlaceAt(start, offered ? "Panel_start_with_free" : "Panel_start_alone");
    if (offered) GamePlayMenu::EffectRandomPropLevelIdle(Find<ImageView>(video, "Image_prop"));
}

// Does nothing, and doesn't run `before_start`, if the level or the play menu is missing.
void PlayWithVideoBooster(const LevelInfo* level, const Callback& before_start) {
    GamePlayMenu* menu = level ? Views().GetGamePlayMenu() : nullptr;
    if (menu) menu->StartWithVideoBooster(*level, before_start);
}
