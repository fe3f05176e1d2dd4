// Teaches the game: scripted tutorials by their TutorId, walkthroughs of new dishes, and a hand for an idle
// cook. One tutorial or walkthrough runs at a time, and never outlives its screen.
//
// TutorConditions.cpp says when a tutorial may start, TutorTriggers.cpp where the game tries to start it, and
// the tables of TutorSteps.h what it shows. What the player has passed is kept by UserInfo.
#pragma once

#include <memory>
#include <vector>

#include "Core/Callback.h"
#include "engine/base/Object.h"

class GameFoodMission;
class MachineInfo;
class MainFoodInfo;
class TutorRunner;
class Walkthrough;
struct TutorStep;

// How a tutorial is run. Every callback may be empty.
struct TutorRun {
    std::function<void(int step)> on_step;     // before `step` is shown
    std::function<bool(int step)> check_step;  // false: the tutorial stops until the caller ends it
    Callback on_end;                           // runs once, unless the tutorial is cancelled
    float delay = 0;                           // seconds before the first step
    bool allow_outside = false;                // a touch beside a tip's hole ends the tutorial as passed
    Callback on_timeout;
    float timeout = 0;  // seconds for each step; 0: none
};

class TutorManager : public Object {
public:
    TutorManager();
    ~TutorManager() override;

    // Lets scripts and tests switch tutorials off. Unlike the developers' switch, loading a player doesn't
    // reset it.
    static inline bool is_switched_off = false;
    static bool IsOff();

    // --- Scripted tutorials
    int running_tutor() const;             // 0: none
    bool IsTutorRunning(int tutor) const;  // 0: any
    bool IsTutorRunningStep(int tutor, int step) const { return IsTutorRunning(tutor) && step_ == step; }
    bool IsTutorRunningStepPass(int step) const { return IsTutorRunning(0) && step < step_; }
    bool GuardsScreen() const;  // no touch and no back key gets past the overlay

    static bool IsTutorLimit(int tutor);                  // true: the tutorial may not start now
    static bool IsTutorLimitProp(int tutor);              // true: a booster's use may not be taught again
    bool CheckTutor(int tutor, const TutorRun& run);      // returns whether the tutorial starts
    bool CheckTutorProp(int tutor, const TutorRun& run);  // like CheckTutor, but asks IsTutorLimitProp
    void FulfilTutor(int tutor);                          // marks it as passed, and ends it if it runs
    void CancelTutor();                                   // ends the tutorial, which doesn't count as passed

    // --- Try to start a tutorial (TutorTriggers.cpp). True: one has started.
    bool CheckPlayTutor();                          // before a level; if true, the tutorial starts the level
    bool CheckPropTutor(const Callback& on_end);    // on the chapter screen
    bool CheckProgressTutor(const Callback& next);  // on the map; `next` runs once either way

    // --- New dishes
    bool CheckNewFoodTutor(GameFoodMission* order, MainFoodInfo* dish);
    MainFoodInfo* new_food() const;  // the dish being taught, or null
    bool IsNewFoodTutorRunning() const { return new_food() != nullptr; }
    int new_food_step() const;
    bool IsTutorFoodByMakingTimeMachine(const MachineInfo* machine) const;  // the dish being taught needs it
    void ClearTutorNewFoodIds();

    // --- The hand that helps an idle cook (CookingHints.cpp)
    bool CheckCurMissionTutor();  // returns whether the hand points somewhere now
    static void ClearCurMissionTutor();

private:
    bool Start(int tutor, bool (*is_limited)(int), const TutorRun& run);
    void RunTutor(int step);
    void HandleTutor(const TutorStep& step, int looks_left);
    void Act(const TutorStep& step);
    void Advance();
    void Finish();

    Ref<TutorRunner> runner_;
    std::unique_ptr<Walkthrough> walkthrough_;
    int tutor_ = 0, step_ = -1;
    TutorRun run_;
    bool is_acting_ = false;
};
