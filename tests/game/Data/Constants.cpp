/*
 * Checks how the table of constants reads its cells and in which order overrides reach them. Each
 * test writes JSON through a FakeTableWorld and hands it to Load, which reads the base file, then
 * the online rows, then those of the test groups. The values are then asked for as whole numbers,
 * fractions or lists.
 */
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "tests/game/Data/FakeTableWorld.h"

namespace {

// Loads `base` and the overrides that `world` has.
void Load(ConstantTbl& table, const FakeTableWorld& world, const char* base) {
    // The order matters, since a later source replaces what an earlier one set. A failed ASSERT
    // leaves only this helper, so the calling test goes on.
    world.Write("constants.json", base);
    ASSERT_TRUE(table.Load("constants.json"));
    table.ReplaceOnlineParam();
    table.LoadAbTestGroupData();
}

TEST(ConstantTbl, ReadsWholeNumbersFractionsAndLists) {
    struct Case {
        const char* value;
        int whole;
        float number;
    };
    // Whole numbers lose their fraction towards zero, so -3.9 gives -3, and 1e20 stops at the
    // largest int.
    const Case cases[] = {{"12", 12, 12},
                          {"2.5", 2, 2.5f},
                          {"0.1", 0, 0.1f},
                          {"-3.9", -3, -3.9f},
                          {"1000000", 1000000, 1e6f},
                          {"0.00001", 0, 1e-5f},
                          {"1e20", 2147483647, 1e20f}};
    const FakeTableWorld world;
    for (const Case& c : cases) {
        ConstantTbl table;
        Load(table, world, (R"([{"ID": 5, "Type": 0, "Value": )" + std::string(c.value) + "}]").c_str());
        EXPECT_EQ(table.constant_value(5), c.whole) << c.value;
        EXPECT_EQ(table.constant_value_float(5), c.number) << c.value;
    }

    ConstantTbl table;
    Load(table, world,
         R"([{"ID": 1, "Type": 1, "Value": "{1,2}"}, {"ID": 2, "Type": 1, "Value": "[{1,2}.{3}]"},
                           {"ID": 3, "Type": 2, "Value": "{7}"}])");
    IntList list{9};
    table.constant_value_vector(1, list);
    table.constant_value_vector(3, list);
    EXPECT_EQ(list, (IntList{9, 1, 2})) << "a text is no list, and lists are appended";
    IntLists lists;
    table.constant_value_vector(2, lists);
    EXPECT_EQ(lists, (IntLists{{1, 2}, {3}}));
    EXPECT_EQ(table.constant_value(1), 0);
    EXPECT_EQ(table.constant(3)->value(), "{7}");
}

TEST(ConstantTbl, OverridesReplaceTypeAndValueTogetherForEverybody) {
    FakeTableWorld world;
    world.groups = {12};
    // Constant 1 goes from 5 to 7 online and then to 8 by group 12. Constant 2 keeps 6, since one
    // row has no value and the other has a text where type 0 wants a number. Row 9 isn't in the
    // base file and adds nothing.
    world.online = {
        {"constant_tbl_online",
         R"([{"ID": 1, "Type": 0, "Value": 7, "UIDs": "{somebody else}"}, {"ID": 2, "Type": 1}, null,
                         {"ID": 2, "Type": 0, "Value": "30"},
                         {"ID": "3", "Type": 0, "Value": 4}, {"ID": 9, "Type": 0, "Value": 1}])"},
        {"abtest12_constant_tbl", R"([{"ID": 1, "Type": 0, "Value": 8}])"}};
    ConstantTbl table;
    Load(table, world, R"([{"ID": 1, "Type": 0, "Value": 5}, {"ID": 2, "Type": 0, "Value": 6}])");
    EXPECT_EQ(table.constant_value(1), 8);
    EXPECT_EQ(table.constant_value(2), 6);
    EXPECT_EQ(table.constant_value(9), 0);

    world.groups.clear();
    Load(table, world, R"([{"ID": 1, "Type": 0, "Value": 5}])");
    EXPECT_EQ(table.constant_value(1), 7) << "this table's overrides name no players";
}

}  // namespace
