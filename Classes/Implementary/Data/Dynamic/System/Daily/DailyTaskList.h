// The seven tasks of the day: two easy, three medium, two hard. Only the first three count; when the reward
// of one is taken, the next moves into its place. New ones are dealt at midnight.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Dynamic/System/Daily/DailyTaskInfo.h"
#include "Shared/Tools/TimeLeft.h"

enum EInitiativeRefreshType { kNoRefresh = -1, kRefreshFree, kRefreshByVideo, kRefreshByGems };

class DailyTaskList : public StoredList {
public:
    static constexpr int kActive = 3, kTasks = 7;
    static constexpr char kCloseViewEvent[] = "CLOSE_DAILY_TASK_VIEW";  // sent at midnight

    DailyTaskList();
    void Tick(float dt) override;
    void ReadDailyTaskInfo();
    void SaveDailyTaskInfo();

    bool IsOpen() const;  // after the lesson on daily tasks; before that nothing counts
    using Tasks = std::vector<Ref<DailyTaskInfo>>;
    const Tasks& tasks() const { return tasks_; }
    std::string GetCurDayWorkLeftTimeStr() const;

    // --- Dealing
    void InitDailyTask();
    void BeginNewDayTask();  // the cycle moves on if its reward was taken
    void GenerateTasks();

    // --- Events. They return whether stored progress has changed.
    bool UpdateDailyTaskInfo(EDayWorkLogicType kind, int key, int amount);
    bool ResetDailyTaskInfo(EDayWorkLogicType kind);
    void HandleTaskInfoTemporaryProgress();  // call it when the level is won
    void DiscardTaskInfoTemporaryProgress();

    // --- Exchanging a task. The new one is drawn first, so that nobody pays for nothing.
    EInitiativeRefreshType CheckInitiativeRefreshType() const;
    const StaticDayWork* DrawExchange(const DailyTaskInfo* task) const;  // null: there is no other task
    // Replaces the task by `drawn`; marks, counts and saves the exchange. False: the task is done, or isn't
    // one of today's.
    bool ExchangeTask(DailyTaskInfo* task, const StaticDayWork* drawn, EInitiativeRefreshType kind);
    bool RefreshTask(DailyTaskInfo* task);  // an exchange that is neither marked, counted nor saved
    void IncreaseInitiativeRefreshTimes(EInitiativeRefreshType kind);

    // --- Rewards. The caller pays them.
    bool HasRewardToGet() const;
    void CheckRedDotStatus() const;
    void Sort();  // puts the next task in place of one whose reward was taken; the caller saves
    bool IsTodayTaskAllComplete() const;
    int GetTodayTaskFinishNum() const;
    bool is_cycle_reward_got() const { return is_cycle_reward_got_; }
    void GetTaskCycleReward();
    static constexpr int kCycleSteps = 5;  // rewards for doing all tasks of a day; the last is the big one
    int cycle_step() const;                // today's, from 1
    static const RewardInfo* CycleReward(int step);
    // 1, plus the earlier days on which the cycle's reward was taken.
    int cycle_day() const { return cycle_day_; }
    void ChangeTaskCycleDayValForGM(int day) { cycle_day_ = day; }

    // --- Reports to the growth engine
    static void ReportTryToRefreshTask(int task, EInitiativeRefreshType kind, bool success);
    void ReportFinishTodayCycleTask() const;
    static void ReportFinishDailyTask(int task, EDayWorkGradeType grade);
    static void ReportTaskCurrencyReward(int gems, int coins, bool of_cycle);

private:
    void Load() override;
    void Forget() override;
    std::span<const Ref<DailyTaskInfo>> Counting() const;
    void MailUntakenRewards();
    bool IsUnderWay(const DailyTaskInfo* task) const;
    template <class Change>
    bool ChangeCounting(Change change);
    static Tasks RandomTasksByDifficulty(EDayWorkGradeType grade, std::vector<int> excluded, int count);
    static void CheckHasLevelTypeTask(const Tasks& tasks, EDayWorkGradeType grade);

    std::string deal_date_;
    bool is_cycle_reward_got_ = false;
    int cycle_day_ = 1;
    int refreshes_[3] = {};  // today's exchanges, by EInitiativeRefreshType
    Tasks tasks_;
    Utils::EachSecond ticks_;
};
