#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"

#include "engine/base/Log.h"

// Not registered: nobody meets this view before its screen stands.
void FrameMenuView::MenuUIHideAction(int blocks, int layer, bool animate, Callback done) {
    NOT_BUILT("the home screen's signs");
}
void FrameMenuView::MenuUIShowAction(int blocks, int layer, bool animate, Callback done) {
    NOT_BUILT("the home screen's signs");
}

void FrameMenuView::RefreshCoin(bool animate) { NOT_BUILT("the home screen's signs"); }
