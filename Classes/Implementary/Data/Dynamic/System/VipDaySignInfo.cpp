/*
 * Registers VipDaySignInfo through the REGISTER_BUILT macro and defines nothing else.
 */
#include "Implementary/Data/Dynamic/System/VipDaySignInfo.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(VipDaySignInfo)
