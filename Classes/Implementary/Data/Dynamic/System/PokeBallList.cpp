/*
 * Does nothing but register PokeBallList through the REGISTER_BUILT macro.
 */
#include "Implementary/Data/Dynamic/System/PokeBallList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(PokeBallList)
