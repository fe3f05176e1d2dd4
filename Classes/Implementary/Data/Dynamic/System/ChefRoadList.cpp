#include "Implementary/Data/Dynamic/System/ChefRoadList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(ChefRoadList)
