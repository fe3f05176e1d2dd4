/*
 * Registers MsgList through the REGISTER_BUILT macro, and does nothing else.
 */
#include "Implementary/Data/Dynamic/System/MsgList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(MsgList)
