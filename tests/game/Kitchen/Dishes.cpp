// Which dishes a level offers, and what they are worth.
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"
#include "tests/game/Kitchen/StarterKitchen.h"

using testing::ElementsAre;

namespace {

// Checks what a chapter puts on offer at a level, what a dish earns and how fast it is made, which
// foods a machine handles, when a food needs a lesson, and which kitchen a kind of chapter uses.
// Some tests work on the starter content. The others replace a table with Read and then call
// Start, because the lists are built from the tables. Offered turns the dishes it gets into ids,
// so a mismatch prints numbers in the order of the list.
std::vector<int> Offered(int chapter, int level, int count) {
    std::vector<MainFoodInfo*> dishes;
    // `count` acts as how far the chapter has come, not as a number of dishes: for level 2, dish
    // 24 is missing at 3 but there at 4.
    PlayerLists::GetMainFoodList()->GetChapterConditionMainFoods(chapter, dishes, level, count, true);
    std::vector<int> ids;
    for (const MainFoodInfo* dish : dishes) ids.push_back(dish->static_mainfood()->id());
    return ids;
}

// Lettuce comes with level 3, tomatoes with level 6.
TEST_F(StarterKitchen, ADishIsReplacedWhileAFoodOfItIsLocked) {
    EXPECT_THAT(Offered(1, 1, 1), ElementsAre(201, 205));
    EXPECT_THAT(Offered(1, 3, 3), ElementsAre(24, 201, 205));
    EXPECT_THAT(Offered(1, 2, 3), ElementsAre(201, 205)) << "an earlier level, played again";
    EXPECT_THAT(Offered(1, 2, 4), ElementsAre(24, 201, 205)) << "once the chapter is past it";
    EXPECT_THAT(Offered(1, 6, 6), ElementsAre(24, 26, 201, 203, 205));
}

TEST_F(StarterKitchen, DishesMayComeMoreOftenAndReplaceEachOther) {
    // Dishes 1 and 2 both need food 104, which is still locked, and each names the other as its
    // replacement, so they come out as 2, 1. The replacement isn't replaced in turn, which would
    // go round without end.
    Read(*StaticMainFoodTbl::SharedStaticMainFoodTbl(),
         R"([{"ID":1,"ChapterID":1,"BaseFoodIds":"{104}","ReplaceID":2},
             {"ID":2,"ChapterID":1,"BaseFoodIds":"{104,103}","ReplaceID":1},
             {"ID":3,"ChapterID":1,"BaseFoodIds":"{101}","LevelSrcLimit":103,"LevelSrcNum":3},
             {"ID":4,"ChapterID":5,"MiniChapterID":1,"BaseFoodIds":"{101}"}])");
    Start();
    EXPECT_THAT(Offered(1, 1, 1), ElementsAre(2, 1, 3));
    // Dish 3 comes once at level 1 and LevelSrcNum times, here three, when level 3 meets its limit
    // of 103.
    EXPECT_THAT(Offered(1, 3, 3), ElementsAre(2, 1, 3, 3, 3));
    EXPECT_THAT(Offered(5, 1, 1), ElementsAre(4));
}

TEST_F(StarterKitchen, IncomeFollowsTheTargetsOfALevel) {
    MainFoodInfo& burger = Dish(201);
    const std::vector<int> targets = {51022, 53012};
    EXPECT_EQ(burger.GetIncomeForTarget(targets, 0, false, false), 2 + 7);
    // Only the record changes here, so the list has to read it. The targets don't name the bun, so
    // its own level, now 3, counts with 4 instead of 2.
    Store(kFoods, "[{101,3}]");
    PlayerLists::GetBaseFoodList()->ReadBaseFoodInfo();
    EXPECT_EQ(burger.GetIncomeForTarget(targets, 0, false, true), 9) << "kept while a level is prepared";
    burger.ResetIncome();
    EXPECT_EQ(burger.GetIncomeForTarget(targets, 0, false, true), 4 + 7);
    EXPECT_FLOAT_EQ(burger.GetSpeedForTarget(targets), 2 / 3.5f) << "the second grill";
    EXPECT_FLOAT_EQ(burger.GetDifficultyDegree(), 2 + 4);
}

TEST_F(StarterKitchen, MachinesWorkOnTheFoodsOfTheirDishes) {
    Read(*StaticMachineTbl::SharedStaticMachineTbl(),
         R"([{"ID":1,"Type":1,"FoodIds":"{201,203}"},{"ID":2,"Type":4,"FoodIds":"{205}"},
             {"ID":3,"Type":7,"FoodIds":"{102}"},{"ID":4,"Type":12,"FoodIds":"{105,101}"}])");
    Start();
    // FoodIds of machines 1 and 2 are dishes, whose foods are gathered, each once. Those of
    // machines 3 and 4 are foods already and keep the order of the row, 105 before 101.
    const std::vector<int> foods[] = {{101, 102, 104}, {105}, {102}, {105, 101}};
    for (int id = 1; id <= 4; ++id) {
        std::vector<int> ids;
        Machine(id).GetBaseFoodIds(ids);
        EXPECT_EQ(ids, foods[id - 1]) << id;
        EXPECT_EQ(Machine(id).GetBaseFoodInfo(), &Food(ids.front())) << id;
    }
    EXPECT_TRUE(Machine(1).IsMainFoodFrom(&Dish(203)));
    EXPECT_FALSE(Machine(1).IsMainFoodFrom(&Dish(24)));
    EXPECT_EQ(Machine(1).GetBaseFoodsMinSize(), 2);
}

TEST_F(StarterKitchen, ANewFoodIsTaughtOnceWithItsFirstDish) {
    EXPECT_FALSE(Dish(201).CheckLevelNewFood(3, true));
    EXPECT_TRUE(Dish(24).CheckLevelNewFood(3, true));
    EXPECT_EQ(Dish(24).GetTutorBaseFood(3), &Food(kLettuce));
    EXPECT_FALSE(Dish(24).IsNeedForceTutor(3)) << "it is only added";
    EXPECT_TRUE(Dish(205).IsNeedForceTutor(0)) << "a drink of its own";
    // The lesson is remembered for the food, not just for this dish, so 26 has nothing left to
    // teach at level 3.
    Dish(24).CompleteTutor();
    EXPECT_FALSE(Dish(24).CheckLevelNewFood(3, true));
    EXPECT_FALSE(Dish(26).CheckLevelNewFood(3, true)) << "another dish with it";
    EXPECT_TRUE(Dish(26).CheckLevelNewFood(3, false)) << "new all the same";
    EXPECT_TRUE(Dish(26).CheckLevelNewFood(6, true)) << "but tomatoes are not";
}

// Endless chapters and dice boards borrow a main chapter's kitchen, parties have their own.
TEST_F(StarterKitchen, TheKindOfChapterDecidesOnItsKitchen) {
    Read(*StaticChapterTbl::SharedStaticChapterTbl(),
         R"([{"ID":1,"ChapterID":1,"MapID":1,"LevelIds":"{101}"},
             {"ID":7001,"Type":5,"LevelIds":"{101}"},{"ID":5001,"Type":6,"LevelIds":"{101}"},
             {"ID":3009,"Type":1,"LevelIds":"{101,102,103,104,105,106,107,108,109}"}])");
    Read(*StaticBaseFoodTbl::SharedStaticBaseFoodTbl(),
         R"([{"ID":101,"ChapterID":1,"GetExp":"{0}","ConditionLevelID":3},
             {"ID":102,"ChapterID":2,"GetExp":"{0}","Party9ChapterID":3009,"Party9ConditionLevelID":2}])");
    Start();
    const struct {
        int chapter, food, needed_level;
    } cases[] = {{1, 101, 3}, {7001, 101, 3}, {5001, 101, 3}, {3009, 102, 2}};
    for (const auto& [chapter, food, needed_level] : cases) {
        // Entering comes first, because a food reports the chapter being played: 101 answers 1,
        // 7001 and 5001 in turn.
        PlayerLists::GetChapterList()->EnterLevel(chapter, 1, false);
        EXPECT_THAT(PlayerLists::GetBaseFoodList()->GetBaseFoodInfos(chapter), ElementsAre(&Food(food)));
        EXPECT_EQ(Food(food).GetChapterID(), chapter);
        EXPECT_EQ(Food(food).GetConditionLevelID(), needed_level);
    }
}

}  // namespace
