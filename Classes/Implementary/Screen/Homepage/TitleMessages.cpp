/*
 * Passes the title's messages to the message box and to the current screen, and does nothing where
 * these don't exist.
 */
#include "Implementary/Screen/Homepage/TitleMessages.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Screen/GameScreen.h"

bool TitleMessages::Say(const MsgText& text, const MsgOk& msg) {
    MsgBoxView* box = Views().GetMsgBoxView();
    if (box) box->EnterMsgWithOk(text, msg);
    return box != nullptr;
}

void TitleMessages::ShowWaiting(EStringId text_in_china) {
    // For a player elsewhere, the wait is shown with the id 0, as if no text was given.
    if (CurrentScreen())
        CurrentScreen()->ShowWaiting(text_in_china != 0 && User().IsCnAreaUser() ? text_in_china : 0, false);
}

void TitleMessages::HideWaiting() {
    if (CurrentScreen()) CurrentScreen()->HideWaiting();
}
