#pragma once

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Platform/PlatformInterface.h"

// A message with an OK button. On a screen without the box nothing shows, and no callback runs.
inline void Say(const MsgText& text, const MsgOk& msg = {}) {
    if (MsgBoxView* box = Views().GetMsgBoxView()) box->EnterMsgWithOk(text, msg);
}

// Why something failed, as far as the game knows.
inline EStringId FailureText() {
    return Platform().IsInternetConnected() ? TextId::kDidNotWork : TextId::kNoConnection;
}

// Says why a service refused, in the service's own words; offline, that there is no connection.
inline MsgText Refusal(const std::string& words) {
    return Platform().IsInternetConnected() ? MsgText(TextId::kFailedBecause, words)
                                            : MsgText(TextId::kNoConnection);
}
