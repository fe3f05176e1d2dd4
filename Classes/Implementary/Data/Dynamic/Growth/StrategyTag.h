// A growth strategy while it runs: in its window, or in the pause after it. Time alone closes a window or
// ends a pause, but the tag moves on to its pause or next window only when somebody asks StrategyList for the
// strategy.
//
// Any function of StrategyList that isn't const may remove a tag, which then has no time left. So look the
// tag up again by its strategy's id, or hold a Ref.
#pragma once

#include <string>

#include "Implementary/Data/Dynamic/Growth/StrategySpan.h"
#include "engine/base/Object.h"

class SolutionInfo;
class StrategyInfo;

struct StrategyTag : Object {
    StrategyTag(StrategyInfo* strategy, SolutionInfo* solution);
    ~StrategyTag() override;
    StrategyInfo& strategy() const { return *strategy_; }
    SolutionInfo& solution() const { return *solution_; }

    // --- The window
    bool CheckActive() const { return window_.IsRunning(); }
    bool CheckTrigger() const { return trigger_.IsStarted() && !trigger_.IsRunning(); }
    void ResetActive();                                                  // restarts the window, and saves
    const std::string& active_start() const { return window_.start(); }  // a date text; empty: no window
    float GetActiveLeftSecs() const { return static_cast<float>(window_.SecondsLeft()); }
    std::string GetActiveTimeStr() const;
    float GetActiveTimeUpdateDelta() const;  // seconds until GetActiveTimeStr changes
    bool IsNearlyActiveTimeOut() const;

    // --- The pause. It counts from the window's end, however late that was noticed.
    bool IsStartInterval() const { return pause_.IsStarted(); }
    bool CheckInterval() const { return pause_.IsRunning(window_.SecondsOver()); }
    float GetIntervalLeftSecs() const {
        return static_cast<float>(pause_.SecondsLeft(window_.SecondsOver()));
    }
    std::string GetIntervalTimeStr() const;
    float GetIntervalTimeUpdateDelta() const;
    bool IsNearlyIntervalTimeOut() const;

private:
    friend class StrategyList;

    void StartStrategy();  // starts a new loop
    void ResetStrategy();
    bool HasNextLoop() const { return cur_loop_count_ == -1 || cur_loop_count_ > 1; }
    void RunSolution();
    void ChangeSolution(SolutionInfo* solution);
    void TakePause();
    bool Count(StrategySpan::Unit unit);
    // Reads or writes the fields that follow the ids of strategy and solution. False: the stored fields don't
    // fit the strategy's current rules.
    bool Fields(RecordFields& fields);

    Ref<StrategyInfo> strategy_;
    Ref<SolutionInfo> solution_;
    int cur_life_count_;  // -1: FinishStrategyTag ends only the loop
    int cur_loop_count_ = 0;
    int run_times_ = 0;  // in this window
    StrategySpan window_, trigger_, pause_;
};
