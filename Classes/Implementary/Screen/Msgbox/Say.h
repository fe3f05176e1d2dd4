#pragma once

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"

// A message with an OK button. On a screen without the box nothing shows, and no callback runs.
inline void Say(const MsgText& text, const MsgOk& msg = {}) {
    if (MsgBoxView* box = Views().GetMsgBoxView()) box->EnterMsgWithOk(text, msg);
}
