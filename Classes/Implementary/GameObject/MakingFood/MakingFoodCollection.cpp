#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"

#include "Core/Built.h"

REGISTER_BUILT(MakingFoodCollection)
