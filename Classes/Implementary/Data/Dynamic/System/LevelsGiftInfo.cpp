/*
 * Registers LevelsGiftInfo and supplies the body of its SaveLevelsGiftInfo.
 */
#include "Implementary/Data/Dynamic/System/LevelsGiftInfo.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(LevelsGiftInfo)

void LevelsGiftInfo::SaveLevelsGiftInfo() { NOT_BUILT("the list's records"); }
