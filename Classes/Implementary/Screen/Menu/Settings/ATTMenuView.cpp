#include "Implementary/Screen/Menu/Settings/ATTMenuView.h"

#include "engine/base/Log.h"

void ATTMenuView::EnterAttMenu(int kind, Callback done) {
    NOT_BUILT("the permission to track");
    Run(done);
}
