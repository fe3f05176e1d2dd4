#include "Implementary/Data/Dynamic/Level/LevelList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(LevelList)

void LevelList::CheckChapterIsOpen() { NOT_BUILT("level progress"); }

void LevelList::SaveLeveslInfo() { NOT_BUILT("the list's records"); }

void LevelList::SaveLevelsGlobalInfo() { NOT_BUILT("the list's records"); }

bool LevelList::CheckLevelsNeedDiscover(const std::string& cloud) const {
    NOT_BUILT("the list's records");
    return false;
}

void LevelList::GetLevelsSnapshot(RecordSnapshot& snapshot, const std::string& levels,
                                  int start_version) const {
    NOT_BUILT("summaries of saves");
}
