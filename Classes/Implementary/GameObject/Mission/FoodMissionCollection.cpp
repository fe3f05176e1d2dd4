#include "Implementary/GameObject/Mission/FoodMissionCollection.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(FoodMissionCollection)
