#include "Implementary/Data/Dynamic/System/Offer/LevelsGiftInfo.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(LevelsGiftInfo)

void LevelsGiftInfo::SaveLevelsGiftInfo() { NOT_BUILT("the list's records"); }

void LevelsGiftInfo::PassKeyLevel(int level, bool key_got) { NOT_BUILT("the levels gift"); }

void LevelsGiftInfo::FailedKeyLevel() { NOT_BUILT("the levels gift"); }

void LevelsGiftInfo::QuitKeyLevel() { NOT_BUILT("the levels gift"); }
