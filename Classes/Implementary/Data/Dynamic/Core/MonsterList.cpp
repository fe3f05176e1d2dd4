/*
 * Registers MonsterList through REGISTER_BUILT and defines nothing else.
 */
#include "Implementary/Data/Dynamic/Core/MonsterList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(MonsterList)
