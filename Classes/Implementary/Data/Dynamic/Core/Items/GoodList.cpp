/*
 * Registers GoodList through REGISTER_BUILT; the class needs no other code here.
 */
#include "Implementary/Data/Dynamic/Core/Items/GoodList.h"

#include "Core/Built.h"

REGISTER_BUILT(GoodList)
