/*
 * Registers GoodList through REGISTER_BUILT and adds no behaviour of its own.
 */
#include "Implementary/Data/Dynamic/Core/GoodList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(GoodList)
