#include "Implementary/Screen/Menu/Map/GameMapView.h"

#include "engine/base/Log.h"

// Not registered: nobody meets this view before its screen stands.
void GameMapView::ResetHandTipsIntervalTime() { NOT_BUILT("maps"); }
