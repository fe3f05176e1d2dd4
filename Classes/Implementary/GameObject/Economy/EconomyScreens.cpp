/*
 * Puts delays, message boxes, tips and the unlock effect behind plain functions, so the economy
 * code needn't know the views. Each function looks its view up when called and copes with its
 * absence. Those with a callback then still run it, so a chain of steps goes on without the view.
 */
#include "Implementary/GameObject/Economy/EconomyScreens.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HomeHud.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "engine/scene/Node.h"

namespace EconomyScreens {

void After(float secs, Callback run) {
    if (secs > 0 && CurrentScreen())
        ViewDelays::DelayTimeFunc(secs, std::move(run));
    else
        Run(run);
}

// Both ways to leave the box get the same callback, so the caller goes on however the player
// closes it.
void Say(const std::string& words, Callback closed) {
    if (MsgBoxView* box = Views().GetMsgBoxView())
        box->EnterMsgWithOk(words, {.ok = closed, .close = closed});
    else
        Run(closed);
}

void Say(EStringId text, Callback closed) { Say(Texts().str(text), std::move(closed)); }

void Tip(EStringId text) {
    // Without the overlay the tip is dropped, and no caller learns of it.
    if (TutorView* overlay = Views().GetTutorView()) overlay->RefreshFunctionTips(text);
}

void HideWaiting() {
    if (GameScreen* screen = CurrentScreen()) screen->HideWaiting();
}

void BurstUnlock(Node* place, Callback done) {
    if (place) ShowUnlockBurst(place->AnchorToWorld());
    Run(done);
}

}  // namespace EconomyScreens
