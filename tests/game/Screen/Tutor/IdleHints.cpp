// The hand that shows an idle cook the next tap.
#include <algorithm>

#include "tests/game/Restaurants.h"
#include "tests/game/Screen/Tutor/Taught.h"

#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodList.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/GameObject/BaseFood/BaseFoodCollection.h"
#include "Implementary/GameObject/BaseFood/GameBaseFood.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Machine/ProcessMachine.h"
#include "Implementary/GameObject/MakingFood/ProcessMakingFood.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Implementary/GameObject/Tutor/DishWay.h"

// Plays one level per chapter by following the idle hand and checks that it leads to a served
// dish. SetUp changes the level so that guests keep waiting and no rule ends it; the tests then
// choose what the guest orders. Cook asks for a hint, taps where the hand points and ends the
// hint, until an order is finished or its taps run out.
class IdleHints : public Taught, public testing::WithParamInterface<int> {
protected:
    static constexpr int kLevel = 12;

    void SetUp() override {
        Taught::SetUp();
        PassAllBut({});
        // With walkthroughs on, their own hands and panels would get between the tests and the
        // idle hint.
        User().is_close_tutors_ = true;  // no walkthroughs
        // Makes guests wait for ever and order one dish each, in a level without rules.
        const int id = PlayerLists::GetLevelList()->level(GetParam(), kLevel)->id();
        // Changes just the fields named here, in the one level whose id was looked up, and has to
        // run before the level is entered.
        Modify(*StaticLevelTbl::SharedStaticLevelTbl(),
               R"([{"ID": )" + std::to_string(id) +
                   R"(, "ObjectiveType": "{3,3,3}", "Objective": "{999,999,999}", "LimitType": "{2,2,2}",
                     "Limit": "{400,400,400}", "WaitingTime": "{9999,9999,9999}", "ConditionType": "{0,0,0}",
                     "MissionsSize": "{400,400,400}", "FoodsSize": "{400,400,400}", "CellMaxSize": "{1,1,1}"}])");
    }
    static GameFoodMission* Guest() {
        // Gives null while there is no order or its guest isn't waiting yet, so callers poll it
        // with Until before they use it.
        GameFoodMission* order = Orders().GetTimeLowestPosMission();
        return order && order->IsMissionWaiting() ? order : nullptr;
    }
    static void BurnAllStoves() {
        for (const Ref<GameBaseFood>& food : BaseFoods().foods()) {
            GameMachine* stove = food->GetFoodProcessMachine();
            if (!stove || !stove->process_machine()->Burns()) continue;
            for (GameMakingFood* slot : stove->slots()) {
                ProcessMakingFood* place = slot->process_making_food();
                // Runs the slot through start, finish and failure in that order, so the food is
                // burnt at once without playing through the cooking time.
                place->StartMakingBaseFood(food->info());
                place->FinishMakingFood();
                place->MakingFaildFood();
            }
        }
    }
    // Cooks the dish for the next guest by tapping only where the hand points, and stops after `taps` taps.
    void Cook(MainFoodInfo* dish, int taps = 50) {
        constexpr float kLongestSecs = 40;
        ASSERT_TRUE(Until([] { return Guest(); }));
        // Replaces the guest's order. Later calls may find the same guest again if an earlier Cook
        // stopped before serving.
        Guest()->SetMissionFoods({dish});
        Guest()->RefreshMissionFoods(true);
        const int served = Orders().finished_num();
        std::string steps;
        const auto follow = [&] {
            // Running out of taps also counts as success, since a caller may want a dish left half
            // made. Only the time limit makes Cook fail here.
            if (Orders().finished_num() > served || taps == 0) return true;
            // Read before the tap, because the tap changes what the next step is. The numbers are
            // kept for the failure message.
            const DishStep step = DishWay(*dish, false).GetNewFoodCurTutorID();
            if (!Tutors().CheckCurMissionTutor()) return false;  // shows the hand at once, without a wait
            Tap(Overlay().editor_root()->Child("Node_hand")->Position());
            // Ends the hint so that the next round asks for a new one instead of tapping the old
            // place again.
            Overlay().EndHandTips();
            steps += " " + std::to_string(static_cast<int>(step));
            --taps;
            return false;
        };
        EXPECT_TRUE(Until(follow, kLongestSecs)) << dish->static_mainfood()->id() << ", steps" << steps;
    }
};

TEST_P(IdleHints, LeadToEachDishAlsoWhileAnotherIsBegun) {
    std::vector<MainFoodInfo*> dishes;
    PlayerLists::GetMainFoodList()->GetChapterConditionMainFoods(GetParam(), dishes, kLevel, kLevel, true);
    ASSERT_TRUE(Script("enter level " + std::to_string(GetParam()) + " " + std::to_string(kLevel) + " 1"));
    // An ASSERT inside Cook returns from Cook alone, so the loop has to look for failures itself.
    for (size_t i = 0; i < dishes.size() && !HasFailure(); ++i) {
        // Begins the dish with 1 to 4 taps: i = 0 gives 1, i = 3 gives 4 and i = 4 gives 1 again.
        // Then another dish is cooked to its end among the leftovers, and the first one once more.
        // With 5 dishes, i = 3 is followed by dish (3 + 3) % 5 = 1.
        Cook(dishes[i], 1 + static_cast<int>(i) % 4);
        Cook(dishes[(i + 3) % dishes.size()]);
        Cook(dishes[i]);
    }
}

TEST_P(IdleHints, AskNothingOfAStoveThatIsFullOfBurntFood) {
    constexpr float kSecs = 12;
    constexpr int kMostTaps = 20;
    std::vector<MainFoodInfo*> dishes;
    PlayerLists::GetMainFoodList()->GetChapterConditionMainFoods(GetParam(), dishes, kLevel, kLevel, true);
    ASSERT_TRUE(Script("enter level " + std::to_string(GetParam()) + " " + std::to_string(kLevel) + " 1"));
    for (MainFoodInfo* dish : dishes) {
        ASSERT_TRUE(Until([] { return Guest(); }));
        // Stoves are filled again for each dish, since the hints may have led to clearing them for
        // the one before.
        BurnAllStoves();
        Guest()->SetMissionFoods({dish});
        const int served = Orders().finished_num();
        int taps = 0;
        // The result is ignored on purpose: with burnt food in the way the dish may not get served
        // in time, and that is allowed. What counts is that the hand doesn't keep asking for taps.
        Until(
            [&] {
                // Stops at the 21st tap, one over the limit, which is enough for the check after
                // the loop to fail.
                if (Orders().finished_num() > served || taps > kMostTaps) return true;
                if (!Tutors().CheckCurMissionTutor()) return false;
                Tap(Overlay().editor_root()->Child("Node_hand")->Position());
                Overlay().EndHandTips();
                ++taps;
                return false;
            },
            kSecs);
        EXPECT_LE(taps, kMostTaps) << dish->static_mainfood()->id();
    }
}

INSTANTIATE_TEST_SUITE_P(Chapters, IdleHints, testing::ValuesIn(Restaurants()),
                         testing::PrintToStringParamName());
