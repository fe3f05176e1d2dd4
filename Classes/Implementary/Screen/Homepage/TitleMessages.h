// What the player is told on the way from the start button into the game.
#pragma once

#include "Implementary/Screen/Msgbox/MsgBoxView.h"

namespace TitleMessages {

bool Say(const MsgText& text, const MsgOk& msg = {});  // false: there is no box
// Only players in mainland China read what is waited for.
void ShowWaiting(EStringId text_in_china = 0);
void HideWaiting();

}  // namespace TitleMessages
