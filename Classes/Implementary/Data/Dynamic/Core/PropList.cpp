/*
 * Registers PropList through the REGISTER_BUILT macro and does nothing more.
 */
#include "Implementary/Data/Dynamic/Core/PropList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(PropList)
