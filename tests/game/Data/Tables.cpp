/*
 * Checks how table rows come out of JSON, how later sources change them, and which players an
 * override row is meant for. The row tests fill a small table of dishes, either from text through
 * Read or from files through Load, and then look rows up by ID. FakeTableWorld stands in for the
 * surroundings: files, channel, online texts, test groups and the user. The layers have to be
 * applied in order, base and channel file first, then online texts, then test groups, since each
 * writes over what is there. The last tests take the condition check, the editors' document and
 * the event lists on their own.
 */
#include <rapidjson/document.h>

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"
#include "Implementary/Data/Static/Core/StaticEvent.h"
#include "tests/game/Data/FakeTableWorld.h"

namespace {

// One column for each kind of cell that the tests read. The C++ type of a column decides which
// JSON values it takes: a number in "Name" is not turned into text but leaves the name empty.
class Dish final : public Row<Dish, StaticEvent> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, name, "Name");
    COLUMN(float, seconds, "Seconds");
    COLUMN(OnUnlessSet, is_open, "IsOpen");
    COLUMN(IntList, foods, "Foods");
    COLUMN(IntLists, stages, "Stages");
};

// The three names lead to the sources beyond the base file. With the channel "_gp",
// "data/dish.json" is followed by "data/dish_gp.json"; "dish_online" is the key of the online
// rows, and the stem "dish" gives "abtest3_dish" for group 3.
class DishTbl final : public RowTable<Dish> {
public:
    DishTbl()
        : RowTable({.tag = "DishTbl",
                    .channel_files = {"_china", "_gp"},
                    .online_name = "dish_online",
                    .ab_stem = "dish"}) {}
    const Dish* dish(int id) const { return Find(id); }
    using RowTable::size;
};

// Fills the table without files or a channel. With is_modify false the rows are created; with true
// only rows that exist are changed. The parse result is not checked here, so a slip in a test's
// JSON shows up only as missing rows.
void Read(DishTbl& table, const char* text, bool is_modify) {
    rapidjson::Document json;
    json.Parse(text);
    table.LoadTblFunc(json, is_modify);
}

TEST(RowTable, ReadsEachKindOfCellAndKeepsDefaultsForWrongOnes) {
    DishTbl table;
    Read(table,
         R"([{"ID": 7, "Name": "bun", "Seconds": 1.5, "Foods": "{1, 2,,x}tail", "Stages": "[{1,2}.{}.{3}]"},
                    null, {"ID": 8, "Name": 5, "Seconds": "long", "IsOpen": 1, "Foods": 3},
                    {"ID": 9, "IsOpen": true}, {"ID": "9"}])",
         false);

    // "{1, 2,,x}tail" keeps a place for each piece between the commas: the empty one and "x" both
    // become 0, and what follows the brace is ignored. In "Stages" the dots part the lists, and
    // "{}" stays as an empty list, so the third list keeps its position.
    const Dish* bun = table.dish(7);
    ASSERT_TRUE(bun);
    EXPECT_EQ(bun->name(), "bun");
    EXPECT_FLOAT_EQ(bun->seconds(), 1.5f);
    EXPECT_TRUE(bun->is_open()) << "switches are on unless their cell is set";
    EXPECT_EQ(bun->foods(), (IntList{1, 2, 0, 0}));
    EXPECT_EQ(bun->stages(), (IntLists{{1, 2}, {}, {3}}));

    // Row 8 has a value of the wrong kind in its name, seconds and foods, and each falls back to
    // its default without costing the row. Its "IsOpen": 1 is a readable cell and switches the
    // dish off, whereas the JSON true of row 9 leaves it on.
    const Dish* wrong = table.dish(8);
    ASSERT_TRUE(wrong);
    EXPECT_EQ(wrong->name(), "");
    EXPECT_EQ(wrong->seconds(), 0);
    EXPECT_FALSE(wrong->is_open());
    EXPECT_TRUE(wrong->foods().empty());
    EXPECT_TRUE(table.dish(9)->is_open()) << "nobody who writes so wants it closed";
    EXPECT_TRUE(table.dish(0)) << "an ID that is no number counts as none";
}

// The game's lists keep pointers to rows while a loading phase that failed runs again.
TEST(RowTable, ARowStaysInItsPlaceWhenTheFileIsReadAgain) {
    const FakeTableWorld world;
    world.Write("dishes.json", R"([{"ID": 7, "Name": "bun", "Seconds": 2}])");
    DishTbl table;
    ASSERT_TRUE(table.Load("dishes.json"));
    const Dish* held = table.dish(7);
    // The override puts 9 into a field that the next file doesn't mention. A reload that only
    // wrote the cells it finds would leave that 9 behind.
    Read(table, R"([{"ID": 7, "Seconds": 9}])", true);
    world.Write("dishes.json", R"([{"ID": 7, "Name": "roll"}])");
    ASSERT_TRUE(table.Load("dishes.json"));
    // The reload has to write into the row object that is there. If it built a new one, the
    // pointer held since the first load would dangle.
    EXPECT_EQ(table.dish(7), held);
    EXPECT_EQ(held->name(), "roll");
    EXPECT_EQ(held->seconds(), 0) << "nothing of the row before it is left";
}

TEST(RowTable, ListsReadTheSameInEveryForm) {
    // The first two cases must agree: a space before a number, a letter after it and text behind
    // the bracket make no difference. "[{}]" is one empty list, but "[]" is none, and so is "{1}"
    // without its bracket. The unclosed text still yields both its lists, with 99999999999 held at
    // the largest int, 2147483647.
    const std::pair<const char*, IntLists> cases[] = {
        {"[{1,-2}.{}.{3}]", {{1, -2}, {}, {3}}},
        {"[{1,-2}.{}.{ 3x}]tail", {{1, -2}, {}, {3}}},
        {"[{}]", {{}}},
        {"[{1,99999999999}.{2", {{1, 2147483647}, {2}}},
        {"[]", {}},
        {"{1}", {}},
    };
    for (const auto& [text, lists] : cases) {
        DishTbl table;
        Read(table, (R"([{"ID": 1, "Stages": ")" + std::string(text) + R"("}])").c_str(), false);
        EXPECT_EQ(table.dish(1)->stages(), lists) << text;
    }
}

TEST(RowTable, AnOverrideChangesOnlyWhatItNamesOfRowsThatExist) {
    FakeTableWorld world;
    DishTbl table;
    Read(table, R"([{"ID": 7, "Name": "bun", "Foods": "{1,2}"}])", false);
    // Row 8 isn't in the table, so the override drops it instead of adding it; that is why the
    // size stays 1.
    Read(table, R"([{"ID": 7, "Foods": "{9}"}, {"ID": 8, "Name": "new"}])", true);
    Read(table, R"([{"ID": 7, "Name": 5, "Foods": 4}])", true);  // neither can be read
    // In an override an unreadable cell leaves the present value alone, while in a first read it
    // gives the default. So the name is still "bun" and the foods are the {9} of the override
    // before.
    EXPECT_EQ(table.dish(7)->name(), "bun");
    EXPECT_EQ(table.dish(7)->foods(), IntList{9});
    EXPECT_EQ(table.size(), 1);
}

TEST(RowTable, LaterSourcesWin) {
    // Each ID stops at a different layer. 1 is in the base, online and both group texts and ends
    // with group 12; 2 goes from base to store to online; 3 stops at the store file; 4 keeps its
    // base name because the only other file naming it belongs to "_china", not to the channel
    // "_gp".
    FakeTableWorld world;
    world.channel = "_gp";
    world.groups = {3, 12};
    world.online = {{"dish_online", R"([{"ID": 1, "Name": "online"}, {"ID": 2, "Name": "online"}])"},
                    {"abtest3_dish", R"([{"ID": 1, "Name": "group 3"}])"},
                    {"abtest12_dish", R"([{"ID": 1, "Name": "group 12"}])"}};
    world.Write("data/dish.json",
                R"([{"ID": 1, "Name": "base"}, {"ID": 2, "Name": "base"}, {"ID": 3, "Name": "base"},
                    {"ID": 4, "Name": "base"}])");
    world.Write("data/dish_gp.json", R"([{"ID": 2, "Name": "store"}, {"ID": 3, "Name": "store"}])");
    world.Write("data/dish_china.json", R"([{"ID": 4, "Name": "other store"}])");

    DishTbl table;
    // Load reads the base file and the channel's file together. The two calls after it must keep
    // this order, or the online name would cover that of the test group in row 1.
    ASSERT_TRUE(table.Load("data/dish.json"));
    table.ReplaceOnlineParam();
    table.LoadAbTestGroupData();
    EXPECT_EQ(table.dish(1)->name(), "group 12");
    EXPECT_EQ(table.dish(2)->name(), "online");
    EXPECT_EQ(table.dish(3)->name(), "store");
    EXPECT_EQ(table.dish(4)->name(), "base");
}

TEST(RowTable, AMissingOrBrokenFileFailsAndAGoodOneThenLoads) {
    FakeTableWorld world;
    DishTbl table;
    EXPECT_FALSE(table.Load("data/dish.json"));
    // The text breaks off after its first whole row. The load must report failure, and a later
    // load of the same path must read the file again and not repeat the old answer.
    world.Write("data/dish.json", R"([{"ID": 1}, {"ID": 2,)");
    EXPECT_FALSE(table.Load("data/dish.json"));
    world.Write("data/dish.json", R"([{"ID": 1}])");
    EXPECT_TRUE(table.Load("data/dish.json"));
    EXPECT_EQ(table.size(), 1);
}

TEST(StaticData, AnOverrideRowPicksItsPlayers) {
    // A row of override conditions, and whether it applies to the one user set up below.
    struct Case {
        const char* row;
        bool applies;
    };
    // A missing condition, an empty list and the text "null" let everybody through, but a value of
    // the wrong form lets nobody through: an array, a bare "u1" without braces, or a number where
    // a list is due. StartVersion is a lower bound, so 300 passes for a user at 377 and 400
    // doesn't. For SpecifyVersion one fitting entry is enough: "3.77" is found within "v
    // 3.77.5086", and "all" fits wherever it stands in the list.
    const Case cases[] = {
        {R"({})", true},
        {R"({"UIDs": "{u1,u2}"})", true},
        {R"({"UIDs": "{u3}"})", false},
        {R"({"UIDs": "{}"})", true},
        {R"({"StartVersion": 300})", true},
        {R"({"StartVersion": 400})", false},
        {R"({"StartVersion": -1})", true},
        {R"({"SpecifyVersion": "{3.77}"})", true},
        {R"({"SpecifyVersion": "{(,4.0}"})", false},  // "(" is no pattern and matches nothing
        {R"({"SpecifyVersion": "{9,all}"})", true},
        {R"({"StorePlatfromsType": "{1}"})", true},
        {R"({"StorePlatfromsType": "{3}"})", false},
        {R"({"AreasGroupType": "{2}", "AreasCodeIds": "{44}"})", true},
        {R"({"AreasCodeIds": "{5}"})", false},
        {R"({"UIDs": "null"})", true},
        {R"({"UIDs": ["u1"]})", false},  // what can't be read picks nobody
        {R"({"UIDs": "u1"})", false},
        {R"({"StartVersion": "300"})", false},
        {R"({"AreasCodeIds": 44})", false},
    };
    FakeTableWorld world;
    world.user = "u1";
    world.start_version = 377;
    world.version = "v 3.77.5086";
    world.area = {.id = 44, .group_type = 2};
    for (const Case& c : cases) {
        rapidjson::Document row;
        row.Parse(c.row);
        EXPECT_EQ(StaticData::CheckOnlineParamCondition(row), c.applies) << c.row;
    }
    // Only the china flag changes, so the row that was refused in the cases above now applies.
    world.china = true;
    rapidjson::Document row;
    row.Parse(R"({"StorePlatfromsType": "{3}"})");
    EXPECT_TRUE(StaticData::CheckOnlineParamCondition(row)) << "3 stands for every China channel";
}

TEST(StaticData, SavesWhatTheEditorsChanged) {
    FakeTableWorld world;
    StaticData data;
    EXPECT_FALSE(data.SaveJson("out.json")) << "no document";
    ASSERT_TRUE(data.CreateJson());
    ASSERT_TRUE(data.ParseJsonForData(R"([{"ID": 5, "Name": "old", "Price": 1}])"));
    // Rows are found by their ID, and the new values keep their JSON kind: 20 is written as a
    // number, "new" as text. No row has the ID 6, so that call must leave no trace in the saved
    // file.
    data.ModifyDataForID(5, "Name", "new");
    data.ModifyDataForID(5, "Price", 20);
    data.ModifyDataForID(6, "Name", "nobody");
    EXPECT_TRUE(data.AddMember(0, "Note", 5, "tasty"));
    ASSERT_TRUE(data.SaveJson("out.json"));
    EXPECT_EQ(world.Read("out.json"), R"([{"ID":5,"Name":"new","Price":20,"Note":"tasty"}])");
    // No folder can be made under /proc, so the write fails, and that has to come back as false.
    EXPECT_FALSE(data.SaveJson("/proc/nowhere/out.json"));
}

TEST(StaticEvent, AnswersByTheFirstEventWithTheId) {
    StaticEvent row;
    // The first number of an event is its ID and the values follow from index 1. The empty event
    // has no ID, so a search must pass over it without reading its first number.
    row.add_fsm_events({{5, 1, 2}, {}, {5, 3}, {6, 7, 8}});
    EXPECT_EQ(row.GetEventParm(5, 1), 1);
    EXPECT_EQ(row.GetEventParm(9, 1), -1);
    EXPECT_EQ(row.GetEventsParm(5, 2), IntList{2}) << "an event without that value is left out";
    // The search for the value 2 starts at index 1 and finds it at index 2 of {5, 1, 2}. The next
    // call looks at index 1 alone, where the events with ID 5 hold 1 and 3, and so finds nothing.
    EXPECT_TRUE(row.ExistEventParmBeginWithIndex(5, 1, 2));
    EXPECT_FALSE(row.ExistEventParm(5, 1, 2));
    EXPECT_EQ(row.GetEventParmForVec2(6), (Vec2{7, 8}));
}

}  // namespace
