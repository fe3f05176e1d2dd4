// A counter with rising targets, each with a reward. AchievementList saves it.
#pragma once

#include <string>

#include "engine/base/Object.h"

class RecordFields;
class StaticAchievement;

class AchievementInfo : public Object {
public:
    explicit AchievementInfo(const StaticAchievement* row);
    const StaticAchievement* static_achievement() const { return row_; }
    void Fields(RecordFields& fields);

    int step() const { return step_; }
    bool is_done() const { return is_done_; }
    bool UpdateProgress(int amount);  // returns whether the current step is met now
    bool IsCurComplete() const { return progress_ >= Target(); }
    int GetRewardValue() const;
    int GetCurReward();  // takes the reward and goes on to the next step; 0: no reward is due

    int GetPercent() const;
    std::string GetProgressStr() const;
    std::string GetDescribe() const;

private:
    int Target() const;
    std::string Number(int value) const;

    const StaticAchievement* row_;
    int step_ = 0, progress_ = 0;
    bool is_done_ = false;
};
