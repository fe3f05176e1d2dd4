/*
 * Tests the level editor from two sides: through a LevelDraft that is opened on a row and a grade,
 * and through taps on the editor's screen. Both work with the one shared StaticLevelTbl. SetCells
 * gives a row known values beforehand, and the results are read from the draft's level, from the
 * row or from its JSON export. Grades count from 1.
 */
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/Screen/Editor/LevelDraft.h"
#include "Implementary/Screen/Editor/LevelExport.h"
#include "Implementary/Screen/Editor/LevelRules.h"
#include "tests/game/Develop/DevMenus.h"

namespace {

using namespace LevelColumns;

class LevelEditor : public DevMenus {
protected:
    static const StaticLevel& Row(int id) {
        return *StaticLevelTbl::SharedStaticLevelTbl()->static_level(id);
    }
    // Chapter 1 offers one dish, which is worth 10.
    void OpenTurnoverLevel() {
        // A failed assertion leaves only this helper, not the test that called it. The draft is
        // opened last, once the editor's screen is there.
        ASSERT_TRUE(StartToMap());
        Screens().LoadingAndGoToScreen(EGameScreenID_EditorLevel);
        ASSERT_TRUE(Script("wait for Panel_bg\nwait 1"));
        ASSERT_TRUE(draft.Open(Row(102), 1));
    }
    LevelDraft draft;
};

TEST_F(LevelEditor, StoresAGradesValueInTheRowAndWhereTheTableIsExported) {
    OpenTurnoverLevel();
    draft.Set(kFoods, 5);
    EXPECT_EQ(draft.level().food_size(1), 5);
    // The text searched for stops after the first grade's 5, so the values of the other grades
    // don't matter.
    EXPECT_NE(LevelExport::GetLevelJsonStr(draft.level()).find("\"FoodsSize\":\"{5"), std::string::npos);
    ASSERT_TRUE(draft.Open(Row(102), 3));
    draft.SetInAllGrades(kPreferred, IntList{7, 8});
    // The draft stands at grade 3, so a change in grade 1 shows that the call reaches beyond the
    // open grade.
    EXPECT_EQ(draft.level().prefer_ids(1), (IntList{7, 8}));
}

TEST_F(LevelEditor, FillsUpAListThatIsShorterThanTheGrade) {
    OpenTurnoverLevel();
    SetCells(*StaticLevelTbl::SharedStaticLevelTbl(), R"([{"ID": 102, "ReviveTimes": "{1}"}])");
    ASSERT_TRUE(draft.Open(Row(102), 3));
    draft.Set(kRevives, 4);
    // The row had a value for grade 1 only. Setting grade 3 keeps that 1, fills grade 2 with 0 and
    // puts the 4 in third place.
    EXPECT_EQ(draft.level().revive_times(), (std::vector{1, 0, 4}));
}

// A grade that asks for turnover, with one dish, which is worth 10.
TEST_F(LevelEditor, RecomputesWhatFollowsFromTheDishes) {
    OpenTurnoverLevel();
    // The missions, incomes and limit given here don't fit the seven dishes, so the different
    // numbers expected below can only come from Recompute.
    SetCells(*StaticLevelTbl::SharedStaticLevelTbl(), R"([{"ID": 103, "SrcIds": "[{24}.{}.{}]",
        "ObjectiveType": "{1,1,1}", "Objective": "{40,40,40}", "LimitType": "{1,1,1}", "Limit": "{30,30,30}",
        "Incomes": "{50,50,50}", "FoodsSize": "{7,7,7}", "MissionsSize": "{2,2,2}", "CellMaxSize": "{3,3,3}",
        "MoveTime": "{2,2,2}", "MissionTime": "{4,4,4}", "Appear": "{5,5,5}"}])");
    ASSERT_TRUE(draft.Open(Row(103), 1));
    draft.Recompute(LevelDraft::kAll);
    const StaticLevel& level = draft.level();
    EXPECT_EQ(level.food_size(1), 7);
    EXPECT_EQ(level.mission_size(1), 3);
    // Seven dishes at 10 each bring 70, which replaces the 50 of the row.
    EXPECT_EQ(level.incomes()[0], 70);
    EXPECT_EQ(level.level_limit(1), 16);
    // An objective of 40 lies below the 70 that the level brings and is kept. The 9999 set below
    // lies above it and has to come down.
    EXPECT_EQ(level.level_objective(1), 40) << "less than it can bring";
    draft.Set(kObjective, 9999);
    draft.Recompute(LevelDraft::kObjectiveValue);
    EXPECT_LT(level.level_objective(1), 9999);
}

TEST_F(LevelEditor, AnotherKindOfObjectiveAsksForWhatTheLevelBrings) {
    OpenTurnoverLevel();
    ASSERT_TRUE(draft.Open(Row(103), 1));
    draft.Deal();
    draft.SetObjectiveKind(kObjectiveTurnover);
    EXPECT_EQ(draft.level().level_objective(1), 50) << "the same kind keeps its number";
    draft.SetObjectiveKind(kObjectiveFee);
    EXPECT_EQ(draft.level().level_objective(1), draft.level().mission_size(1));
    draft.SetObjectiveKind(kObjectiveTurnover);
    // Going back to turnover doesn't bring back the old 50: the number is taken anew from the
    // dealt content.
    EXPECT_EQ(draft.level().level_objective(1), draft.content().GetLevelAdjustTurnover());
}

TEST_F(LevelEditor, ALookAtALevelChangesNothing) {
    OpenTurnoverLevel();
    // The export is compared as a whole, so a change in any exported column of the row would show.
    const std::string before = LevelExport::GetLevelJsonStr(Row(101));
    ASSERT_TRUE(
        Script("tap Image_select\ntap ListView_chapter/Panel_template_chapter\nwait 1\n"
               "tap Panel_level/Image_close\nwait 1"));
    EXPECT_EQ(LevelExport::GetLevelJsonStr(Row(101)), before);
}

// 51032 is a target of the second grade, 51052 of none.
TEST_F(LevelEditor, OnlyTargetsOfSomeGradeStayPreferred) {
    OpenTurnoverLevel();
    SetCells(*StaticLevelTbl::SharedStaticLevelTbl(), R"([{"ID": 101, "TargetsIds": "[{51022}.{51032}.{}]",
        "PreferIds": "[{51022,51032,51052}.{51022,51032,51052}.{51022,51032,51052}]"}])");
    ASSERT_TRUE(
        Script("tap Image_select\ntap ListView_chapter/Panel_template_chapter\nwait 1\ntap "
               "Panel_level/Image_close\nwait 1\ntap Image_prefers\nwait 1\ntap Panel_targets/Image_ok\n"
               "wait 1"));
    // Grade 1 keeps 51032 although only grade 2 has it as a target: what counts is the targets of
    // all grades together.
    EXPECT_EQ(Row(101).prefer_ids(1), (IntList{51022, 51032}));
}

// The numbers 5 to 7 each stand for several conditions. No number stands for all four conditions, so the
// second tap is refused.
TEST_F(LevelEditor, ConditionsAreTakenTogether) {
    OpenTurnoverLevel();
    draft.Set(kCondition, 5);
    ASSERT_TRUE(
        Script("tap Image_select\ntap ListView_chapter/Panel_template_chapter\nwait 1\ntap "
               "Panel_level/Image_close\nwait 1"));
    const auto condition = [] { return Row(101).level_condition_type(1); };
    // The cell is set after the level was opened on the screen, and the taps below have to start
    // from this 5.
    SetCells(*StaticLevelTbl::SharedStaticLevelTbl(), R"([{"ID": 101, "ConditionType": "{5,0,0}"}])");
    const struct {
        const char* tapped;
        // Each tap starts from the result of the one before: 5 becomes 7, stays 7 at the refused
        // tap, then becomes 6. The refused condition would have been the fourth, so 7 already
        // includes the one tapped last, and that tap takes it away.
        int expected;
    } steps[] = {{"Image_no_faild_food", 7}, {"Image_no_submit_error", 7}, {"Image_no_guest_gone", 6}};
    ASSERT_TRUE(Script("tap Panel_condition_btn"));
    for (const auto& [tapped, expected] : steps) {
        ASSERT_TRUE(Script("tap Panel_condition/" + std::string(tapped)));
        EXPECT_EQ(condition(), expected) << tapped;
    }
}

}  // namespace
