// The mini cooking game on its own screen.
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/Machine/MiniFoodVector.h"
#include "Implementary/GameObject/MakingFood/MiniMakingFood.h"
#include "Implementary/Screen/Play/Mini/MinCookingGame.h"
#include "tests/game/Screen/Play/LevelScreen.h"

namespace {

// Plays the small cooking game from its announcing card to its result, and checks the tray, the
// flying dishes and coins, the prize and the energy. Announce arranges the level and presses
// start; after that a test taps dishes through Tap, reads the tray, or calls the view behind Stand
// directly. Times are measured in frames by SecsUntil, so the length of an animation is part of
// what is tested.
class MiniKitchen : public LevelScreen {
protected:
    static constexpr int kLevel = 160001, kPrize = 3;

    void Announce(Cells cells = {}) {
        // insert leaves keys alone that are already there, so a cell that a test passes in wins
        // over the default here.
        cells.insert({{"CellMaxSize", 3}, {"Limit", 2}, {"MissionsSize", 2}, {"FoodsSize", 6}});
        Arrange(cells, kLevel, 0);
        ASSERT_TRUE(Script("ledger\nmini kitchen\ntap Panel_info/Button_start"));
    }
    static MinCookingGame* Stand() { return Views().GetExistMinCookingGame(); }
    static MiniFoodVector& Tray() { return *Machines().mini_food_vector(); }
    static bool Tap(const MainFoodInfo* dish) {
        return Slots().mini_makingfood(dish->static_mainfood()->id())->TouchFood();
    }
    static MainFoodInfo* NotIn(const GameFoodMission& order) {
        // The loop has no bound of its own: it relies on the kitchen having a dish that the order
        // lacks.
        for (int i = 0;; ++i)
            if (MainFoodInfo* dish = Slots().mini_makingfood_for_index(i)->main_food();
                !order.ExistMissionFoods({dish}))
                return dish;
    }
    float SecsUntil(const std::function<bool()>& is_so) {
        // The count starts at -2, so the first two checks are not taken as time. A condition that
        // holds at the 74th check gives 72 frames, which is 1.2 seconds. If it never holds, the
        // test fails but a number still comes back.
        int frames = -2;
        EXPECT_TRUE(Until([&] { return ++frames, is_so(); }, 10));
        return static_cast<float>(frames) / 60;
    }
    static int Prizes() { return Boosters().game_prop(kPrize)->prop_info()->GetProp(); }
};

TEST_F(MiniKitchen, ThePlayWaitsForTheCardAndCanBeLeftForNothing) {
    const int energy = Player().energy();
    Announce();
    ASSERT_TRUE(Script("wait for Panel_start_tip\nexpect no Image_food_1"));
    bool ran_behind_card = false;
    // The flag gathers what was seen at each check while the card is up, as a single look at the
    // end would miss a level that ran for a moment.
    Until([&] {
        ran_behind_card |= Level().is_level_running();
        return !In(Hud(), "Panel_start_tip")->Visible();
    });
    EXPECT_FALSE(ran_behind_card);
    EXPECT_FALSE(User().ExistGameUnfinishedLevel()) << "a killed game would cost energy at its next start";
    ASSERT_TRUE(Script("wait for Image_food_8\ntap Image_pause\ntap pause/Button_back\nwait for GameMap"));
    EXPECT_EQ(Player().energy(), energy);
    EXPECT_EQ(PlayerLists::GetMapList()->GetCurMap()->static_map()->id(), 1);
}

TEST_F(MiniKitchen, AWrongTrayTakesNothingUntilItIsEmptied) {
    Announce();
    const GameFoodMission* order = NextGuest();
    ASSERT_TRUE(order && Tap(NotIn(*order)));
    // The tap was accepted, but the tray refuses a touch until the dish has landed.
    EXPECT_FALSE(Tray().TouchVector()) << "with the dish still in the air";
    bool took_a_dish = false;
    // Tries the right dish again at each check for as long as the tray holds something. The tray
    // is looked at first, so a tap that would rightly succeed after the emptying is not counted.
    const auto is_emptied = [&] {
        if (Tray().GetFoodsNum() == 0) return true;
        took_a_dish |= Tap(order->GetMissionFood(0));
        return false;
    };
    EXPECT_NEAR(SecsUntil(is_emptied), 1.2, 0.1);
    EXPECT_FALSE(took_a_dish);
    Play(1);
    // The count of foods drops to zero first; the picture on the tray is looked for a second
    // later.
    EXPECT_TRUE(Tray().GetFoodItem(0)->Children().empty());

    ASSERT_TRUE(Tap(order->GetMissionFood(0)));
    // The dish flies as a node of its own, which is gone after 0.4 seconds and leaves one child on
    // the tray.
    EXPECT_TRUE(In(Stand(), "PushFood_Mini0"));
    Play(0.4f);
    EXPECT_FALSE(In(Stand(), "PushFood_Mini0"));
    EXPECT_EQ(Tray().GetFoodItem(0)->Children().size(), 1u);
}

TEST_F(MiniKitchen, EveryPaymentIsCountedAndOnlyCoinsForTheGoalFly) {
    Announce({{"ObjectiveType", kObjectiveFood}});
    ASSERT_TRUE(NextGuest());
    // Taken once the guest is there, so that later differences come from the coins alone.
    const size_t on_hud = Hud()->editor_root()->Children().size();
    int paid = 0;
    for (int guest = 0; guest < 2; ++guest)
        Stand()->GetReward(
            0, 30, [&] { ++paid; }, false);
    // Both callbacks come after about a second although no node was added to the HUD for them.
    EXPECT_NEAR(SecsUntil([&] { return paid == 2; }), 1, 0.05);
    EXPECT_EQ(Hud()->editor_root()->Children().size(), on_hud);

    Stand()->GetReward(
        0, 30, [&] { ++paid; }, true);
    // At 1.1 seconds the coin is still on its way: it is one more child of the HUD, and its
    // callback has not come yet.
    Play(1.1f);
    EXPECT_EQ(Hud()->editor_root()->Children().size(), on_hud + 1);
    EXPECT_EQ(paid, 2);
    Play(2);
    EXPECT_EQ(paid, 3);
    EXPECT_EQ(Hud()->editor_root()->Children().size(), on_hud);
}

TEST_F(MiniKitchen, ADishWithNowhereToFlyArrivesAtOnce) {
    Announce({{"StartTime", 5}});
    ASSERT_TRUE(Script("wait for Panel_start_tip"));
    int arrived = 0;
    Stand()->BingoMiniFood(
        Tray().GetFoodItem(0), 0, [&] { ++arrived; }, 0.5f);  // nobody has ordered yet
    Stand()->PushMissionFood(nullptr, 0, [&] { ++arrived; });
    // No frame is played between the calls and this check, so both callbacks have to run inside
    // the calls. A caller that waits for one would otherwise hang.
    EXPECT_EQ(arrived, 2);
}

TEST_F(MiniKitchen, AWinPaysWhatItShowsAndALossCostsNothing) {
    const LevelInfo& level = *PlayerLists::GetLevelList()->level(kLevel);
    const int energy = Player().energy(), prizes = Prizes(), gems = Gems();
    Announce();
    ASSERT_TRUE(Script("play level\nwait for result_success\nwait 2"));
    // Both ways out are pressed with no frame in between, and the prize must still grow by just
    // one.
    for (const char* way : {"result_success/Button_continue", "result_success/Image_back"})
        In<Widget>(Stand(), way)->Press();
    ASSERT_TRUE(Script("wait for Loading"));
    EXPECT_EQ(Screens().appoint_state_, EScreenAppointStateType_WonContinue);
    ASSERT_TRUE(Script("wait for GameMap"));
    EXPECT_EQ(Prizes(), prizes + 1);
    EXPECT_EQ(Gems(), gems);

    // The second play starts from the prize already won, so the sums below are compared with the
    // values from before the first.
    Announce({{"WaitingTime", 2}});
    ASSERT_TRUE(Script("wait for Image_pause\ntap result_faild/Button_replay\nwait for Loading"));
    EXPECT_EQ(Screens().appoint_state_, EScreenAppointStateType_LostQuit);
    EXPECT_EQ(level.cur_grade_failed_num, 1);
    EXPECT_EQ(Player().energy(), energy);
    EXPECT_EQ(Prizes(), prizes + 1);
}

TEST_F(MiniKitchen, TheSecondPlayHasItsDishesAndAWayOut) {
    ASSERT_TRUE(Script("views kept"));
    // With the views kept, the second round meets what the first one left behind; it has to reach
    // its dishes and the map again.
    for (int play = 0; play < 2; ++play) {
        Announce();
        ASSERT_TRUE(
            Script("wait for Image_food_8\nplay level\ntap result_success/Button_continue\nwait for "
                   "GameMap\nwait for no Loading\nwait 1"))
            << play;
    }
}

}  // namespace
