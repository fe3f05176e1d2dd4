// Leads the player through a dish that is new in the level: a tip for each tap, with the level paused, until
// the dish is served. The level only runs while something cooks. After each tap and each wait the next step
// is read from the kitchen.
#pragma once

#include <vector>

#include "Core/Ids.h"
#include "Implementary/GameObject/Tutor/DishWay.h"
#include "Implementary/Screen/Menu/Tutor/Tip.h"

class GameFoodMission;
class MainFoodInfo;
class TutorRunner;

class Walkthrough {
public:
    explicit Walkthrough(TutorRunner& runner) : runner_(runner) {}

    bool Start(GameFoodMission& order, MainFoodInfo& dish);  // false: `dish` needs no walkthrough now
    void Cancel();                                           // the dish stays untaught
    bool EndWithLevel();                                     // ends the walkthrough if play is over or lost
    void ForgetDishes() { shown_dishes_.clear(); }

    MainFoodInfo* dish() const;
    int step() const { return static_cast<int>(step_); }

private:
    bool IsDue(MainFoodInfo& dish, int level) const;
    void Choose();
    void HandleNewFoodTutor(DishStep step);
    void Wait(bool is_new);
    GameObject* FindTarget();
    TutorTip TipFor(const GameObject* target) const;
    void Act(GameObject* target);
    void NoteShown();
    void Complete();

    TutorRunner& runner_;
    MainFoodInfo* dish_ = nullptr;  // owned by the player's list of dishes
    Weak<GameFoodMission> order_;
    DishStep step_ = DishStep::None;
    std::vector<int> shown_dishes_;  // since the level was entered
    int tips_ = 0;
    float waited_secs_ = 0;
    int toppings_ = 0;  // pointed at so far
};
