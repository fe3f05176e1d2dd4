// Teaches the game: scripted tutorials by their TutorId, walkthroughs of new dishes, and a hand for an idle
// cook. One tutorial or walkthrough runs at a time, and never outlives its screen.
//
// TutorConditions.cpp says when a tutorial may start, TutorTriggers.cpp where it is tried, and the tables of
// TutorSteps.h what it shows. What the player has passed is kept by UserInfo.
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
    std::function<void(int step)> on_step;     // before it is shown
    std::function<bool(int step)> check_step;  // false: it stays at that step until its owner ends it
    Callback on_end;                           // once, unless it is cancelled
    float delay = 0;                           // seconds before the first step
    bool allow_outside = false;                // a touch beside a tip's hole ends it as passed
    Callback on_timeout;
    float timeout = 0;  // seconds for each step; 0: none
};

class TutorManager : public Object {
public:
    TutorManager();
    ~TutorManager() override;

    // For scripts and tests: like the developers' switch, but it outlasts the loading of a player.
    static inline bool is_switched_off = false;
    static bool IsOff();

    // --- Scripted tutorials
    int running_tutor() const;             // 0: none
    bool IsTutorRunning(int tutor) const;  // 0: any
    bool IsTutorRunningStep(int tutor, int step) const { return IsTutorRunning(tutor) && step_ == step; }
    bool IsTutorRunningStepPass(int step) const { return IsTutorRunning(0) && step < step_; }
    bool GuardsScreen() const;  // no touch and no back key gets past the overlay

    static bool IsTutorLimit(int tutor);                  // it may not start now
    static bool IsTutorLimitProp(int tutor);              // the use of a booster may not be taught again
    bool CheckTutor(int tutor, const TutorRun& run);      // whether it starts
    bool CheckTutorProp(int tutor, const TutorRun& run);  // by IsTutorLimitProp
    void FulfilTutor(int tutor);                          // marks it as passed, and ends it if it runs
    void CancelTutor();                                   // ends what runs, without marking it as passed

    // --- Where tutorials are tried (TutorTriggers.cpp). True: one has started.
    bool CheckPlayTutor();                          // before a level, which it then starts itself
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
    bool CheckCurMissionTutor();  // whether it points somewhere now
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
