#include "Implementary/Data/Dynamic/Level/MapList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(MapList)

void MapList::CheckMapKeys() { NOT_BUILT("map progress"); }

void MapList::ReadMapInfo() { NOT_BUILT("map progress"); }
