/*
 * Registers PropList through REGISTER_BUILT; its methods are all inline.
 */
#include "Implementary/Data/Dynamic/Core/Items/PropList.h"

#include "Core/Built.h"

REGISTER_BUILT(PropList)
