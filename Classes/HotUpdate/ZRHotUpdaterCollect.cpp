#include "HotUpdate/ZRHotUpdaterCollect.h"

#include "engine/base/Log.h"

void ZRHotUpdaterCollect::Schedule() { NOT_BUILT("reports on downloads"); }
