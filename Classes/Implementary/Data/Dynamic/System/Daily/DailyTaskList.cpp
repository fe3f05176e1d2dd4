/*
 * Deals the tasks of a day, counts the player's actions for them and keeps track of the rewards.
 * Once the date differs from that of the deal, on loading or in Tick, the rewards not yet taken
 * are mailed and new tasks drawn. Only the first tasks of the list count; Sort moves waiting ones
 * up as the others are paid. Events pass through ChangeCounting, which updates the red dot and
 * saves. Exchanging a task refills the same object, so pointers to it stay good until the next
 * deal.
 */
#include "Implementary/Data/Dynamic/System/Daily/DailyTaskList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/System/Social/MailManager.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Player/StaticDayWorkTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/Screen/RedDot/RedDotKeys.h"
#include "Implementary/Screen/RedDot/RedDotMgr.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsRecord.h"
#include "Shared/Tools/UtilsSort.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"

REGISTER_BUILT(DailyTaskList)

namespace {

constexpr RecordForm kTaskListForm{.prefix = "[", .suffix = "]", .separator = ";"};

struct Deal {
    EDayWorkGradeType grade;
    int count;
};
// Makes 2 + 3 + 2 = 7 tasks a day. The order matters, since only the front of the list counts at
// first: the easy ones come up before the hard ones.
constexpr Deal kDeals[] = {{DayWorkGrade::kEasy, 2}, {DayWorkGrade::kMedium, 3}, {DayWorkGrade::kHard, 2}};

std::vector<const StaticDayWork*> Pool(EDayWorkGradeType grade) {
    return StaticDayWorkTbl::SharedStaticDayWorkTbl()->OfGrade(grade);
}

}  // namespace

DailyTaskList::DailyTaskList() : StoredList(RecordId::kDailyTasks) {}

void DailyTaskList::Load() {
    ReadDailyTaskInfo();
    CheckRedDotStatus();
}

void DailyTaskList::Forget() {
    // ReadDailyTaskInfo takes an empty date as a sign that nothing was dealt yet.
    deal_date_.clear();
    is_cycle_reward_got_ = false;
    cycle_day_ = 1;
    std::ranges::fill(refreshes_, 0);
    tasks_.clear();
}

void DailyTaskList::Tick(float) {
    // Any difference in days leads to a new deal, not just a step of one.
    if (!is_loaded() || !ticks_.IsDue() || DaysSince(deal_date_) == 0) return;
    BeginNewDayTask();
    CheckRedDotStatus();
    // Open views may still show tasks of the old deal, which are no longer in the list.
    ZREventDispatcher::DispatchEvent(kCloseViewEvent);
}

void DailyTaskList::ReadDailyTaskInfo() {
    RecordFields fields(Stored(), kTaskListForm);
    // The values are read in the order in which SaveDailyTaskInfo writes them.
    fields.Text(deal_date_).Flag(is_cycle_reward_got_).Int(cycle_day_);
    for (int& count : refreshes_) fields.Int(count);
    // Nothing was dealt before, so there is nothing to mail, and the day of the cycle stays as it
    // is.
    if (deal_date_.empty()) return InitDailyTask();

    std::vector<std::string> texts;
    // The braces and the dot have to match those in SaveDailyTaskInfo.
    Utils::SplitString(fields.NextText(), texts, "{", "}", ".");
    tasks_.clear();
    // A task whose row has left the table is dropped and the others move up, so the list can be
    // shorter than it was dealt.
    for (const std::string& text : texts)
        if (Ref<DailyTaskInfo> task = DailyTaskInfo::Deserialize(text)) tasks_.push_back(task);
    // Comes after the tasks are read, because their unpaid rewards have to be mailed before the
    // new deal clears them.
    if (DaysSince(deal_date_) != 0) return BeginNewDayTask();
    // Without tasks, the same day is dealt again, unless its cycle reward was taken: InitDailyTask
    // clears that flag, and the reward could be earned twice.
    if (tasks_.empty() && !is_cycle_reward_got_) InitDailyTask();
}

void DailyTaskList::SaveDailyTaskInfo() {
    std::vector<std::string> texts;
    for (const auto& task : tasks_) texts.push_back(task->Serialize());
    RecordFields fields(kTaskListForm);
    fields.Text(deal_date_).Flag(is_cycle_reward_got_).Int(cycle_day_);
    for (int count : refreshes_) fields.AddInt(count);
    Store(fields.AddText(Utils::ToStringFromStringArray(texts, "{", "}", ".")).Finish());
}

bool DailyTaskList::IsOpen() const { return User().IsPassTutor(TutorId::kDailyTasks); }

std::string DailyTaskList::GetCurDayWorkLeftTimeStr() const {
    return Texts().time_str(static_cast<float>(Utils::SecondsToMidnight()), false);
}

// --- Dealing

void DailyTaskList::BeginNewDayTask() {
    const Settings::Batch together;
    // Has to come first: InitDailyTask clears the tasks and the flag. It may also set the flag
    // itself, so that the next line moves the cycle on. If day 3 was completed but not collected,
    // its reward is mailed and the new day is 4.
    MailUntakenRewards();
    // A day without the cycle reward is repeated, so missing one doesn't set the player back.
    if (is_cycle_reward_got_) ++cycle_day_;
    InitDailyTask();
}

// The player may have left the game at a level's result, before the map could pay the rewards.
void DailyTaskList::MailUntakenRewards() {
    constexpr EStringId kTitle = 30224, kRewardIsReady = 30227;
    const auto mail = [](const RewardInfo* reward) {
        if (reward)
            MailManager::SharedMailManager()->AddRewardMail(reward->static_reward()->id(), kTitle,
                                                            kRewardIsReady);
    };
    for (const auto& task : Counting())
        if (task->IsComplete() && !task->is_reward_got()) {
            task->SetGetReward();  // its card may still be open, and must not pay again
            mail(task->GetRewardInfo());
        }
    // All tasks are counted here, not just the active ones, since paid tasks move to the back of
    // the list.
    if (is_cycle_reward_got_ || GetTodayTaskFinishNum() < kTasks) return;
    is_cycle_reward_got_ = true;
    mail(CycleReward(cycle_step()));
}

// Leaves cycle_day_ alone; BeginNewDayTask alone moves it on.
void DailyTaskList::InitDailyTask() {
    deal_date_ = Utils::getSystemYearDay();
    is_cycle_reward_got_ = false;
    std::ranges::fill(refreshes_, 0);
    GenerateTasks();
    SaveDailyTaskInfo();
}

void DailyTaskList::GenerateTasks() {
    tasks_.clear();
    for (const Deal& deal : kDeals) {
        const Tasks drawn = RandomTasksByDifficulty(deal.grade, {}, deal.count);
        // May change a task in `drawn` although the list is passed as const: it holds references,
        // and the tasks themselves are shared with tasks_.
        CheckHasLevelTypeTask(drawn, deal.grade);
        tasks_.insert(tasks_.end(), drawn.begin(), drawn.end());
    }
}

// Draws without putting back, so that a day is never short of tasks by bad luck.
DailyTaskList::Tasks DailyTaskList::RandomTasksByDifficulty(EDayWorkGradeType grade,
                                                            std::vector<int> excluded, int count) {
    // A copy of the grade's rows, so erasing from it leaves the table whole.
    std::vector<const StaticDayWork*> pool = Pool(grade);
    std::erase_if(pool,
                  [&](const StaticDayWork* row) { return Utils::ExistVectorElement(excluded, row->id()); });
    Tasks drawn;
    // Each turn removes a row, suitable or not, so the loop ends after as many turns as there are
    // rows at most. With 5 rows of which one can be done now, a `count` of 2 yields a single task.
    while (static_cast<int>(drawn.size()) < count && !pool.empty()) {
        const auto picked = pool.begin() + Random::Get().Int(0, static_cast<int>(pool.size()) - 1);
        if (Ref<DailyTaskInfo> task = Make<DailyTaskInfo>(*picked); task->IsNoLimit()) drawn.push_back(task);
        pool.erase(picked);
    }
    return drawn;
}

// If none of the tasks merely asks for levels to be passed, replaces the first one by such a task.
void DailyTaskList::CheckHasLevelTypeTask(const Tasks& tasks, EDayWorkGradeType grade) {
    const auto counts_levels = [](const StaticDayWork* row) {
        return row->logic_type() == DayWorkKind::kLevelPassed;
    };
    // The test for an empty list also protects front() below.
    if (tasks.empty() ||
        std::ranges::any_of(tasks, [&](const auto& task) { return counts_levels(task->static_daywork()); }))
        return;
    const std::vector<const StaticDayWork*> pool = Pool(grade);
    // Takes the first such row of the grade, without a draw; if the grade has none, the tasks stay
    // as they are.
    if (const auto row = std::ranges::find_if(pool, counts_levels); row != pool.end())
        tasks.front()->Reset(*row);
}

// --- Events

std::span<const Ref<DailyTaskInfo>> DailyTaskList::Counting() const {
    // A view into tasks_, not a copy: it must not be kept while tasks are added or cleared. With
    // fewer than kActive tasks, it covers them all.
    return {tasks_.data(), std::min<size_t>(tasks_.size(), kActive)};
}

template <class Change>
bool DailyTaskList::ChangeCounting(Change change) {
    if (!IsOpen()) return false;
    bool changed = false;
    // The call stands before `||` so that each counting task sees the event, even after another
    // one has changed.
    for (const auto& task : Counting()) changed = change(*task) || changed;
    if (!changed) return false;
    CheckRedDotStatus();
    SaveDailyTaskInfo();
    return true;
}

bool DailyTaskList::UpdateDailyTaskInfo(EDayWorkLogicType kind, int key, int amount) {
    return ChangeCounting([=](DailyTaskInfo& task) {
        const StaticDayWork& row = *task.static_daywork();
        // A row with ID 0 accepts any key; otherwise the key has to match exactly.
        if (row.logic_type() != kind || (row.progress_id() != 0 && row.progress_id() != key)) return false;
        if (task.IsComplete() || !task.IsMeetExtraCondition()) return false;
        if (task.IsEnableTemporaryProgress()) {
            task.UpdateTemporaryProgress(amount);
            // Nothing that gets stored has changed yet, so no save is asked for.
            // HandleTaskInfoTemporaryProgress reports the change later.
            return false;
        }
        task.UpdateProgress(amount);
        return true;
    });
}

bool DailyTaskList::ResetDailyTaskInfo(EDayWorkLogicType kind) {
    return ChangeCounting([=](DailyTaskInfo& task) {
        // Completed tasks keep their progress, so a reward once earned can't be lost again.
        if (task.static_daywork()->logic_type() != kind || task.IsComplete()) return false;
        task.ResetProgress();
        return true;
    });
}

void DailyTaskList::HandleTaskInfoTemporaryProgress() {
    ChangeCounting([](DailyTaskInfo& task) { return task.HandleTemporaryProgress(); });
}

void DailyTaskList::DiscardTaskInfoTemporaryProgress() {
    // Goes over the waiting tasks too, as Sort may have moved a task with leftover progress out of
    // the active ones.
    for (const auto& task : tasks_) task->ClearTemporaryProgress();
}

// --- Exchanging a task

EInitiativeRefreshType DailyTaskList::CheckInitiativeRefreshType() const {
    IntList paid;
    Constants().constant_value_vector(ConstantId::kPaidTaskExchanges, paid);
    // The values are indexed by the kind of exchange, so they have to follow the order of the
    // enum.
    const int limits[] = {ConstantValue(ConstantId::kFreeTaskExchanges),
                          ConstantValue(ConstantId::kVideoTaskExchanges), EntryOr0(paid, 0)};
    // The order is the preference, and -1 means no limit. If the only free exchange is used and
    // none of 2 by video, the answer is kRefreshByVideo. Without an entry for gems the limit is 0,
    // which rules them out.
    for (EInitiativeRefreshType kind : {kRefreshFree, kRefreshByVideo, kRefreshByGems})
        if (limits[kind] == -1 || refreshes_[kind] < limits[kind]) return kind;
    return kNoRefresh;
}

bool DailyTaskList::IsUnderWay(const DailyTaskInfo* task) const {
    // The pointer is only compared at first and used after it was found in the list, so a task of
    // an earlier deal can be asked about without touching it.
    return std::ranges::any_of(tasks_, [task](const auto& listed) { return listed.get() == task; }) &&
           !task->IsComplete();
}

const StaticDayWork* DailyTaskList::DrawExchange(const DailyTaskInfo* task) const {
    if (!IsUnderWay(task)) return nullptr;
    std::vector<int> dealt;
    // The task's own row is excluded as well, so an exchange brings a different task that isn't in
    // the day's list yet.
    for (const auto& listed : tasks_) dealt.push_back(listed->static_daywork()->id());
    const Tasks drawn = RandomTasksByDifficulty(task->static_daywork()->grade_type(), dealt, 1);
    return drawn.empty() ? nullptr : drawn.front()->static_daywork();
}

bool DailyTaskList::ExchangeTask(DailyTaskInfo* task, const StaticDayWork* drawn,
                                 EInitiativeRefreshType kind) {
    // Asked again because the day may have changed, or the task been completed, since
    // DrawExchange. `drawn` must not be null.
    if (!IsUnderWay(task)) return false;
    task->Reset(drawn);
    task->SetHasRefresh();
    // This call also saves the new task, which is why `kind` has to be one of the three real
    // kinds.
    IncreaseInitiativeRefreshTimes(kind);
    return true;
}

// Replaces the task without using up an exchange or marking it as exchanged. Saving is left to the
// caller.
bool DailyTaskList::RefreshTask(DailyTaskInfo* task) {
    const StaticDayWork* drawn = DrawExchange(task);
    if (drawn) task->Reset(drawn);
    return drawn != nullptr;
}

void DailyTaskList::IncreaseInitiativeRefreshTimes(EInitiativeRefreshType kind) {
    if (kind < kRefreshFree || kind > kRefreshByGems) return;
    ++refreshes_[kind];
    SaveDailyTaskInfo();
}

// --- Rewards

bool DailyTaskList::HasRewardToGet() const {
    for (const auto& task : Counting())
        if (task->IsComplete() && !task->is_reward_got()) return true;
    // The cycle reward depends on all tasks of the day, while the loop above looks only at the
    // active ones.
    return GetTodayTaskFinishNum() >= kTasks && !is_cycle_reward_got_;
}

void DailyTaskList::CheckRedDotStatus() const {
    if (IsOpen()) RedDotMgr::GetInstance()->ResetRedDotState(red_dot::kDailyTaskReward, HasRewardToGet());
}

void DailyTaskList::Sort() {
    const auto is_taken = [](const auto& task) { return task->is_reward_got(); };
    const auto waiting = tasks_.begin() + std::ssize(Counting());
    const auto taken = std::find_if(tasks_.begin(), waiting, is_taken);
    const auto next = std::find_if_not(waiting, tasks_.end(), is_taken);
    // Nothing to do if no active task is paid, or if all waiting ones are.
    if (taken == waiting || next == tasks_.end()) return;
    // Moves one pair per call. Afterwards `taken` points to the task that came up, and `next` to
    // the paid one.
    std::iter_swap(taken, next);
    // Since the task was dealt, the last keys may have been won, or the last upgrades bought.
    if (!(*taken)->IsNoLimit()) RefreshTask(taken->get());
}

int DailyTaskList::GetTodayTaskFinishNum() const {
    return static_cast<int>(
        std::ranges::count_if(tasks_, [](const auto& task) { return task->IsComplete(); }));
}

bool DailyTaskList::IsTodayTaskAllComplete() const {
    // Without the first test, an empty list would count as all done, as 0 equals 0.
    return !tasks_.empty() && GetTodayTaskFinishNum() == std::ssize(tasks_);
}

void DailyTaskList::GetTaskCycleReward() {
    // Only marks it as taken; the caller pays it. The mark also lets the next day move the cycle
    // on.
    is_cycle_reward_got_ = true;
    SaveDailyTaskInfo();
}

// Runs from 1 to kCycleSteps and starts over: if there were 7 steps, day 7 would give 7 and day 8
// (8 - 1) % 7 + 1 = 1. Days below 1 count as 1.
int DailyTaskList::cycle_step() const { return (std::max(cycle_day_, 1) - 1) % kCycleSteps + 1; }

const RewardInfo* DailyTaskList::CycleReward(int step) {
    IntList rewards;
    Constants().constant_value_vector(ConstantId::kDailyTaskRewards, rewards);
    // Steps start at 1, the entries of the list at 0.
    return PlayerLists::GetRewardList()->reward(EntryOr0(rewards, step - 1));
}

// --- Reports

void DailyTaskList::ReportTryToRefreshTask(int task, EInitiativeRefreshType kind, bool success) {
    Growth().Report(FeatureId::kDailyTaskRefresh,
                    {{ParamId::kFailed, success ? 0 : 1},
                     {ParamId::kTask, task},
                     {ParamId::kTaskRefreshKind, kind == kNoRefresh ? kRefreshByGems : kind}});
}

void DailyTaskList::ReportFinishTodayCycleTask() const {
    // Reports the running day, which keeps growing, rather than the step within the cycle.
    Growth().Report(FeatureId::kDailyTaskCycleDone, {{ParamId::kDayWorks, cycle_day_}});
}

void DailyTaskList::ReportFinishDailyTask(int task, EDayWorkGradeType grade) {
    // Whatever is neither easy nor medium is reported as 2.
    const int kind = grade == DayWorkGrade::kEasy ? 0 : grade == DayWorkGrade::kMedium ? 1 : 2;
    Growth().Report(FeatureId::kDailyTaskDone, {{ParamId::kTask, task}, {ParamId::kTaskKind, kind}});
}

void DailyTaskList::ReportTaskCurrencyReward(int gems, int coins, bool of_cycle) {
    constexpr int kGemsOfCycle = 44, kGemsOfTask = 14, kCoinsOfCycle = 41, kCoinsOfTask = 7;
    // Amounts of 0 are not reported; a reward with both currencies makes two reports.
    if (gems > 0)
        Growth().Report(FeatureId::kGemsGot, {{ParamId::kGemSource, of_cycle ? kGemsOfCycle : kGemsOfTask}},
                        true, gems);
    if (coins > 0)
        Growth().Report(FeatureId::kCoinsGot,
                        {{ParamId::kCoinSource, of_cycle ? kCoinsOfCycle : kCoinsOfTask}}, true, coins);
}
