// Four milestones for days signed in, in a row or not. Whoever changes them saves the list.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/StoredList.h"

class RewardInfo;

struct DaySignLongTermInfo {
    bool IsReachProgress(int count) const { return count >= days; }
    RewardInfo* GetRewardInfo() const;

    int days = 0, reward_id = 0;
    bool is_collected = false;
};

class DaySignLongTermList : public StoredList {
public:
    DaySignLongTermList();
    void LoadDaySignLongTermInfo();  // a finished cycle starts again
    void SaveDaySignLongTermInfo();
    void Reset();

    int count() const { return count_; }  // days in this cycle
    const DaySignLongTermInfo* long_sign_info(int index) const;

    // --- The first milestone that is reached and not collected; -1 or null if there is none
    int getActiveRewardIndex(int count) const;
    const DaySignLongTermInfo* noGetRewardInfo() const {
        return long_sign_info(getActiveRewardIndex(count_));
    }
    const DaySignLongTermInfo* increaseOneProgress();
    void GetDaySignLongTermReward();  // marks the milestone as collected; the caller pays it

    // The milestone for exactly `count()` days, if it's collected.
    const DaySignLongTermInfo* getLongTermInfo_assignRewardInstantly() const;
    void SetDaySignLongNums(int count);  // for developers; saves

private:
    void Load() override;
    void Forget() override;

    std::vector<DaySignLongTermInfo> milestones_;
    int count_ = 0;
};
