/*
 * Registers GameNoticeList through the REGISTER_BUILT macro, and does nothing else.
 */
#include "Implementary/Data/Dynamic/System/GameNoticeList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(GameNoticeList)
