// An event as the player has it.
#pragma once

#include "engine/base/Object.h"

class ChapterInfo;
class RewardInfo;

class ActivityInfo : public Object {
public:
    int progress() const;
    bool IsAlive() const;
    bool IsBigParty(int levels) const;
    bool IsBranchParty() const;
    bool IsParty() const;
    bool IsSingleRankActivity() const;
    bool IsBranchPartyMainChapter(const ChapterInfo* chapter) const;
    bool IsBranchPartySubChapter(const ChapterInfo* chapter) const;
    bool IsProgressFulfilIndex(int index) const;
    bool IsRewardGot(int index) const;
    int GetObjectiveSize() const;
    int64_t BigPartyComingSecs() const;
    RewardInfo* GetRewardInfo(int index) const;
    void GiveUpProgress();
    bool IsOpen() const;
    bool IsSingleParty() const;
    void SetProgress(int value);
    void SetCustomData(int value);
    int GetActivityID() const;
    int GetActivityType() const;
    int GetLastObjective() const;
    int GetDuration() const;
    bool IsRunning() const;
    bool IsChefRoadActivity() const;
    bool IsCityTeaActivity() const;
};
