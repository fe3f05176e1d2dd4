// Activities.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class ActivityInfo;
class ChapterInfo;
class LevelInfo;

class ActivityList : public RuntimeList {
public:
    void ReadActivities();
    void CheckActivityLife();
    void CheckActivityResourcePath();
    void SaveActivities();
    void SavePlayedMainLineSingleParty();
    LevelInfo* GetCurPlayPartyProgressLevel(const ChapterInfo* chapter) const;
    ActivityInfo* GetProgressWinningStreakActivity() const;
    ActivityInfo* GetProgressLevelsActivity() const;
    ActivityInfo* GetProgressPondTreasureActivity() const;
    ActivityInfo* GetChapterParty(const ChapterInfo* chapter) const;
    ActivityInfo* activity(int id) const;
    void CheckActivityNotification();
    ActivityInfo* GetProgressChefRoadActivity(int sub_kind) const;
    ActivityInfo* GetProgressActivity(int type, int view) const;
    bool AddActivityProgress(int type, int sub_type, int amount);
};
