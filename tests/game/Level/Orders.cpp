// Guests and their orders in a running level.
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodList.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleList.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/StaticRoleTbl.h"
#include "Implementary/GameObject/Level/CustomLevelData.h"
#include "Implementary/GameObject/Level/LevelDataGenerator.h"
#include "Implementary/GameObject/Level/LevelStage.h"
#include "Implementary/GameObject/Role/GameGuest.h"
#include "Implementary/GameObject/Role/RoleCollection.h"
#include "engine/animation/Skeleton.h"
#include "tests/game/Level/PlayedLevel.h"

namespace {

using Guest = PlayedLevel;

MainFoodInfo* Dish(int id) { return PlayerLists::GetMainFoodList()->mainfood_info(id); }

TEST_F(Guest, DishesShareThePlannedIncome) {
    Enter({{"FoodsSize", 7}, {"MissionsSize", 6}, {"CellMaxSize", 2}, {"PrefabIncomes", 46}});
    LevelContent()->UpdateMissions(false, true);
    std::vector<std::vector<int>> incomes;
    for (int i = 0; i < Orders().game_mission_size(); ++i) {
        incomes.emplace_back();
        for (const MainFoodInfo* dish : Orders().game_mission(i)->OfferedFoods(false))
            incomes.back().push_back(dish->income());
    }
    EXPECT_EQ(incomes, (std::vector<std::vector<int>>{{5}, {8}, {5}, {8}, {5}, {8, 8}}));
}

TEST_F(Guest, NewDishesComeFirstAndAloneAlsoWhenTheyUseUpTheIncome) {
    Enter({{"FoodsSize", 8}, {"CellMaxSize", 2}, {"PrefabIncomes", 10}}, kFirstLevel, 0);
    EXPECT_EQ(Orders().game_mission(0)->OfferedFoods(false), std::vector{Dish(kBurger)});
    EXPECT_EQ(Orders().game_mission(1)->OfferedFoods(false), std::vector{Dish(kCola)});
    for (int i = 2; i < 5; ++i)
        EXPECT_EQ(Orders().game_mission(i)->OfferedFoods(false), std::vector(2, Dish(kCola)));
}

TEST_F(Guest, FourComeOneAfterAnotherAndTheFifthWhenAPlaceIsFree) {
    Enter();
    const double start = runner->Seconds();
    for (const auto& [order, second] : {std::pair{1, 3}, {2, 6}, {3, 9}, {4, 12}}) {
        if (order == 4) {
            Play(1);
            EXPECT_TRUE(Orders().game_mission(4)->IsFree());
            ServeAll(Orders().game_mission(0));
        }
        ASSERT_TRUE(
            Until([index = order] { return Orders().game_mission(index)->is_mission_state_comein(); }));
        EXPECT_NEAR(runner->Seconds() - start, second, 0.1);
    }
}

TEST_F(Guest, TheLeastPatientOneGetsTheDish) {
    Enter();
    for (int i = 0; i < 5; ++i) Orders().game_mission(i)->SetMissionFoods({Dish(kCola)});
    ASSERT_TRUE(Until([] { return Waiting().size() == 3; }));
    Orders().game_mission(1)->SetMissionTime(5);
    EXPECT_EQ(Serve(Dish(kBurger)), nullptr);
    EXPECT_EQ(Serve(Dish(kCola)), Orders().game_mission(1));
    EXPECT_EQ(Serve(Dish(kCola)), Orders().game_mission(0));
}

TEST_F(Guest, PaysItsDishesAndATipByItsPatience) {
    const struct {
        bool doubled;
        int turnover, tips, by_booster, native;
    } cases[] = {{false, 21, 2, 0, 23}, {true, 42, 3, 21, 24}};
    for (const auto& c : cases) {
        if (c.doubled) Stocked(BoosterId::kDoubleIncome)->Attach();
        Enter({{"RecoverTime", 0}, {"Limit", 1}});
        GameFoodMission* order = NextGuest();
        order->SetMissionFoods({Dish(kBurger), Dish(kBurger), Dish(kCola)});
        order->RefreshMissionFoods(true);
        order->SetMissionTime(33.5f);
        ServeAll(order);
        Play(2);
        EXPECT_EQ(Level().score().turnover, c.turnover);
        EXPECT_EQ(Level().score().tips, c.tips);
        EXPECT_EQ(Level().GetPropReward(), c.by_booster);
        EXPECT_EQ(Level().NativeTurnover(), c.native);
    }
}

TEST_F(Guest, IsPaidDoubleByABoosterOnlyFromWhenItIsTaken) {
    GameFunctionProp* booster = Stocked(BoosterId::kDoubleIncome);
    Enter({{"Limit", 2}, {"CellMaxSize", 1}});
    for (int i = 0; i < 2; ++i) {
        if (i == 1) booster->Attach();
        GameFoodMission* order = NextGuest();
        order->SetMissionFoods({Dish(kBurger)});
        order->RefreshMissionFoods(true);
        ServeAll(order);
        Play(2);
    }
    EXPECT_EQ(Level().score().turnover, 3 * Level().GetPropReward());
}

TEST_F(Guest, SulksThenLeavesAndPaysOnlyWhatWasServed) {
    Enter({{"Limit", 1}, {"FoodsSize", 10}, {"CellMaxSize", 2}});
    GameFoodMission* order = NextGuest();
    const MainFoodInfo* served = order->GetAdjustMissionFood(0);
    Serve(served);
    for (const ERoleAni mood :
         {RoleAniFoodFinish, RoleAniUnhappy, RoleAniAngry, RoleAniTimeout, RoleAniFailedExit})
        ASSERT_TRUE(Until([=] { return order->guest() && order->guest()->IsCurRoleAni(mood); })) << mood;
    EXPECT_EQ(Level().GetTotalReward(), served->GetTurnover(false));
    EXPECT_EQ(Level().GetLoveReward(), 0);
}

TEST_F(Guest, ALateOrderGivesNoHeart) {
    Enter({{"ObjectiveType", kObjectiveFee}});
    ServeAll(NextGuest());
    GameFoodMission* late = NextGuest();
    late->SetMissionTime(Level().GetNoFeeDuration());
    ServeAll(late);
    Play(2);
    EXPECT_EQ(Level().GetLevelCurProgress(), 1);
    EXPECT_EQ(Level().GetCurActivityCustomerNum(), 2);
    EXPECT_EQ(Level().GetCurActivitySmileNum(), 1);
}

TEST_F(Guest, OneOrderServesGuestAfterGuestAndLeavesNothingBehind) {
    Enter({{"MissionsSize", 1}, {"FoodsSize", 1}, {"Limit", 3}, {"Appear", 1}});
    const Node* boards = LevelStage::Current().mission_node();
    const Node* guests = NextGuest()->guest_node()->Parent();
    const size_t with_one = boards->Children().size() + guests->Children().size();
    ASSERT_TRUE(PlayOut(true));
    EXPECT_EQ(Level().GetLoveReward(), 3);
    Play(5);
    EXPECT_EQ(boards->Children().size() + guests->Children().size(), with_one - 2);
}

TEST_F(Guest, ANewOneComesFirstAndTwinsComeWhenTheRolesRunOut) {
    constexpr int kNew = 9;
    for (RoleInfo* role : PlayerLists::GetRoleList()->role_infos())
        role->setComeStage(role->static_role()->id() == 1);
    RoleInfo* won = PlayerLists::GetRoleList()->role(kNew);
    // Role 9 has to be bought.
    Change(*StaticRoleTbl::SharedStaticRoleTbl(), R"([{"ID": 9, "ShopItemID": 1}])");
    *won = RoleInfo(won->static_role());
    won->PurchaseRole(-1);
    won->setComeStage(true);
    Enter();
    ASSERT_TRUE(Until([] { return Waiting().size() == 4; }));
    EXPECT_EQ(Orders().game_mission(0)->guest()->role_info(), won);
    std::set<const Node*> figures;
    for (const GameFoodMission* order : Waiting()) {
        EXPECT_EQ(order->guest()->node()->Parent(), order->guest_node());
        figures.insert(order->guest()->node());
    }
    EXPECT_EQ(figures.size(), 4u);
}

TEST_F(Guest, TheChestsLieOnTwoOrdersAndAreWonByServingThem) {
    SurpriseChestList& chests = Chests();
    chests.ordinary_chest()->StartSupriseChest();
    chests.gold_chest()->StartSupriseChest();
    Enter({{"MissionsSize", 2}, {"FoodsSize", 2}, {"Limit", 2}});
    EXPECT_EQ(Orders().game_mission(0)->surprise_chest_type + Orders().game_mission(1)->surprise_chest_type,
              3);
    ASSERT_TRUE(PlayOut(true));
    EXPECT_TRUE(chests.ordinary_chest()->is_got() && chests.gold_chest()->is_got());
    EXPECT_EQ(Level().level_info()->surprise_chest_type, 3);
}

TEST_F(Guest, AChestServedInALostPlayIsNotWon) {
    SurpriseChestList& chests = Chests();
    chests.gold_chest()->StartSupriseChest();
    for (int play = 0; play < 2; ++play) {
        Enter({{"MissionsSize", 2}, {"FoodsSize", 2}, {"Limit", 2}, {"Objective", 9999}});
        ASSERT_TRUE(PlayOut(true));
        ASSERT_TRUE(Level().is_level_state_faild());
        EXPECT_GT(Level().level_info()->surprise_chest_type, 0);
        EXPECT_FALSE(chests.gold_chest()->is_got());
    }
}

TEST_F(Guest, AChestThatOpensAsTheTimeRunsOutIsWon) {
    SurpriseChestList& chests = Chests();
    chests.ordinary_chest()->StartSupriseChest();
    Enter({{"LimitType", kLimitDuration},
           {"Limit", 30},
           {"WaitingTime", 60},
           {"MissionsSize", 1},
           {"FoodsSize", 1},
           {"Objective", 1}});
    const GameFoodMission* guest = NextGuest();
    ASSERT_EQ(guest->surprise_chest_type, 1);
    ASSERT_TRUE(Until([] { return Level().time_left() < 0.1f; }));
    ServeAll(guest);
    ASSERT_TRUE(PlayOut(false));
    ASSERT_TRUE(Level().is_level_state_success());
    EXPECT_TRUE(chests.ordinary_chest()->is_got());
}

TEST_F(Guest, EveryEntryUsesTheSameRecordOfDishes) {
    Enter();
    Enter({}, kFirstLevel + 1);
    EXPECT_EQ(RuntimeManagers::SharedLevelDataGenerator()->GetCustomLevelIndex(LevelContent()), 0);
}

}  // namespace
