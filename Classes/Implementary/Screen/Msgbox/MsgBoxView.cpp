#include "Implementary/Screen/Msgbox/MsgBoxView.h"

#include "engine/base/Log.h"

void MsgBoxView::EnterMsgWithOk(EStringId text, Callback on_ok, Callback on_close, bool picture,
                                bool other_picture, bool closes, bool outside_is_ok, EStringId caption) {
    NOT_BUILT("message boxes");
}
