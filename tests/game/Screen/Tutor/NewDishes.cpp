/*
 * Plays levels that introduce new dishes and checks the walkthroughs shown there: their steps,
 * what starts them and what ends them. A script line enters the level, then Follow waits for a
 * walkthrough, obeys its hand until it is over and returns the step numbers, leaving the taught
 * food's id in dish. Step and DishesOnTheirWay look at the kitchen and the orders without needing
 * a running walkthrough. The parameterised test repeats this for the levels of a whole restaurant.
 */
#include <algorithm>
#include "tests/game/Restaurants.h"
#include "tests/game/Screen/Tutor/Taught.h"

#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/BaseFood/GameBaseFood.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Machine/GameMachine.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/MatchMachine.h"
#include "Implementary/GameObject/MakingFood/GameMakingFood.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Implementary/GameObject/Tutor/DishWay.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "engine/run/Session.h"
#include "engine/run/Sight.h"

class NewDishes : public Taught {
protected:
    void SetUp() override {
        Taught::SetUp();
        // The empty list leaves no scripted tutorial to teach, so those can't mix with the
        // walkthroughs tested here.
        PassAllBut({});
    }

    // Follows the next walkthrough to its end, and returns its steps.
    std::vector<int> Follow() {
        std::vector<int> steps;
        // An empty result means that no walkthrough began in time. The field dish then keeps its
        // former value.
        if (!Until([] { return Tutors().IsNewFoodTutorRunning(); })) return steps;
        // Read while the walkthrough runs, because the tests look at it after the end.
        dish = Tutors().new_food()->static_mainfood()->id();
        Session session(*runner);
        // Polled until it returns true. A number is noted when it differs from the last one, so a
        // step seen in several polls counts once: 1, 1, 7, 7, 2 becomes 1, 7, 2.
        const auto step = [&] {
            if (!Tutors().IsNewFoodTutorRunning()) return true;
            if (steps.empty() || steps.back() != Tutors().new_food_step())
                steps.push_back(Tutors().new_food_step());
            return Hand::FollowTutorial(session), false;
        };
        // A fatal assertion can't be used in a function that returns a value, so a walkthrough
        // that hangs is reported here and its steps so far are still returned.
        EXPECT_TRUE(Until(step, 60)) << dish;
        return steps;
    }
    static int Step(int dish) {
        return static_cast<int>(DishWay(*Kitchen::Dish(dish), true).GetNewFoodCurTutorID());
    }
    // Counts running orders with all their foods still waiting. An order of two foods drops out
    // with the first one served, since 1 is no longer 2.
    static int DishesOnTheirWay() {
        return static_cast<int>(
            std::ranges::count_if(Orders().GetPosMissions(), [](const GameFoodMission* order) {
                return order->is_mission_state_running() &&
                       order->GetMissionWaitingCount() == order->GetMissionFoodsSize();
            }));
    }

    int dish = 0;
};

TEST_F(NewDishes, TheFirstBurgerIsMadeStepByStepAndCooksFaster) {
    ASSERT_TRUE(Script("enter level 1 1 1"));
    ASSERT_TRUE(UntilTip());
    // Measured during the walkthrough and again after it: 1.2 must grow back to 4, so the faster
    // cooking may not outlive the lesson.
    EXPECT_FLOAT_EQ(Kitchen::Machine(301)->GetCurMakingTime(), 1.2f);
    EXPECT_EQ(Follow(), (std::vector{1, 7, 2, 6, 8, 19}));
    EXPECT_EQ(dish, 201);
    EXPECT_FLOAT_EQ(Kitchen::Machine(301)->GetCurMakingTime(), 4);
    EXPECT_FALSE(Level().is_level_pause());
}

TEST_F(NewDishes, AToppingGetsOneTipAndIsTheNextStepOfItsDish) {
    ASSERT_TRUE(Script("enter level 1 3 1"));
    EXPECT_EQ(Follow(), std::vector{21});
    EXPECT_EQ(dish, 24);

    EXPECT_EQ(Step(201), 7);
    // Puts the burger straight into a slot, with no cooking. That alone must move dish 201 from
    // step 7 to 19, the step its walkthrough ended with above, and make the topping's own step
    // due.
    Kitchen::Machine(302)->slot(0)->Product(*Kitchen::Dish(201));
    EXPECT_EQ(Step(201), 19);
    EXPECT_EQ(Step(24), 12);
}

TEST_F(NewDishes, ASkipLeavesNothingBehindThatPausesTheLevelAgain) {
    ASSERT_TRUE(Script("enter level 1 1 1\nfollow tutorial 3\nwait for Panel_tips\nwait 3"));
    Kitchen::Dish(205)->CompleteTutor();
    Tap({1500, 700});
    EXPECT_FALSE(Tutors().GuardsScreen());
    // This wait is meant to run out: a single pause seen within it fails the test.
    EXPECT_FALSE(Until([] { return Level().is_level_pause(); }, 8));
}

TEST_F(NewDishes, ABorrowedKitchenTeachesOnlyWhatWasntWonAtHome) {
    // The stars are written to the home level, while the borrowed one is entered. With 0 the
    // walkthrough must start, with 1 the wait must run out.
    for (const int stars : {0, 1}) {
        PlayerLists::GetLevelList()->level(1, 1)->progress = stars;
        ASSERT_TRUE(Script("enter level 1500 1 1"));
        EXPECT_EQ(Until([] { return Tutors().IsNewFoodTutorRunning(); }, 8), stars == 0);
    }
}

TEST_F(NewDishes, TheEndOfTheLevelEndsItsWalkthrough) {
    ASSERT_TRUE(Script("enter level 1 1 1\nfollow tutorial 3"));
    Level().LevelFaild(false);
    ASSERT_TRUE(Script("wait 1\nexpect no Panel_tips\ntap Button_ok"));
    // The level entered after the loss has to run unpaused, which a walkthrough left over from the
    // lost one would prevent.
    EXPECT_TRUE(Until([] { return Level().is_level_running() && !Level().is_level_pause(); }));
}

TEST_F(NewDishes, AnIdleCookGetsAHandThatGoesAtTheNextUsefulTapOrWithTheLevel) {
    ASSERT_TRUE(Script("enter level 1 4 1"));
    ASSERT_TRUE(Until([] { return Overlay().IsHandShown(); }));
    Tap(Overlay().editor_root()->Child("Node_hand")->Position());
    EXPECT_FALSE(Overlay().IsHandShown());
    // The tap only sends the hand away for now; it must return after more idling, so that the end
    // of the level has a visible hand to remove.
    ASSERT_TRUE(Until([] { return Overlay().IsHandShown(); }));
    Level().LevelOver();
    EXPECT_FALSE(Overlay().IsHandShown());
}

class NewDishesOf : public NewDishes, public testing::WithParamInterface<int> {};

TEST_P(NewDishesOf, LeadsEachNewDishToItsGuest) {
    // Several foods may share a level, and the set makes sure that it is entered once.
    std::set<int> levels;
    for (const BaseFoodInfo* food : PlayerLists::GetBaseFoodList()->GetBaseFoodInfos(GetParam()))
        levels.insert(food->row().condition_level_id());
    int served = 0;
    for (const int level : levels) {
        ASSERT_TRUE(Script("enter level " + std::to_string(GetParam()) + " " + std::to_string(level) + " 1"));
        // A level can hold more than one walkthrough, so this goes on until none starts within the
        // wait.
        while (Until([] { return Tutors().IsNewFoodTutorRunning(); }, 8)) {
            const int waiting = DishesOnTheirWay();
            const std::vector<int> steps = Follow();
            // The lone tip of a topping serves nothing, so it is neither checked for a served
            // guest nor counted.
            if (steps == std::vector{21}) continue;
            EXPECT_EQ(steps.back(), 19) << dish << ": " << testing::PrintToString(steps);
            EXPECT_LT(DishesOnTheirWay(), waiting) << dish << ": " << testing::PrintToString(steps);
            ++served;
        }
    }
    // Without a minimum, a restaurant that starts no walkthrough would pass with nothing checked.
    EXPECT_GE(served, 2);
}

INSTANTIATE_TEST_SUITE_P(Chapters, NewDishesOf, testing::ValuesIn(Restaurants()),
                         testing::PrintToStringParamName());
