// The scripted tutorials.
#pragma once

#include "Core/Callback.h"
#include "engine/base/Object.h"

class GameFoodMission;
class MainFoodInfo;

// How one is run. Every callback may be empty.
struct TutorRun {
    std::function<void(int step)> on_step;     // before it is shown
    std::function<bool(int step)> check_step;  // whether it may go on
    Callback on_end;
    float delay = 0;             // seconds before the first step
    bool allow_outside = false;  // a touch beside a tip's hole answers it too
    Callback on_timeout;
    float timeout = 0;  // seconds for each step; 0: none
};

class TutorManager : public Object {
public:
    bool IsTutorRunning(int tutor) const;             // 0: any
    bool CheckTutor(int tutor, const TutorRun& run);  // whether it starts
    bool CheckPlayTutor(const Callback& done);        // before a level; true: it starts the level itself
    bool CheckProgressTutor(const Callback& done);    // on the map
    bool IsTutorRunningStep(int tutor, int step) const;
    void FulfilTutor(int tutor);

    // --- New dishes, and the hand that helps an idle player
    bool IsNewFoodTutorRunning() const;
    bool CheckNewFoodTutor(GameFoodMission* order, MainFoodInfo* dish);
    void ClearTutorNewFoodIds();
    bool CheckCurMissionTutor();  // false also while hints are blocked
    void ClearCurMissionTutor();
};
