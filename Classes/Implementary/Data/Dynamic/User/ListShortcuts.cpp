#include "Implementary/Data/Dynamic/User/ListShortcuts.h"

#include "Implementary/Data/Dynamic/Level/MapList.h"

MapInfo* CityShown() { return PlayerLists::GetMapList()->GetCurMap(); }
