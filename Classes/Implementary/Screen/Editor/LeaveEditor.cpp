/*
 * Puts a yes/no question to the designer and loads the map screen on yes; without a message box
 * view, nothing happens.
 */
#include "Implementary/Screen/Editor/LeaveEditor.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/ScreenManager.h"

void LeaveEditor() {
    constexpr EStringId kLeaveQuestion = 1;
    if (MsgBoxView* box = Views().GetMsgBoxView())
        box->EnterMsgWithYN(kLeaveQuestion,
                            {.yes = [] { Screens().LoadingAndGoToScreen(EGameScreenID_GameMap); }});
}
