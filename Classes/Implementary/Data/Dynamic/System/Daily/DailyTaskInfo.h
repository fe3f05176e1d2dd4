// One task of the day with the reward drawn for it. Whoever changes it saves DailyTaskList.
#pragma once

#include <string>
#include <string_view>

#include "Core/Names/WorkKinds.h"
#include "engine/base/Object.h"

class LevelInfo;
class RewardInfo;
class StaticDayWork;

class DailyTaskInfo : public Object {
public:
    explicit DailyTaskInfo(const StaticDayWork* row) { Reset(row); }
    const StaticDayWork* static_daywork() const { return row_; }
    void Reset(const StaticDayWork* row);  // becomes another task, but stays marked as exchanged

    std::string Serialize() const;
    static Ref<DailyTaskInfo> Deserialize(std::string_view text);  // null: the table no longer has its row

    // --- Progress
    int progress() const { return progress_; }
    int GetProgressMax() const;
    bool IsComplete() const { return is_reward_got_ || progress_ >= GetProgressMax(); }
    int UpdateProgress(int amount);
    void ResetProgress() { progress_ = 0; }
    bool IsMeetExtraCondition() const;
    bool CheckLimit(EDayWorkLogicType kind, int key) const;

    // --- Progress within a level counts only when the level is won.
    bool IsEnableTemporaryProgress() const;
    void UpdateTemporaryProgress(int amount) { temporary_progress_ += amount; }
    void ClearTemporaryProgress() { temporary_progress_ = 0; }
    bool HandleTemporaryProgress();  // adds the level's progress to the task's; true: there was some

    // --- Reward and exchange
    RewardInfo* GetRewardInfo();
    bool is_reward_got() const { return is_reward_got_; }
    void SetGetReward() { is_reward_got_ = true; }
    bool has_refreshed() const { return has_refreshed_; }
    void SetHasRefresh() { has_refreshed_ = true; }

    bool IsNoLimit() const;  // the player can do it now
    LevelInfo* GetWorkLevel(int& page) const;
    std::string GetDescribe() const;

private:
    const StaticDayWork* row_ = nullptr;
    RewardInfo* reward_ = nullptr;  // owned by the reward list
    int progress_ = 0, temporary_progress_ = 0;
    bool is_reward_got_ = false, has_refreshed_ = false;
};
