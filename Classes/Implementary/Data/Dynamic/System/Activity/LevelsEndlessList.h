// The endless-levels mode.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class LevelsEndlessList : public RuntimeList {
public:
    void CheckLifeDateOut();
    bool IsCurPlayLevelsEndless() const;
    int GetCurLevelId() const;
    void SaveLevelsEndless();
    bool IsAlive() const { return alive_; }

    int level_progress_ = 1;  // the number of the level that is played now
    int score_progress_ = 0;  // towards the next gift
    int gift_progress_ = 0;

protected:
    bool alive_ = false;
};
