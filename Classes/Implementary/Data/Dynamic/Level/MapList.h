// Map (city) progress.
#pragma once

#include <string>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

struct RecordSnapshot;

class MapList : public RuntimeList {
public:
    void CheckMapKeys();
    void ReadMapInfo();
    void SaveMapInfo();
    bool CheckMapInfoNeedDiscover(const std::string& cloud) const;
    void GetCurMapSnapshot(RecordSnapshot& snapshot, const std::string& maps) const;
};
