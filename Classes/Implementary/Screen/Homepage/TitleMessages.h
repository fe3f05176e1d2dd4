// What the player is told on the way from the start button into the game.
#pragma once

#include "Implementary/Screen/Msgbox/MsgBoxView.h"

namespace TitleMessages {

bool Say(const MsgText& text, const MsgOk& msg = {});  // false: the message box can't be shown
// Only players in mainland China are told what the game waits for.
void ShowWaiting(EStringId text_in_china = 0);
void HideWaiting();

}  // namespace TitleMessages
