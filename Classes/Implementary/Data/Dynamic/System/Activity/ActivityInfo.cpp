#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"

#include "engine/base/Log.h"

int ActivityInfo::progress() const {
    NOT_BUILT("events");
    return 0;
}

bool ActivityInfo::IsAlive() const {
    NOT_BUILT("events");
    return false;
}

bool ActivityInfo::IsBigParty(int levels) const {
    NOT_BUILT("events");
    return false;
}

bool ActivityInfo::IsBranchParty() const {
    NOT_BUILT("events");
    return false;
}

bool ActivityInfo::IsParty() const {
    NOT_BUILT("events");
    return false;
}

bool ActivityInfo::IsSingleRankActivity() const {
    NOT_BUILT("events");
    return false;
}

bool ActivityInfo::IsBranchPartyMainChapter(const ChapterInfo* chapter) const {
    NOT_BUILT("events");
    return false;
}

bool ActivityInfo::IsBranchPartySubChapter(const ChapterInfo* chapter) const {
    NOT_BUILT("events");
    return false;
}

bool ActivityInfo::IsProgressFulfilIndex(int index) const {
    NOT_BUILT("events");
    return false;
}

bool ActivityInfo::IsRewardGot(int index) const {
    NOT_BUILT("events");
    return false;
}

int ActivityInfo::GetObjectiveSize() const {
    NOT_BUILT("events");
    return 0;
}

int64_t ActivityInfo::BigPartyComingSecs() const {
    NOT_BUILT("events");
    return 0;
}

RewardInfo* ActivityInfo::GetRewardInfo(int index) const {
    NOT_BUILT("events");
    return nullptr;
}

void ActivityInfo::GiveUpProgress() { NOT_BUILT("events"); }

bool ActivityInfo::IsOpen() const {
    NOT_BUILT("events");
    return false;
}

bool ActivityInfo::IsSingleParty() const {
    NOT_BUILT("events");
    return false;
}

void ActivityInfo::SetProgress(int value) { NOT_BUILT("events"); }

void ActivityInfo::SetCustomData(int value) { NOT_BUILT("events"); }

int ActivityInfo::GetActivityID() const {
    NOT_BUILT("events");
    return 0;
}

int ActivityInfo::GetActivityType() const {
    NOT_BUILT("events");
    return 0;
}

int ActivityInfo::GetLastObjective() const {
    NOT_BUILT("events");
    return 0;
}

int ActivityInfo::GetDuration() const {
    NOT_BUILT("events");
    return 0;
}

bool ActivityInfo::IsRunning() const {
    NOT_BUILT("events");
    return false;
}

bool ActivityInfo::IsChefRoadActivity() const {
    NOT_BUILT("events");
    return false;
}

bool ActivityInfo::IsCityTeaActivity() const {
    NOT_BUILT("events");
    return false;
}
