// Runs one level from its start to its result.
#pragma once

#include "engine/base/Object.h"

class LevelInfo;

class GameLevel : public Object {
public:
    void Tick(float dt);
    void Clear();
    bool IsZillionaireEndless() const;
    int GetTotalReward() const;
    LevelInfo* level_info() const;
    bool is_level_pause() const;
    static void DoHandleFeaturActivityCollect(int activity, int kind, int added, int progress);
};
