#include "Implementary/Data/Dynamic/System/Activity/ChefRoadList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(ChefRoadList)

void ChefRoadList::SaveChefRoadInfo() { NOT_BUILT("the list's records"); }
