/*
 * Registers the chef road list; its save call only invokes NOT_BUILT.
 */
#include "Implementary/Data/Dynamic/System/ChefRoadList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(ChefRoadList)

void ChefRoadList::SaveChefRoadInfo() { NOT_BUILT("the list's records"); }
