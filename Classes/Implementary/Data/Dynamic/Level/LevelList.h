// Per-level progress and streaks.
#pragma once

#include <string>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

struct RecordSnapshot;

class LevelList : public RuntimeList {
public:
    void CheckChapterIsOpen();
    void SaveLeveslInfo();
    void SaveLevelsGlobalInfo();
    bool CheckLevelsNeedDiscover(const std::string& cloud) const;
    void GetLevelsSnapshot(RecordSnapshot& snapshot, const std::string& levels, int start_version) const;
};
