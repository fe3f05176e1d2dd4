/*
 * Registers HeadList through REGISTER_BUILT, with no further code.
 */
#include "Implementary/Data/Dynamic/Core/HeadList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(HeadList)
