/*
 * Holds the progress of one strategy: its window, the trigger between runs, the pause, and the
 * counts of loops and runs. StartStrategy starts window and trigger and leaves the pause
 * unstarted, which is how StrategyList recognises a window whose end it hasn't handled yet. Units
 * and lengths come from the current rules and aren't stored.
 */
#include "Implementary/Data/Dynamic/Growth/StrategyTag.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/SolutionInfo.h"
#include "Implementary/Data/Dynamic/Growth/StrategyInfo.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/TimeLeft.h"

// Leaves the spans unstarted, so StartStrategy or a successful read through Fields must follow
// before the tag is of use.
StrategyTag::StrategyTag(StrategyInfo* strategy, SolutionInfo* solution)
    : strategy_(strategy), solution_(solution), cur_life_count_(strategy->real().life_count()) {
    const GrowthStrategy& rules = strategy->real();
    window_.Set(rules.active_type(), rules.active_data());
    trigger_.Set(rules.trigger_type(), rules.trigger_data());
    TakePause();
}

StrategyTag::~StrategyTag() = default;

void StrategyTag::TakePause() {
    // An interval type of 0 in the solution hands the choice to the strategy, so a solution can't
    // ask for kRuns itself.
    if (const GrowthSolution& own = solution_->real(); own.interval_type() != 0)
        pause_.Set(own.interval_type(), own.interval_data());
    else
        pause_.Set(strategy_->real().interval_type(), strategy_->real().interval_data());
}

void StrategyTag::ResetStrategy() {
    cur_loop_count_ = strategy_->real().loop_count();
    run_times_ = 0;
    for (StrategySpan* span : {&window_, &trigger_, &pause_}) span->Forget();
}

void StrategyTag::StartStrategy() {
    ResetStrategy();
    // ChangeSolution may have left the former solution's pause in place; a new loop needs the
    // current one.
    TakePause();
    window_.Restart();
    trigger_.Restart();
    strategy_->WriteDevLog("", "StartStrategy -> count:" + std::to_string(cur_loop_count_));
}

void StrategyTag::ResetActive() {
    window_.Restart();
    run_times_ = 0;
    Strategies().SaveStrategies();
}

void StrategyTag::RunSolution() {
    ++run_times_;
    // The next run has to wait for the trigger's full length again.
    trigger_.Restart();
    // Has an effect only if the window is measured in runs. Saving is up to the caller.
    window_.Count(StrategySpan::kRuns);
    strategy_->WriteDevLog("", "RunSolution, run_times : " + std::to_string(run_times_));
}

// A pause goes on with the new length if its unit stays the same, or both units are times. Otherwise its
// start means nothing any more.
void StrategyTag::ChangeSolution(SolutionInfo* solution) {
    const StrategySpan before = pause_;
    // Must be asked before TakePause changes the unit and length.
    const bool was_pausing = CheckInterval();
    solution_ = solution;
    TakePause();
    // TakePause keeps the start. So a pause of 2 hours that has run for 90 minutes is over if the
    // new solution allows only 1 hour.
    if (!pause_.IsStarted() || before.unit() == pause_.unit() || (before.IsTime() && pause_.IsTime())) return;
    // The last case restores the old pause so that it still counts as started. If it were
    // forgotten, StrategyList would end the window, and send the event, a second time.
    if (was_pausing)
        pause_.Restart();
    else if (CheckActive())
        pause_.Forget();
    else
        pause_ = before;  // the pause is over, and stays over until the loop ends
}

bool StrategyTag::Count(StrategySpan::Unit unit) {
    bool has_counted = false;
    // One event may count for several spans, such as a passed level for both window and trigger.
    for (StrategySpan* span : {&window_, &trigger_, &pause_}) has_counted |= span->Count(unit);
    return has_counted;
}

bool StrategyTag::Fields(RecordFields& fields) {
    // Loop count, window, trigger, run count, pause and life count. Reading and writing share this
    // order, so moving a line changes the stored format.
    constexpr int kCount = 6;
    if (fields.IsReading() && fields.Left() < kCount) return false;
    fields.Int(cur_loop_count_);
    if (!window_.Field(fields) || !trigger_.Field(fields)) return false;
    if (!pause_.Field(fields.Int(run_times_))) return false;
    fields.Int(cur_life_count_);
    return true;
}

// --- Count-downs

std::string StrategyTag::GetActiveTimeStr() const { return Texts().time_str(GetActiveLeftSecs(), false); }
// Spans counted in levels, logins or runs have 0 seconds left here even while they run.
std::string StrategyTag::GetIntervalTimeStr() const { return Texts().time_str(GetIntervalLeftSecs(), false); }
float StrategyTag::GetActiveTimeUpdateDelta() const {
    return Utils::SecondsUntilTextChanges(GetActiveLeftSecs());
}
float StrategyTag::GetIntervalTimeUpdateDelta() const {
    return Utils::SecondsUntilTextChanges(GetIntervalLeftSecs());
}
bool StrategyTag::IsNearlyActiveTimeOut() const { return Utils::IsLastMinute(GetActiveLeftSecs()); }
bool StrategyTag::IsNearlyIntervalTimeOut() const { return Utils::IsLastMinute(GetIntervalLeftSecs()); }
