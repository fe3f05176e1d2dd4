// The rows of machines, foods, dishes and shop items find each other by id.
#include <rapidjson/document.h>

#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/Core/StaticBaseFoodTbl.h"
#include "Implementary/Data/Static/Core/StaticIconTbl.h"
#include "Implementary/Data/Static/Core/StaticMachineTbl.h"
#include "Implementary/Data/Static/Core/StaticMainFoodTbl.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/Data/Static/StaticPropTbl.h"
#include "Implementary/Data/Static/System/StaticGameNoticeTbl.h"
#include "tests/game/Data/FakeTableWorld.h"
#include "tests/game/Data/ReadRows.h"

namespace {

// Uses the game's own tables, since that's where rows look up each other.
class Kitchen : public testing::Test {
protected:
    Kitchen() { Clear(); }
    ~Kitchen() override { Clear(); }
    // The tables are shared by the whole program, so rows left by another test would be found
    // here, and rows of this one later. Clearing before and after keeps the tests apart, whatever
    // their order.
    void Clear() {
        for (TableLoader* table : {static_cast<TableLoader*>(machines_), static_cast<TableLoader*>(foods_),
                                   static_cast<TableLoader*>(dishes_), static_cast<TableLoader*>(shop_),
                                   static_cast<TableLoader*>(levels_)})
            table->Clear();
    }

    // Declared first, so the fake answers are there before the tables are fetched and still there
    // while the destructor clears them.
    FakeTableWorld world_;
    StaticMachineTbl* machines_ = StaticMachineTbl::SharedStaticMachineTbl();
    StaticBaseFoodTbl* foods_ = StaticBaseFoodTbl::SharedStaticBaseFoodTbl();
    StaticMainFoodTbl* dishes_ = StaticMainFoodTbl::SharedStaticMainFoodTbl();
    StaticShopTbl* shop_ = StaticShopTbl::SharedStaticShopTbl();
    StaticLevelTbl* levels_ = StaticLevelTbl::SharedStaticLevelTbl();
};

TEST_F(Kitchen, EveryKindOfMachineHasOneFamily) {
    // 0 and 48 lie just outside the range and belong to no family. The five answers are added as 0
    // or 1, so a kind in two families would give 2 and fail as well.
    for (int kind = 0; kind <= 48; ++kind) {
        ReadRows(*machines_, R"([{"ID": 1, "Type": )" + std::to_string(kind) + "}]");
        const StaticMachine& machine = *machines_->static_machine(1);
        const int families = machine.is_match_machine() + machine.is_product_machine() +
                             machine.is_process_machine() + machine.is_vector_machine() +
                             machine.is_transfer_machine();
        EXPECT_EQ(families, kind >= 1 && kind <= 47 ? 1 : 0) << kind;
    }
}

TEST_F(Kitchen, AMachineAnswersByItsLevel) {
    ReadRows(*machines_, R"([{"ID": 1, "GetExp": "{10,20,30}", "ShopItemIds": "{5,6,6,7}",
                          "AniIds": "[{0,0,57,1}.{0,0}]"},
                         {"ID": 2, "GetExp": "{1,1,1,1,1}"}, {"ID": 3, "GetExp": "{0}", "Type": 31}])");
    const StaticMachine& machine = *machines_->static_machine(1);
    // The total is 10 + 20 + 30. Item 6 stands at places 1 and 2, and the first counts; item 7
    // stands at place 3, while GetExp has only the places 0 to 2.
    EXPECT_EQ(machine.exp_total(), 60);
    EXPECT_EQ(machine.shop_item_index(6), 1);
    EXPECT_EQ(machine.shop_item_index(7), -1) << "the machine has no fourth level";
    EXPECT_EQ(machine.ani_init_id(1), 57);
    EXPECT_EQ(machine.ani_init_id(2), 0);
    // A machine with 3 levels whose food has 5 lags by 2 but doesn't fall below 1: food level 4
    // gives 2, food level 5 gives 3. Place 0 is unused, as levels count from 1. Machine 2 has more
    // levels than its food and takes the level as it is.
    const int levels[] = {0, 1, 1, 1, 2, 3};
    for (int level = 1; level <= 5; ++level) {
        EXPECT_EQ(machine.GetMachineLevelFromBasefood(level, 5), levels[level]) << level;
        EXPECT_EQ(machines_->static_machine(2)->GetMachineLevelFromBasefood(level, 3), level);
    }
    EXPECT_TRUE(machines_->static_machine(3)->is_auto_fill_match_one_level_machine());
}

TEST_F(Kitchen, OnlyTheNewestUnlockedFoodsPass) {
    ReadRows(*foods_, R"([{"ID": 1, "ChapterID": 3}, {"ID": 2, "ChapterID": 3},
                      {"ID": 3, "ChapterID": 3, "ConditionLevelID": 10},
                      {"ID": 4, "ChapterID": 3, "ConditionLevelID": 20},
                      {"ID": 5, "ChapterID": 4, "ConditionLevelID": 15}])");
    // Of the foods in a chapter, those with the highest condition reached pass. Foods 1 and 2 have
    // none and pass together until level 10; at 19 only 3 does. Food 5 opens at 15 but in another
    // chapter, so it pushes nobody out.
    const std::pair<int, IntList> cases[] = {{5, {1, 2}}, {10, {3}}, {19, {3}}, {25, {4}}};
    for (const auto& [level, newest] : cases) {
        IntList passing;
        for (int id : {1, 2, 3, 4})
            if (foods_->static_basefood(id)->CheckCondition(level)) passing.push_back(id);
        EXPECT_EQ(passing, newest) << "at level " << level;
    }
}

TEST_F(Kitchen, NothingIsLockedWhileADeveloperHasAllOpen) {
    // The flag counts while rows are read, not when they are asked: it is off again before the
    // expectations, and the condition stays 0. It lives in the shared user info, so it must be put
    // back for other tests.
    UserInfo::SharedUserInfo()->is_all_maps_open_ = true;
    ReadRows(*foods_, R"([{"ID": 1, "ConditionLevelID": 8, "Party9ConditionLevelID": 8}])");
    UserInfo::SharedUserInfo()->is_all_maps_open_ = false;
    EXPECT_EQ(foods_->static_basefood(1)->condition_level_id(), 0);
    EXPECT_EQ(foods_->static_basefood(1)->party9_condition_level_id(), 8);
}

// 12 carries others, 31 and 32 are added to it, 40 is cooked, 33 is added from level 9.
const char* const kFoods =
    R"([{"ID": 12, "Type": 1}, {"ID": 31, "Type": 5}, {"ID": 32, "Type": 5}, {"ID": 40, "Type": 2},
        {"ID": 33, "Type": 5, "ConditionLevelID": 9}])";

TEST_F(Kitchen, ADishTellsWhichAdditionsItLeavesOut) {
    ReadRows(*foods_, kFoods);
    struct Case {
        const char* foods;
        int level;
        IntList free;
        int additions;
    };
    // Places count from 0. A 0 in the list is a free place only if the dish has an addition, so
    // {12,0,40} has none, and only if the carrying food comes first. Food 33 opens at level 9:
    // level 5 ignores it, level 9 takes it, and level 0 asks for no condition. The number of
    // additions doesn't depend on the level.
    const Case cases[] = {{"{12,0,31}", 0, {1}, 1},   {"{12,0,0,31}", 0, {1, 2}, 1}, {"{12,31,32}", 0, {}, 2},
                          {"{12,0,0}", 0, {}, 0},     {"{12,0,40}", 0, {}, 0},       {"{12}", 0, {}, 0},
                          {"{31,12,0,32}", 0, {}, 2}, {"{12,0,33}", 0, {1}, 1},      {"{12,0,33}", 5, {}, 1},
                          {"{12,0,33}", 9, {1}, 1}};
    for (const Case& c : cases) {
        ReadRows(*dishes_, std::string(R"([{"ID": 1, "BaseFoodIds": ")") + c.foods + R"("}])");
        IntList free;
        dishes_->static_main_food(1)->GetAuxiliaryFoodNullIndexArr(free, c.level);
        EXPECT_EQ(free, c.free) << c.foods << " at level " << c.level;
        EXPECT_EQ(dishes_->static_main_food(1)->GetAuxiliaryBasefoodNum(), c.additions) << c.foods;
    }
}

TEST_F(Kitchen, MachinesCountDishesThatAreEasilyMixedUp) {
    ReadRows(*foods_, kFoods);
    ReadRows(*dishes_, R"([{"ID": 1, "BaseFoodIds": "{12,0,31,32}"}, {"ID": 2, "BaseFoodIds": "{12,31,0,32}"},
                       {"ID": 3, "BaseFoodIds": "{12,0,0,31}"}, {"ID": 4, "BaseFoodIds": "{12,0,32,31}"},
                       {"ID": 5, "BaseFoodIds": "{12,31,0,0}"}, {"ID": 6, "BaseFoodIds": "{12,33,31,32}"}])");
    // Dishes 1 and 2 both add 31 and then 32 but leave different places free, so they count as 2;
    // dishes 3 and 5 do the same with 31 alone, which makes 4 together. Dish 4 adds the two in the
    // other order and doesn't raise the count beside 1 and 2.
    const std::pair<const char*, int> cases[] = {{"{1,2,3}", 2},   {"{1,4,2}", 2}, {"{1,3,5}", 2},
                                                 {"{1,2,3,5}", 4}, {"{1}", 0},     {"{}", 0}};
    for (const auto& [ids, alike] : cases) {
        ReadRows(*machines_, std::string(R"([{"ID": 1, "Type": 1, "FoodIds": ")") + ids +
                                 R"("}, {"ID": 2, "Type": 3, "FoodIds": ")" + ids + R"("}])");
        EXPECT_EQ(machines_->static_machine(1)->GetMatchMachineMainFoodsNumForNullBasefood(0), alike) << ids;
        EXPECT_EQ(machines_->static_machine(2)->GetMatchMachineMainFoodsNumForNullBasefood(0), 0) << ids;
    }
    // Dish 6 has three additions, but 33 opens at level 9, so at level 5 the most is 2.
    ReadRows(*machines_, R"([{"ID": 1, "Type": 1, "FoodIds": "{3,6,2}"}])");
    EXPECT_EQ(machines_->static_machine(1)->GetMatchMachineMainFoodsMaxAuxiliaryNum(5), 2);
}

TEST_F(Kitchen, AShopItemLeadsToItsObject) {
    // Both rows have the id 7, so only ObjectType can tell the food from the machine.
    ReadRows(*foods_, R"([{"ID": 7}])");
    ReadRows(*machines_, R"([{"ID": 7}])");
    ReadRows(*shop_,
             R"([{"ID": 1, "ObjectType": 16, "ObjectID": 7}, {"ID": 2, "ObjectType": 17, "ObjectID": 7}])");
    EXPECT_EQ(shop_->static_shop_item(1)->static_basefood(), foods_->static_basefood(7));
    EXPECT_EQ(shop_->static_shop_item(1)->static_machine(), nullptr);
    EXPECT_EQ(shop_->static_shop_item(2)->static_machine(), machines_->static_machine(7));
}

TEST_F(Kitchen, GuestsOfALevelComeByPreferenceThenByIndex) {
    ReadRows(*shop_,
             R"([{"ID": 1, "ObjectType": 24, "ObjectID": 11}, {"ID": 2, "ObjectType": 24, "ObjectID": 12},
                     {"ID": 3, "ObjectType": 24, "ObjectID": 13, "ObjectIndex": 4},
                     {"ID": 4, "ObjectType": 16, "ObjectID": 14}, {"ID": 5, "ObjectType": 24, "ObjectID": 15}])");
    // TargetsIds and PreferIds name shop items, while the result names the guests they lead to.
    // Item 2 is preferred and comes first as 12, then 13 for its index 4, then 11 and 15 in the
    // order of the list. Item 4 is of another type and 9 doesn't exist, so both drop out.
    ReadRows(*levels_,
             R"([{"ID": 1, "Incomes": "{1}", "TargetsIds": "[{1,4,2,9,3,5}]", "PreferIds": "[{2}]"}])");
    IntList guests;
    levels_->static_level(1)->GetGuestIdsForTarget(1, guests);
    EXPECT_EQ(guests, (IntList{12, 13, 11, 15}));
    EXPECT_TRUE(levels_->static_level(1)->exist_prefer_obj_id(1, 12));
}

TEST_F(Kitchen, IconsAreFoundByTheirPlaceInTheFile) {
    StaticIconTbl icons;
    ReadRows(icons, R"([{"ID": 5, "Name": "a"}, {"ID": 3, "Name": "b"}])");
    // Place 1 is the second row; its id 3 plays no part.
    EXPECT_EQ(icons.static_icon(1)->name(), "b");
    EXPECT_EQ(icons.static_icon(5), nullptr);
}

TEST_F(Kitchen, OnlineNoticesMayBeNewAndStayClosedUntilTheySayOtherwise) {
    world_.Write("data/notices.json", R"([{"ID": 1, "Title": 5}, {"ID": 2, "IsOpen": 1}])");
    // Online rows may add ids here: 3 and 4 join 1 and 2. Row 5 is for player u9 alone and is left
    // out, which gives 4 notices. IsOpen 0 means open, and a missing cell means closed. Notice 1
    // keeps its title, since the online row has none.
    world_.online = {
        {"static_game_notice_online",
         R"([{"ID": 1, "IsOpen": 1}, {"ID": 3}, {"ID": 4, "IsOpen": 0}, {"ID": 5, "UIDs": "{u9}"}])"}};
    StaticGameNoticeTbl notices;
    ASSERT_TRUE(notices.Load("data/notices.json"));
    EXPECT_EQ(notices.static_notices_size(), 4);
    for (const auto& [id, notice] : notices.static_notices()) EXPECT_EQ(notice->is_open(), id == 4) << id;
    EXPECT_EQ(notices.static_notice(1)->title(), 5);
}

TEST_F(Kitchen, PropsComeFromThreeFiles) {
    world_.Write("props.json",
                 R"([{"ID": 1, "SubType": 1, "SubID": 8, "Targets": "[{4,11,12}.{5,7}.{4,13}]"}])");
    world_.Write("handlers.json", R"([{"ClassID": 8, "HandleEvents": "[{107,3}]", "Trigger": "{1,2,3,4}"}])");
    StaticPropTbl props;
    // The load succeeds although the third file isn't there.
    EXPECT_TRUE(props.Load("props.json", "handlers.json", "missing.json"));
    const StaticProp* prop = props.static_prop(1);
    ASSERT_TRUE(prop);
    IntList monsters;
    // Joins the lists that begin with 4, without that first number: {4,11,12} and {4,13} give 11,
    // 12 and 13.
    prop->GetTargets(4, monsters);
    EXPECT_EQ(monsters, (IntList{11, 12, 13}));
    const StaticHandlerProp* handler = props.static_handler_prop(prop->sub_id());
    ASSERT_TRUE(handler);
    EXPECT_EQ(handler->GetEventParm(107, 1), 3);
    EXPECT_EQ(handler->trigger_rect(), (Rect{1, 2, 3, 4}));
}

}  // namespace
