/*
 * Registers InviteUserList through the REGISTER_BUILT macro, and does nothing else.
 */
#include "Implementary/Data/Dynamic/System/InviteUserList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(InviteUserList)
