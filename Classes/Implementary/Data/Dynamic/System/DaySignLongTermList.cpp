/*
 * Registers DaySignLongTermList through the REGISTER_BUILT macro, and does nothing else.
 */
#include "Implementary/Data/Dynamic/System/DaySignLongTermList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(DaySignLongTermList)
