/*
 * Registers GiftList through the REGISTER_BUILT macro, and does nothing else.
 */
#include "Implementary/Data/Dynamic/System/GiftList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(GiftList)
