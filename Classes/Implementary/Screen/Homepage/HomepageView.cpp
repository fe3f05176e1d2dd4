#include "Implementary/Screen/Homepage/HomepageView.h"

#include "Implementary/Builder/ViewRegistry.h"
#include "engine/base/Log.h"

REGISTER_VIEW(HomepageView)

void HomepageView::InitView(Node* root) {}

void HomepageView::Open() { NOT_BUILT("the title screen's start-up steps"); }
