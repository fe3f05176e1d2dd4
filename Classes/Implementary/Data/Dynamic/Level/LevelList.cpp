#include "Implementary/Data/Dynamic/Level/LevelList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(LevelList)

void LevelList::CheckChapterIsOpen() { NOT_BUILT("level progress"); }
