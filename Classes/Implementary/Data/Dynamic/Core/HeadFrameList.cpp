/*
 * Registers HeadFrameList through REGISTER_BUILT and defines no methods.
 */
#include "Implementary/Data/Dynamic/Core/HeadFrameList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(HeadFrameList)
