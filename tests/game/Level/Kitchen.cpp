// Tiles, machines and slots, tested by real touches.
#include "Implementary/GameObject/Machine/Kitchen.h"

#include "Core/Names/BoosterIds.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/GameObject/BaseFood/GameBaseFood.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/Machine/ProcessMachine.h"
#include "Implementary/GameObject/Machine/ProductMachine.h"
#include "Implementary/GameObject/Machine/TransferMachine.h"
#include "Implementary/GameObject/MakingFood/ProcessMakingFood.h"
#include "engine/run/Sight.h"
#include "host/player/Trial.h"
#include "tests/game/Level/PlayedLevel.h"
#include "tests/game/Restaurants.h"

namespace {

class Cooking : public PlayedLevel {
protected:
    static constexpr int kBun = 101, kPatty = 102, kLettuce = 103, kTomato = 104, kPan = 301, kPlates = 302;
    using Ids = std::vector<int>;

    // Enters the last level of a kitchen, which has all its foods. No guest comes for a long while.
    void EnterQuiet(int chapter, int rule = 0, bool with_upgrades = true) {
        const int last = PlayerLists::GetChapterList()->chapter(chapter)->GetLevelSize();
        const LevelInfo* level = PrepareTrial(chapter, last, 2, with_upgrades);
        Enter({{"ConditionType", rule}, {"MoveTime", 500}, {"KeepTimeOffsets", -2}},
              level->static_level()->id());
    }

    void Touch(const Node* node, int times = 1) {
        const Vec2 middle = VisibleBox(node).Middle();
        for (int i = 0; i < times; ++i) Session(*runner).Stroke(middle, middle, 0.04f);
    }
    void TapTile(int food) {
        Touch(Kitchen::Tile(food)->node());
        Play(0.4f);
    }
    void TapSlot(int machine, int place, int times = 1) {
        Touch(Slot(machine, place).node(), times);
        Play(0.4f);
    }
    static GameMakingFood& Slot(int machine, int place) { return *Slots().game_makingfood(machine, place); }
    static ProcessMakingFood& Stove(int machine, int place) {
        return *Slot(machine, place).process_making_food();
    }
    static int Filled(int machine) {
        return Kitchen::Machine(machine)->capacity() - Kitchen::Machine(machine)->GetFreeNum();
    }
    void CookUntilDone(int food, int stove) {
        TapTile(food);
        ASSERT_TRUE(Until([=] { return Stove(stove, 0).is_state_finished(); }, 10));
    }
    void AddPatty() {
        CookUntilDone(kPatty, kPan);
        TapSlot(kPan, 0);
    }
};

TEST_F(Cooking, AFoodGoesToTheFirstPlateWhereItMakesADish) {
    EnterQuiet(1, 0, false);
    TapTile(kBun);
    TapTile(kBun);
    Kitchen::Machine(kPlates)->MatchFood(Kitchen::Food(kPatty), 1);

    TapTile(kLettuce);
    EXPECT_EQ(Slot(kPlates, 0).plate().ids(), Ids{kBun});
    AddPatty();
    for (int i = 0; i < 3; ++i) TapTile(kTomato);
    EXPECT_EQ(Slot(kPlates, 0).plate().ids(), (Ids{kBun, kPatty, kTomato}));
    EXPECT_EQ(Slot(kPlates, 1).plate().ids(), (Ids{kBun, kPatty, kLettuce, kTomato}));
}

TEST_F(Cooking, DoneFoodBurnsAfterItsKeepTimeWhichAPauseHolds) {
    EnterQuiet(1);
    CookUntilDone(kPatty, kPan);
    TapSlot(kPan, 0, 2);
    EXPECT_TRUE(Stove(kPan, 0).is_state_finished()) << "only what is burnt may go";

    Play(8.5f);
    Level().LevelPause();
    Play(20);
    Level().LevelResume();
    EXPECT_TRUE(Stove(kPan, 0).is_state_finished());
    Play(2);
    EXPECT_TRUE(Stove(kPan, 0).is_state_faild());

    TapSlot(kPan, 0);
    TapSlot(kPan, 0);
    EXPECT_TRUE(Stove(kPan, 0).is_state_faild()) << "two slow taps are no double tap";
    TapSlot(kPan, 0, 2);
    EXPECT_TRUE(Stove(kPan, 0).IsEmpty());
}

TEST_F(Cooking, BurningThrowingAwayAndAWrongDishEachBreakTheirRule) {
    const std::pair<int, Callback> cases[] = {
        {kConditionFoodFailed, [&] { TapTile(kPatty), Play(16); }},
        {kConditionDustbin, [&] { TapTile(kBun), TapSlot(kPlates, 0, 2); }},
        {kConditionSubmitError, [&] { TapTile(kBun), AddPatty(), TapSlot(kPlates, 0); }}};
    for (const auto& [rule, act] : cases)
        for (const auto& [set_rule, unused] : cases) {
            EnterQuiet(1, set_rule);
            act();
            Play(1);
            EXPECT_EQ(Level().IsConditionFailed(), rule == set_rule) << rule << " under " << set_rule;
        }
}

TEST_F(Cooking, ARuleBrokenJustBeforeAPauseBreaksAfterIt) {
    EnterQuiet(1, kConditionDustbin);
    TapTile(kBun);
    Touch(Slot(kPlates, 0).node(), 2);
    Level().LevelPause();
    Play(5);
    EXPECT_FALSE(Level().IsConditionFailed());
    Level().LevelResume();
    Play(1);
    EXPECT_TRUE(Level().IsConditionFailed());
}

TEST_F(Cooking, ADishThrownAwayWasNotServedWronglyAndFreesItsPlate) {
    EnterQuiet(1, kConditionSubmitError);
    TapTile(kBun);
    AddPatty();
    TapSlot(kPlates, 0, 2);
    Play(1);
    EXPECT_FALSE(Level().IsConditionFailed());
    TapTile(kBun);
    EXPECT_EQ(Slot(kPlates, 0).plate().ids(), Ids{kBun});
}

TEST_F(Cooking, AFullGlazingRackLeavesTheDoughnutInTheFryer) {
    constexpr int kDoughnut = 2105, kFryer = 2305, kRack = 2306;
    EnterQuiet(2);
    GameMachine& rack = *Kitchen::Machine(kRack);
    CookUntilDone(kDoughnut, kFryer);
    rack.process_machine()->ProcessFood2ndOtherDistributedMachine(Kitchen::Tile(kDoughnut));
    ASSERT_EQ(rack.GetFreeNum(), 0);
    Play(1);
    TapSlot(kFryer, 0);
    EXPECT_TRUE(Stove(kFryer, 0).is_state_finished());
    EXPECT_GT(rack.process_machine()->GetClockTimerCurMakingDuration(0), 1) << "its clock goes on";
}

TEST_F(Cooking, AutoServePutsAPizzaOnTheShelfBeforeAnybodyOrdersIt) {
    constexpr int kBoards = 3301, kShelf = 3303;
    Stocked(BoosterId::kAutoServe)->Attach();
    EnterQuiet(3);
    ASSERT_TRUE(Boosters().IsSubmitFoodHelper());
    TapSlot(kBoards, 0);
    EXPECT_TRUE(Until([] { return Filled(kShelf) == 1; }, 12));
}

TEST_F(Cooking, AFullKettleIsNotStartedAgain) {
    constexpr int kKettle = 4303;
    EnterQuiet(4);
    ProductMachine& kettle = *Kitchen::Machine(kKettle)->product_machine();
    kettle.TouchMachine();
    ASSERT_TRUE(Until([&] { return kettle.GetFreeNum() == 0 && kettle.is_state_idle(); }, 10));
    EXPECT_FALSE(kettle.CheckProduct(false)) << "so that the tap serves";
    EXPECT_TRUE(kettle.is_state_idle());
}

TEST_F(Cooking, TheFreezerGoesOnDeliveringAfterALesson) {
    constexpr int kFreezer = 5302, kBox = 5303, kStand = 5307;
    EnterQuiet(5, kConditionDustbin);
    GameMachine& freezer = *Kitchen::Machine(kFreezer);
    freezer.SetIsRandom(true);
    for (int batch = 0; batch < 2; ++batch) {
        freezer.TouchMachine();
        Play(5);
    }
    EXPECT_EQ(Filled(kBox), 2);
    EXPECT_EQ(Filled(kStand), 2);

    TapSlot(kBox, 0, 2);
    Play(1);
    EXPECT_EQ(Filled(kBox), 2) << "nothing leaves the box for the bin";
    EXPECT_FALSE(Level().IsConditionFailed());
}

TEST_F(Cooking, ATapThatPassesFoodOnFromTheRackIsNoHalfOfADoubleTap) {
    constexpr int kWedges = 3105, kBaskets = 3306, kRack = 3307;
    EnterQuiet(3, kConditionDustbin);
    for (int i = 0; i < 3; ++i)
        ASSERT_TRUE(Kitchen::Machine(kRack)->transfer_machine()->TransferBaseFood(Kitchen::Tile(kWedges)));
    Slot(kRack, 0).Reset();

    // The rack is one object: a tap on an empty slot passes on the food of another slot.
    Touch(Slot(kRack, 0).node());
    ASSERT_EQ(Filled(kBaskets), 1);
    // A tap right after a successful one completes no double tap, even if the full baskets refuse the food.
    Kitchen::Machine(kBaskets)->MatchFood(Kitchen::Food(kWedges));
    ASSERT_EQ(Kitchen::Machine(kBaskets)->GetFreeNum(), 0);
    Kitchen::Machine(kRack)->transfer_machine()->TransferBaseFood(Kitchen::Tile(kWedges));
    TapSlot(kRack, 0);
    Play(1);
    EXPECT_EQ(Filled(kRack), 2);
    EXPECT_FALSE(Level().IsConditionFailed());

    TapSlot(kRack, 0, 2);
    EXPECT_EQ(Filled(kRack), 1) << "two refused taps do throw away";
}

// The kitchens differ in their kinds of machines and foods; together they have all kinds.
class EveryKitchen : public PlayedLevel, public testing::WithParamInterface<int> {};

TEST_P(EveryKitchen, ItsLastLevelIsWonByTouches) {
    const int last = PlayerLists::GetChapterList()->chapter(GetParam())->GetLevelSize();
    const LevelInfo* level = PrepareTrial(GetParam(), last, 2, true);
    Enter({{"ObjectiveType", kObjectiveFood},
           {"Objective", 16},
           {"Limit", 8},
           {"MissionsSize", 8},
           {"FoodsSize", 16},
           {"CellMaxSize", 2},
           {"Appear", 6}},
          level->static_level()->id());
    ASSERT_TRUE(Script("play level"));
    EXPECT_TRUE(Until([] { return Level().is_level_state_success(); }, 10)) << DescribeLastPlay();
}
INSTANTIATE_TEST_SUITE_P(, EveryKitchen, testing::ValuesIn(Restaurants()), testing::PrintToStringParamName());

}  // namespace
