#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(ActivityList)

void ActivityList::ReadActivities() { NOT_BUILT("events"); }

void ActivityList::CheckActivityLife() { NOT_BUILT("events"); }

void ActivityList::CheckActivityResourcePath() { NOT_BUILT("events"); }

void ActivityList::SaveActivities() { NOT_BUILT("the list's records"); }

void ActivityList::SavePlayedMainLineSingleParty() { NOT_BUILT("the list's records"); }

LevelInfo* ActivityList::GetCurPlayPartyProgressLevel(const ChapterInfo* chapter) const {
    NOT_BUILT("events");
    return nullptr;
}

ActivityInfo* ActivityList::GetProgressWinningStreakActivity() const {
    NOT_BUILT("events");
    return nullptr;
}

ActivityInfo* ActivityList::GetProgressLevelsActivity() const {
    NOT_BUILT("events");
    return nullptr;
}

ActivityInfo* ActivityList::GetProgressPondTreasureActivity() const {
    NOT_BUILT("events");
    return nullptr;
}

ActivityInfo* ActivityList::GetChapterParty(const ChapterInfo* chapter) const {
    NOT_BUILT("events");
    return nullptr;
}

ActivityInfo* ActivityList::activity(int id) const {
    NOT_BUILT("activities");
    return nullptr;
}

void ActivityList::CheckActivityNotification() { NOT_BUILT("events"); }

ActivityInfo* ActivityList::GetProgressChefRoadActivity(int sub_kind) const {
    NOT_BUILT("events");
    return nullptr;
}

ActivityInfo* ActivityList::GetProgressActivity(int type, int view) const {
    NOT_BUILT("events");
    return nullptr;
}

bool ActivityList::AddActivityProgress(int type, int sub_type, int amount) {
    NOT_BUILT("events");
    return false;
}
