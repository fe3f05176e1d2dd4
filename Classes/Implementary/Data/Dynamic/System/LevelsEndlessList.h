// The endless-levels mode.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

// Built on RuntimeList rather than StoredList, and declares no fields.
class LevelsEndlessList : public RuntimeList {
public:
    void CheckLifeDateOut();
    bool IsCurPlayLevelsEndless() const;
    int GetCurLevelId() const;
};
