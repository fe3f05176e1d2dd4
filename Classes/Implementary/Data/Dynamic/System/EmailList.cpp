/*
 * Registers EmailList through the REGISTER_BUILT macro, and does nothing else.
 */
#include "Implementary/Data/Dynamic/System/EmailList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(EmailList)
