// Levels of foods and machines: what they cost and bring, and how they are stored.
#include "tests/game/Kitchen/StarterKitchen.h"

using testing::ElementsAre;

namespace {

// Checks the levels of foods and machines: what an upgrade costs, how levels are stored and read,
// and how they can be lent, imposed or shared. The player's own level, from level(), is kept apart
// from the one in force, from GetCurLv(), which loans, parties and shared foods can change. The
// later tests take the other side and ask which upgrades a level or chapter recommends. They first
// win levels with PlayUpTo or by hand, as targets and new foods depend on progress.
std::vector<int> FoodLevels() {
    std::vector<int> levels;
    for (int id = 101; id <= 105; ++id)
        levels.push_back(PlayerLists::GetBaseFoodList()->basefood_info(id)->level());
    return levels;
}

TEST_F(StarterKitchen, AnUpgradeTakesItsPriceAndLasts) {
    ASSERT_EQ(Wallet().coin(), 100);
    EXPECT_EQ(Dish(201).GetTurnover(false), 8);
    EXPECT_TRUE(Food(kPatty).LevelUp());
    EXPECT_TRUE(Machine(kGrill).LevelUp());
    EXPECT_EQ(Wallet().coin(), 0) << "40 and 60";
    EXPECT_FALSE(Food(kBun).LevelUp()) << "with neither coins nor gems";

    // Nothing was saved by hand, so the upgrades themselves must have written coins and levels to
    // the records.
    Start();
    EXPECT_EQ(Wallet().coin(), 0);
    EXPECT_EQ(Dish(201).GetTurnover(false), 9);
    EXPECT_EQ(Dish(201).GetTurnover(true), 4 + 9);
    EXPECT_FLOAT_EQ(Machine(kGrill).GetCurMakingTime(), 3.5f);
    EXPECT_EQ(Machine(kGrill).GetCurMakingMaxNum(), 2);
    EXPECT_EQ(Food(kBun).level(), 1);
}

TEST_F(StarterKitchen, GemsStandInForMissingCoins) {
    Wallet().AddGem(50);
    EXPECT_TRUE(Machine(kGrill).LevelUp());
    // Asked before the upgrade, because the answer depends on the coins at hand: the first upgrade
    // took 60 of 100, so 660 of the 700 are missing.
    const int gems = Wallet().GetCoinLessGemCost(700);
    ASSERT_GT(gems, 0);
    EXPECT_TRUE(Machine(kGrill).LevelUp()) << "700 coins, with 40 left";
    EXPECT_EQ(Wallet().coin(), 0);
    EXPECT_EQ(Wallet().gem(), 50 - gems);
    EXPECT_TRUE(Machine(kGrill).IsLevelMax());
    EXPECT_FALSE(Machine(kGrill).LevelUp());
    EXPECT_EQ(Wallet().gem(), 50 - gems);
}

TEST_F(StarterKitchen, StoredLevelsAreReadAsFarAsTheyExist) {
    // A level above the last is cut to it, 9 to 3, and 0 becomes 1. The unknown food 999 and a row
    // without a level are dropped. Foods at level 1 aren't written, so all at level 1 give "[]".
    // In the old form the place in the list tells the food, so {2,1,3} sets 101, 102 and 103.
    const struct {
        const char *stored, *stored_again;
        std::vector<int> levels;
    } cases[] = {
        {"", "[]", {1, 1, 1, 1, 1}},
        {"[{102,2}.{103,3}]", "[{102,2}.{103,3}]", {1, 2, 3, 1, 1}},
        {"[{101,9}.{102,0}.{999,4}.{103}]", "[{101,3}]", {3, 1, 1, 1, 1}},
        {"{2,1,3}", "[{101,2}.{103,3}]", {2, 1, 3, 1, 1}},  // the form in old saves
    };
    for (const auto& [stored, stored_again, levels] : cases) {
        Store(kFoods, stored);
        Start();
        EXPECT_EQ(FoodLevels(), levels) << stored;
        PlayerLists::GetBaseFoodList()->SaveBaseFoodInfo(false);
        EXPECT_EQ(Stored(kFoods), stored_again);
    }
}

// An upgrade while level 2 is lent costs as much as level 3, and makes level 2 the player's own.
TEST_F(StarterKitchen, AVideoLendsALevel) {
    Wallet().AddCoin(1000);
    MachineInfo& grill = Machine(kGrill);
    const StaticRes* icon = grill.GetCurIconRes();
    grill.HandleLevelUpFree();
    EXPECT_EQ(grill.GetCurLv(), 2);
    EXPECT_EQ(grill.GetCurMakingMaxNum(), 2);
    EXPECT_NE(grill.GetCurIconRes(), icon);
    // Takes the loan back, and the player's own level 1 is in force again.
    PlayerLists::GetMachineList()->ResetChapterAllGradeFree(1);
    EXPECT_EQ(grill.GetCurLv(), 1);

    grill.HandleLevelUpFree();
    EXPECT_TRUE(grill.LevelUp());
    EXPECT_EQ(Wallet().coin(), 1100 - 700);
    EXPECT_EQ(grill.GetCurLv(), 2);
    EXPECT_EQ(Stored(kMachines), "[{301,2}]");

    // With a level still lent, level 3 from the record must not turn into 4. The list reads the
    // record without a Start, so `grill` can still be used.
    grill.HandleLevelUpFree();
    Store(kMachines, "[{301,3}]");
    PlayerLists::GetMachineList()->ReadMachineInfo();
    EXPECT_EQ(grill.GetCurLv(), 3) << "there is none above the last";
}

TEST_F(StarterKitchen, APartyLevelIsPlayedWithTheLevelsThatItNames) {
    // 53013 and 53012 both name the grill, at levels 3 and 2. Level 3 is imposed and its entry
    // goes, while 53012 stays in the list, as 99 does.
    std::vector<int> items = {53013, 51022, 53012, 99};
    Chapter().CheckPartyChapterSrc(items);
    EXPECT_THAT(items, ElementsAre(53012, 99)) << "those of the levels imposed are taken out";
    EXPECT_EQ(Machine(kGrill).GetCurLv(), 3);
    EXPECT_EQ(Food(kPatty).GetCurLv(), 2);
    EXPECT_EQ(Food(kBun).GetCurLv(), 1);
    // The player's own level is untouched, which is why the reset can bring it back.
    EXPECT_EQ(Machine(kGrill).level(), 1);
    Chapter().ResetPartyChapterSrc();
    EXPECT_EQ(Machine(kGrill).GetCurLv(), 1);
}

// A food of type 19 has no level of its own.
TEST_F(StarterKitchen, SomeFoodsShareTheLevelOfAnother) {
    // Food 110 names the same shop items as 102 and through them takes its level, 3 from the
    // record.
    Read(*StaticBaseFoodTbl::SharedStaticBaseFoodTbl(),
         R"([{"ID":102,"Type":2,"ChapterID":1,"GetExp":"{0,3,6}","ShopItemIds":"{51021,51022,51023}"},
             {"ID":110,"Type":19,"ChapterID":1,"GetExp":"{0,3,6}","ShopItemIds":"{51021,51022,51023}"}])");
    Store(kFoods, "[{102,3}]");
    Start();
    EXPECT_EQ(Food(110).GetCurLv(), 3);
    // Counts only foods with a level of their own. The list below is asked for all, so 110 has
    // index 1 although the size is 1.
    EXPECT_EQ(PlayerLists::GetBaseFoodList()->GetBaseFoodsSize(1), 1);
    std::vector<BaseFoodInfo*> all;
    PlayerLists::GetBaseFoodList()->GetChapterBaseFoods(1, all, true, false);
    EXPECT_THAT(all, ElementsAre(&Food(102), &Food(110)));
    EXPECT_EQ(PlayerLists::GetBaseFoodList()->GetBaseFoodChanpterIndex(1, 110), 1);

    // Both foods now point at each other. Following them would never end, so the level falls back
    // to 1, although the record still holds 3 for 102.
    Read(*StaticBaseFoodTbl::SharedStaticBaseFoodTbl(),
         R"([{"ID":101,"Type":19,"ShopItemIds":"{51021}"},{"ID":102,"Type":19,"ShopItemIds":"{51011}"}])");
    Start();
    EXPECT_EQ(Food(101).GetCurLv(), 1) << "a slip in the table: each has the other's";
}

// --- What levels ask for

TEST_F(StarterKitchen, LevelsRecommendTheirTargetsUntilTheyAreReached) {
    PlayUpTo(6);
    Wallet().AddCoin(1000);
    const LevelInfo& level = Level(4);  // grade 2 asks for patty and grill of level 2
    EXPECT_TRUE(level.IsFulfilAllTargets(2)) << "true while one is missing";
    // Neither of the two targets is reached, yet with true the answer is 2 and not 0. With false,
    // one of two gives 50.
    EXPECT_EQ(level.GetTargetsPercent(2, true), 2);
    const GameItemEntry wish = level.GetWishLevelupObj(2);
    EXPECT_TRUE(wish.IsObjBasefood()) << "cheaper than the grill";
    EXPECT_EQ(wish.id, kPatty);
    EXPECT_EQ(wish.coin_cost, 40);

    EXPECT_TRUE(Food(kPatty).LevelUp());
    EXPECT_EQ(level.GetTargetsPercent(2, false), 50);
    EXPECT_EQ(level.GetWishLevelupObj(2).id, kGrill);
    EXPECT_TRUE(Machine(kGrill).LevelUp());
    EXPECT_EQ(level.GetTargetsPercent(2, false), 100);
    EXPECT_FALSE(level.IsFulfilAllTargets(2));
}

TEST_F(StarterKitchen, TheChapterPointsAtUpgradesThatItsLevelNeeds) {
    PlayUpTo(5);
    // PlayUpTo has already won this level, so its progress is put back to 1 to make grade 2, with
    // its two targets, the next one.
    Level(4).progress = 1;
    PlayerLists::GetLevelList()->SetCurSelectLevelInfo(&Level(4));
    EXPECT_EQ(Chapter().GetNeedLevelUpMachineIndex(), 0) << "the grill";
    EXPECT_EQ(Chapter().GetNeedLevelUpBaseFoodIndex(), -1) << "machines come first";
    // Takes 60 of the 100 coins, which leaves the 40 counted below.
    EXPECT_TRUE(Machine(kGrill).LevelUp());
    EXPECT_EQ(Chapter().GetNeedLevelUpMachineIndex(), -1);
    EXPECT_EQ(Chapter().GetNeedLevelUpBaseFoodIndex(), 1) << "the patty";
    EXPECT_EQ(Chapter().GetCanLevelUpBaseFoodNum(), 3) << "40 coins: bun, patty and cola";
}

TEST_F(StarterKitchen, AFoodIsNewFromItsLevelOnUntilItIsSeen) {
    BaseFoodList& foods = *PlayerLists::GetBaseFoodList();
    const struct {
        int level;
        bool open, is_new;
    } cases[] = {{2, false, false}, {3, true, true}, {4, true, true}};
    // Kept across the cases, so each one wins only the levels still missing: 1, then 2, then 3.
    int reached = 1;
    for (const auto& [level, open, is_new] : cases) {
        for (; reached < level; ++reached) {
            PlayerLists::GetLevelList()->EnterLevel(Level(reached).id(), 1, true);
            PlayerLists::GetLevelList()->PassLevel(Level(reached).id(), 1, 0, true);
            PlayerLists::GetLevelList()->ExitLevel();
        }
        foods.CheckNew(1, false);
        EXPECT_EQ(Food(kLettuce).CheckCondition(0, 0), open) << level;
        EXPECT_EQ(Food(kLettuce).IsPassConditionLevel(), open) << level;
        EXPECT_EQ(Food(kLettuce).CheckUiNew(), is_new) << level;
        EXPECT_EQ(Chapter().GetUINewBaseFoodIndex(), is_new ? 2 : -1) << level;
    }
    Food(kLettuce).TriggerUINew();
    // The mark is worked out anew and must not return for a food that has been seen.
    foods.CheckNew(1, false);
    EXPECT_FALSE(Food(kLettuce).CheckUiNew());
}

// Some kitchens have machines that share the level of another.
TEST_F(StarterKitchen, MachinesToUpgradeHaveOneOrder) {
    for (int kitchen = 1; kitchen <= 9; ++kitchen) {
        std::vector<MachineInfo*> machines;
        PlayerLists::GetMachineList()->GetChapterMachines(kitchen, machines, true);
        // With an empty list the loop below would compare a single null and prove nothing.
        ASSERT_FALSE(machines.empty()) << kitchen;
        // Goes one past the end on purpose, where GetMachine has to answer null.
        for (size_t index = 0; index <= machines.size(); ++index)
            EXPECT_EQ(PlayerLists::GetMachineList()->GetMachine(kitchen, static_cast<int>(index), true),
                      index < machines.size() ? machines[index] : nullptr)
                << kitchen << ", " << index;
    }
}

}  // namespace
