// Levels, chapters and cities, and how they find each other.
#include <rapidjson/document.h>

#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ABTestGroupTbl.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/Data/Static/Level/StaticMapTbl.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Log.h"
#include "tests/game/Data/FakeTableWorld.h"
#include "tests/game/Data/ReadRows.h"

namespace {

// The level has three grades, and a list holds one value for each: place 1 belongs to grade 2.
const char* const kLevel =
    R"([{"ID":101,"ChapterID":1,"LevelID":1,"FeeWaitingWeight":60,"FeeRatio":10,"GetKey":"{1,0,0}",
    "GetPhoto":"{0,0,0}","GetExp":"{5,8,12}","WaitingTime":"{40,35,30}","ObjectiveType":"{1,3,1}",
    "Objective":"{30,7,60}","LimitType":"{2,2,1}","Limit":"{5,6,60}","ConditionType":"{0,0,4}",
    "Incomes":"{34,55,68}","FoodsSize":"{5,8,10}","MissionsSize":"{5,6,7}","MissionTime":"{4,1.2,3}"}])";

// Uses the game's own tables, since that's where rows look up each other.
class Levels : public testing::Test {
protected:
    Levels() { Clear(); }
    ~Levels() override { Clear(); }
    void Clear() {
        levels_->Clear();
        chapters_->Clear();
        maps_->Clear();
    }
    // The table owns the row, so the reference is good only as long as the row stays there. The id
    // must be among the rows, as the pointer isn't checked.
    const StaticLevel& Level(const char* rows = kLevel, int id = 101) {
        ReadRows(*levels_, rows);
        return *levels_->static_level(id);
    }

    FakeTableWorld world_;
    StaticLevelTbl* levels_ = StaticLevelTbl::SharedStaticLevelTbl();
    StaticChapterTbl* chapters_ = StaticChapterTbl::SharedStaticChapterTbl();
    StaticMapTbl* maps_ = StaticMapTbl::SharedStaticMapTbl();
};

TEST_F(Levels, ALevelAnswersByTheGradeThatIsPlayed) {
    const StaticLevel& level = Level();
    // The answer is the first grade with a key; 4 means that none of the three has one.
    EXPECT_EQ(level.key_progress(), 1);
    EXPECT_EQ(level.photo_progress(), 4) << "no grade has a photo";
    // 5 + 8 for two grades. A number beyond the last grade gives the sum of all, 5 + 8 + 12.
    EXPECT_EQ(level.exp_total(2), 13);
    EXPECT_EQ(level.exp_total(4), 25);
    EXPECT_EQ(level.income(0), 34) << "nothing passed yet: the first grade";
    EXPECT_EQ(level.income(3), 68);
    // Limit type 2 reads as a plain number, type 1 as a time, so 60 seconds become one minute.
    EXPECT_EQ(level.level_limit_str(1), "5");
    EXPECT_EQ(level.level_limit_str(3), "00:01:00");
    EXPECT_EQ(level.level_name_str(2), "1-1-2");
    // Condition type 4 of grade 3 covers both 1 and 3, which the data string below calls food &
    // guest.
    EXPECT_TRUE(level.is_level_condition(3, 1));
    EXPECT_FALSE(level.is_level_condition(3, 2));
    EXPECT_TRUE(level.is_level_condition(3, 3));
    EXPECT_FLOAT_EQ(level.GetExpectationMissionCellNum(2), 8.0f / 6);
    EXPECT_EQ(
        level.level_data_str(3),
        "Income:68 , Turnover:60 , Duration:60 , Condition:food & guest , Food:10 , Mission:7 , Revive:0 , "
        "Appear:0 , Waiting:30 , CellMax:0 , SrcIds:{} , Target:{}");
}

TEST_F(Levels, AGradeThatALevelLacksIsEmptyAndLogged) {
    // Incomes has one entry, so the level has one grade. The key in second place belongs to a
    // grade that isn't there and doesn't count.
    const StaticLevel& level = Level(R"([{"ID": 7, "Incomes": "{12}", "GetKey": "{0,1}"}])", 7);
    std::string log;
    SetLogSink([&](std::string_view line) { log.append(line).append("\n"); });
    EXPECT_EQ(level.income(2), 0);
    SetLogSink({});
    EXPECT_NE(log.find("level 7: income of grade 2"), std::string::npos) << log;
    EXPECT_FALSE(level.is_key(2));
    EXPECT_EQ(level.key_progress(), 4);
}

TEST_F(Levels, TipsAreRoundedAndNeverNothing) {
    const StaticLevel& level = Level();
    // FeeRatio is 10 percent: 34 gives 3.4 and so 3, 25 gives 2.5 and so 3. An amount of 1 at 1
    // percent would round to 0 and is raised to 1, while 500 at 0 percent stays 0.
    const int cases[][3] = {{34, 100, 3}, {50, 100, 5}, {14, 100, 1}, {25, 100, 3}, {1, 1, 1}, {500, 0, 0}};
    for (const auto& [amount, percent, fee] : cases)
        EXPECT_EQ(level.GetFee(amount, percent), fee) << amount << " at " << percent << " %";
}

TEST_F(Levels, AnIntendedOrderWaitsWithinBounds) {
    const StaticLevel& level = Level();
    // For grade 2 the time is kept between 2 and 3.5, and what lies between is rounded to two
    // places: 2.3456 becomes 2.35.
    const float cases[][2] = {{0, 2}, {6, 3.5f}, {2.3456f, 2.35f}, {1, 2}};
    for (const auto& [wanted, time] : cases)
        EXPECT_FLOAT_EQ(level.CheckIntentionMissionAppearTime(2, wanted, false), time) << wanted;
}

TEST_F(Levels, ABadFileFailsAndAGoodOneThenLoads) {
    // A failed load doesn't mark the table as loaded, so the next try reads the file. After that
    // Load returns true without reading, even for a file that doesn't exist.
    EXPECT_FALSE(levels_->Load("data/levels.json"));
    world_.Write("data/levels.json", kLevel);
    EXPECT_TRUE(levels_->Load("data/levels.json"));
    EXPECT_EQ(levels_->static_levels_size(), 1);
    EXPECT_TRUE(levels_->Load("data/other.json")) << "loaded once";
}

// Every column, each with a value of its own.
const char* const kFullLevel =
    R"([{"ID":7,"ChapterID":2,"LevelID":3,"FeeRatio":4,"FeeWaitingWeight":5,"GetKey":"{6}","GetPhoto":"{7,1}",
    "GetExp":"{8}","Incomes":"{9,10}","PrefabIncomes":"{11}","MoveTime":"{1.5}","MissionTime":"{2.5,0.25}",
    "FoodsSize":"{12}","MissionsSize":"{13}","ObjectiveType":"{14}","Objective":"{15}","LimitType":"{16}",
    "Limit":"{3.5}","ConditionType":"{17}","ReviveTimes":"{18}","Appear":"{4.5}","CellMaxSize":"{19}",
    "StartTime":"{20}","WaitingTime":"{5.5}","RecoverTime":"{6.5}","FailedReference":"{21}",
    "KeepTimeOffsets":"{-22}","LevelReward":"{23}","RoleIds":"[{24}.{}.{25,26}]","LevelsFlowParams":"[{27}]",
    "LevelsKParams":"[{28}]","SrcIds":"[{29}]","TargetsIds":"[{30}]","PreferIds":"[{31}]","SrcAddIds":"[{32}]",
    "DifficultyMinus":"[{33,34}]"}, {"ID":8,"Objective":"{}","RoleIds":"[]"}])";

// Turns the columns into text, so that two rows can be compared in one step and a difference is
// readable. They are grouped by type because a braced list needs one element type. A new column
// has to be added here, or the two forms could differ in it unnoticed.
std::vector<std::string> CellsOf(const StaticLevel& l) {
    std::vector<std::string> cells;
    for (int number : {l.id(), l.chapter_id(), l.level_id(), l.fee_ratio(), l.fee_waiting_weight()})
        cells.push_back(std::to_string(number));
    for (const auto& list : {l.get_key(), l.get_photo(), l.get_exp(), l.incomes(), l.prefab_incomes(),
                             l.foods_size(), l.missions_size(), l.objective_type(), l.objective(),
                             l.limit_type(), l.condition_type(), l.revive_times(), l.cell_max_size(),
                             l.start_time(), l.failed_reference(), l.keep_time_offsets(), l.level_reward()})
        cells.push_back(Utils::ToStringFromIntArray(list));
    for (const auto& list :
         {l.move_time(), l.mission_time(), l.limit(), l.appear(), l.waiting_time(), l.recover_time()})
        cells.push_back(Utils::ToStringFromFloatArray(list));
    for (const auto& lists : {l.role_ids(), l.levels_flow_params(), l.levels_k_params(), l.src_ids(),
                              l.targets_ids(), l.prefer_ids(), l.src_add_ids(), l.difficulty_minus()})
        cells.push_back(Utils::ToStringFromInt2dArray(lists));
    return cells;
}

TEST_F(Levels, TheBinaryFormHoldsTheSameRowsAndDamageIsRefused) {
    world_.Write("levels.json", kFullLevel);
    const std::string folder = Files::Get().WritablePath();
    // The tool's path is relative to the working directory, so the test needs node and must start
    // where tools/ lies.
    ASSERT_EQ(std::system(
                  ("node tools/level-binary.mjs " + folder + "levels.json " + folder + "levels.bin").c_str()),
              0);
    // The tool wrote levels.bin without going through Files, so an earlier lookup may no longer
    // hold.
    Files::Get().ForgetLookups();
    StaticLevelTbl plain, binary;
    ASSERT_TRUE(plain.Load("levels.json"));
    ASSERT_TRUE(binary.Load("levels.bin"));
    ASSERT_EQ(binary.static_levels_size(), 2);
    EXPECT_EQ(CellsOf(*binary.static_level(7)), CellsOf(*plain.static_level(7)));
    EXPECT_EQ(CellsOf(*binary.static_level(8)), CellsOf(*plain.static_level(8)));

    const std::string whole = world_.Read("levels.bin");
    // Tries every sixteenth length from 0. A cut buffer must fail and leave no rows, not even
    // those that were still whole.
    for (size_t length = 0; length < whole.size(); length += 16) {
        StaticLevelTbl cut;
        EXPECT_FALSE(cut.LoadInitialTblFromBuffer(std::string(whole, 0, length))) << length;
        EXPECT_EQ(cut.static_levels_size(), 0);
    }
    // With one byte changed the table may still be valid, but the reader must never leave it.
    for (size_t at = 8; at < whole.size(); ++at) {
        std::string changed = whole;
        // Flipping all eight bits makes sure that the byte differs. The result of the load isn't
        // checked, so the loop tells most in a build that watches memory accesses.
        changed[at] = static_cast<char>(changed[at] ^ 0xff);
        StaticLevelTbl().LoadInitialTblFromBuffer(changed);
    }
}

TEST_F(Levels, TestDataBeatsOnlineDataBeatsTheChannelsFile) {
    world_.channel = "_gp";
    world_.groups = {7};
    // Each source changes what came before it: the base file, the channel's file, the online rows,
    // the group's file. Level 1 ends with 4 from the group, level 2 with 3 from online, level 3
    // with 2 from the channel, hence 5 - id below. Row 9 is only in the channel's file and isn't
    // added.
    world_.Write("data/level_tbl.json",
                 R"([{"ID": 1, "Objective": "{1}", "Incomes": "{5}"}, {"ID": 2}, {"ID": 3}])");
    world_.Write("data/level_tbl_gp.json",
                 R"([{"ID": 1, "Objective": "{2}"}, {"ID": 2, "Objective": "{2}"},
                     {"ID": 3, "Objective": "{2}"}, {"ID": 9}])");
    world_.Write("data/ab_test_group_7/level_tbl.json", R"([{"ID": 1, "Objective": "{4}"}])");
    world_.online = {
        {"level_tbl_online", R"([{"ID": 1, "Objective": "{3}"}, {"ID": 2, "Objective": "{3}"}])"}};
    ASSERT_TRUE(levels_->Load("data/level_tbl.json"));
    // With this flag ReplaceOnlineParam leaves the rows alone, so level 2 still has the channel's
    // 2. The same call without it then changes them.
    UserInfo::SharedUserInfo()->is_debug_ = true;
    levels_->ReplaceOnlineParam();
    UserInfo::SharedUserInfo()->is_debug_ = false;
    EXPECT_EQ(levels_->static_level(2)->objective(), IntList{2}) << "developers keep their own levels";
    levels_->ReplaceOnlineParam();
    levels_->LoadAbTestGroupData();
    for (int id : {1, 2, 3}) EXPECT_EQ(levels_->static_level(id)->objective(), IntList{5 - id}) << id;
    EXPECT_EQ(levels_->static_level(1)->incomes(), IntList{5});
    EXPECT_EQ(levels_->static_level(1)->ab_test_group_id(), 7);
    EXPECT_EQ(levels_->static_level(2)->ab_test_group_id(), 0);
    EXPECT_EQ(levels_->static_levels_size(), 3);
}

TEST_F(Levels, TheEditorChangesCopiesThenRowsThenTheDocument) {
    // Stays on from the load to the save, and is put back before the expectation because the user
    // info is shared.
    UserInfo::SharedUserInfo()->is_level_edit_ = true;
    world_.Write("data/level_tbl.json",
                 R"([{"ID": 1, "Objective": "{1}", "Limit": "{2.5}", "MoveTime": "{4}"}])");
    ASSERT_TRUE(levels_->Load("data/level_tbl.json"));
    StaticLevelTbl::Rows copies;
    // A change passes through four stages: it is read into a copy, CopyFrom carries it to the
    // table's row, CopyToDoc writes the row to the JSON document, and SaveJson stores that.
    levels_->CopyTblTo(copies);
    rapidjson::Document change;
    change.Parse(R"({"Objective": "{8,9}", "MoveTime": "{5}"})");
    copies.Find(1)->StaticLevel::Read(change, "editor");
    levels_->CopyFrom(copies.Find(1));
    levels_->CopyToDoc();
    ASSERT_TRUE(levels_->SaveJson("edited.json"));
    UserInfo::SharedUserInfo()->is_level_edit_ = false;
    EXPECT_EQ(world_.Read("edited.json"),
              R"([{"ID":1,"Objective":"{8,9}","Limit":"{2.5}","MoveTime":"{4}"}])")
        << "the walking time isn't edited, and no cell is added";
}

const char* const kChapter =
    R"([{"ID":1,"ChapterID":1,"LevelIds":"{101,102,103,104,105,106,107,108,109,110}","ComboParams":"{5,8,12}",
    "ComboMax":5,"OpenLevelsLimit":"{0,3,6}","OpenLevelsNum":"{4,3,3}","PhotoSize":"{4,3}"}])";

TEST_F(Levels, AChapterOpensItsLevelsInGroups) {
    ReadRows(*chapters_, kChapter);
    // OpenLevelsNum makes groups of 4, 3 and 3 levels, so the first two hold 7, and 108, the
    // eighth level, is in group 2. Level 7 ends a group, level 6 doesn't. At 4 the index for
    // playing has moved on to 1 while the open one is still 0; at 10, the last level, it is back
    // at 0.
    const StaticChapter& chapter = *chapters_->static_chapter(1);
    EXPECT_TRUE(chapter.is_open());
    EXPECT_EQ(chapter.GetRewardKeysNum(), 9);
    EXPECT_EQ(chapter.GetOpenLevelsAllNum(1), 7);
    EXPECT_EQ(chapter.GetPlayLevelsIndex(4), 1);
    EXPECT_EQ(chapter.GetOpenLevelsIndex(4), 0);
    EXPECT_EQ(chapter.GetPlayLevelsIndex(10), 0);
    EXPECT_EQ(chapter.GetLevelsGroupIndex(108), 2);
    EXPECT_FALSE(chapter.IsGroupLevelsLast(6));
    EXPECT_TRUE(chapter.IsGroupLevelsLast(7));
    EXPECT_EQ(chapter.GetPhotoChipsNum(), 0) << "without a picture there are no pieces";
}

TEST_F(Levels, CombosEarnAtTheEndOfEachRound) {
    ReadRows(*chapters_, kChapter);
    ReadRows(*chapters_, R"([{"ID": 2, "ComboMax": 6, "ComboParams": "{10,20,30,40}"}, {"ID": 3}])");
    // Bonuses add up over rounds of ComboMax steps, and only the last three steps of a round pay.
    // In chapter 1 step 3 gives 5, step 4 makes 13 and step 5 makes 25; combo 8 is a full round
    // and step 3, 25 + 5 = 30. Chapter 2 has four numbers, of which the first, 10, isn't paid:
    // combo 4 gives 20, and combo 10 gives 90 + 20. Chapter 3 has no numbers and pays nothing.
    const int cases[][3] = {{1, 3, 5},  {1, 4, 13}, {1, 5, 25}, {1, 8, 30},   {1, 10, 50},  {2, 3, 0},
                            {2, 4, 20}, {2, 5, 50}, {2, 6, 90}, {2, 10, 110}, {2, 11, 140}, {3, 5, 0}};
    for (const auto& [chapter, combo, bonus] : cases)
        EXPECT_EQ(chapters_->static_chapter(chapter)->combo_value_max(combo), bonus)
            << chapter << ", combo " << combo;
}

TEST_F(Levels, LevelsFindTheirNeighbours) {
    ReadRows(*chapters_,
             R"([{"ID": 5, "LevelIds": "{1,2,3}", "OpenLevelsLimit": "{0}", "OpenLevelsNum": "{3}"}])");
    ReadRows(*levels_, R"([{"ID": 1, "ChapterID": 5, "Incomes": "{1,1,1}", "ObjectiveType": "{3}"},
                       {"ID": 2, "ChapterID": 5, "Incomes": "{1}", "ObjectiveType": "{1}"},
                       {"ID": 3, "ChapterID": 5, "Incomes": "{1,1}"}, {"ID": 4, "ChapterID": 6}])");
    EXPECT_EQ(levels_->static_level(1)->GetPreLevel(), nullptr);
    EXPECT_EQ(levels_->static_level(3)->GetPreLevel(), levels_->static_level(2));
    // Goes back past level 2, whose objective is of type 1, to the nearest level with type 3.
    EXPECT_EQ(levels_->static_level(3)->GetPreTypeLevel(3), levels_->static_level(1));
    EXPECT_EQ(levels_->static_level(4)->GetPreLevel(), nullptr) << "its chapter doesn't exist";

    std::vector<StaticGradeLevel> sequence;
    // All levels come with grade 1, then those with a second grade, then those with a third. The
    // entries in Incomes decide: level 2 has one, level 3 two, level 1 three.
    chapters_->static_chapter(5)->GetChapterGroupSequenceLevels(0, sequence);
    std::string text;
    for (const auto& [level, grade] : sequence)
        text += std::to_string(level->id()) + "-" + std::to_string(grade) + " ";
    EXPECT_EQ(text, "1-1 2-1 3-1 1-2 3-2 1-3 ");
}

TEST_F(Levels, AChapterOfATestKeepsThePlayerInItsGroup) {
    world_.groups = {7, 8};
    ABTestGroupTbl* groups = ABTestGroupTbl::SharedABTestGroupTbl();
    rapidjson::Document tests;
    world_.Write("data/chapter_tbl.json", R"([{"ID": 1}])");
    world_.Write("data/ab_test_group_7/chapter_tbl.json", R"([{"ID": 1, "DishValue": 9}])");
    // Gives group 8 a folder with levels but no chapters, so that its mark, set by hand below, has
    // to go.
    world_.Write("data/ab_test_group_8/level_tbl.json", "[]");
    groups->LoadTblFunc(tests.Parse(R"([{"ID": 7}, {"ID": 8}])"), false);
    ASSERT_TRUE(groups->ab_test_group_infos(8));
    groups->ab_test_group_infos(8)->is_worked_ = true;
    ASSERT_TRUE(chapters_->Load("data/chapter_tbl.json"));
    chapters_->LoadAbTestGroupData();
    EXPECT_EQ(chapters_->static_chapter(1)->dish_value(), 9);
    EXPECT_TRUE(groups->ab_test_group_infos(7)->is_worked_);
    EXPECT_FALSE(groups->ab_test_group_infos(8)->is_worked_) << "its folder no longer has chapters";
    // The fixture doesn't clear this shared table.
    groups->Clear();
}

TEST_F(Levels, TheMapsLineEndsAtItsLastOpenCity) {
    ReadRows(*maps_, R"([{"ID": 1, "NextMapID": 2, "ChapterIds": "{11,12}"}, {"ID": 2, "NextMapID": 3},
                     {"ID": 3, "IsOpen": 1}, {"ID": 4, "Type": 1, "ChapterIds": "{41}"}])");
    EXPECT_EQ(maps_->static_last_main_map(), maps_->static_map(2));
    EXPECT_EQ(maps_->static_main_map_for_next(3), maps_->static_map(2));
    EXPECT_EQ(maps_->static_main_map_for_next(1), nullptr);
    EXPECT_TRUE(maps_->IsHasMainChapterId(12));
    EXPECT_FALSE(maps_->IsHasMainChapterId(41));
    ReadRows(*maps_, R"([{"ID": 1, "ChapterIds": "{13}"}])", true);
    EXPECT_TRUE(maps_->IsHasMainChapterId(13)) << "asked anew after an override";

    // Row 1 keeps its NextMapID 2 from before, so cities 1 and 2 point at each other. Both are
    // closed, and the walk must end all the same.
    ReadRows(*maps_,
             R"([{"ID": 1, "IsOpen": 1}, {"ID": 2, "IsOpen": 1, "NextMapID": 1}, {"ID": 3, "NextMapID": 1}])",
             true);
    EXPECT_EQ(maps_->static_main_map_for_next(2), nullptr) << "a ring of closed cities ends the walk";
}

TEST_F(Levels, TheLastOpenChapterOfACity) {
    // In city 1 chapter 4 doesn't exist and 3 is closed, so 2 is the last. City 2 has only the
    // closed one and gives 0.
    ReadRows(*maps_, R"([{"ID": 1, "ChapterIds": "{1,2,3,4}"}, {"ID": 2, "ChapterIds": "{3}"}])");
    ReadRows(*chapters_, R"([{"ID": 1}, {"ID": 2}, {"ID": 3, "IsOpen": 1}])");
    EXPECT_EQ(maps_->static_map(1)->last_chapter_id(), 2);
    EXPECT_EQ(maps_->static_map(2)->last_chapter_id(), 0);
}

TEST_F(Levels, TheMapsVariantFollowsChannelAndStartVersion) {
    world_.Write("data/map_tbl.json", R"([{"ID": 1}])");
    world_.Write("data/map_tbl_china.json", R"([{"ID": 1, "IconID": 1}])");
    world_.Write("data/map_tbl_new4.json", R"([{"ID": 1, "IconID": 4}])");
    struct Case {
        bool china;
        int start_version, icon;
    };
    // The file for new players counts from start version 177; 176 keeps the plain file, whose row
    // has no icon. A Chinese channel goes before that, so the same 177 gives 1.
    for (const Case& c : {Case{false, 176, 0}, Case{false, 177, 4}, Case{true, 177, 1}}) {
        world_.china = c.china;
        world_.start_version = c.start_version;
        maps_->Clear();
        ASSERT_TRUE(maps_->Load("data/map_tbl.json"));
        EXPECT_EQ(maps_->static_map(1)->icon_id(), c.icon) << c.start_version;
    }
    maps_->Clear();
    EXPECT_FALSE(maps_->Load("data/missing.json")) << "the variant alone is no map";
}

}  // namespace
