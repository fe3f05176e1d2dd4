#include "Implementary/Data/Dynamic/System/Offer/PokeBallList.h"

#include "Core/Built.h"

REGISTER_BUILT(PokeBallList)
