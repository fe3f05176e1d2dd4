/*
 * Registers MonsterList through REGISTER_BUILT; its methods are all inline.
 */
#include "Implementary/Data/Dynamic/Core/Items/MonsterList.h"

#include "Core/Built.h"

REGISTER_BUILT(MonsterList)
