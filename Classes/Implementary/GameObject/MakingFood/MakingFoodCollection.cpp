#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(MakingFoodCollection)
