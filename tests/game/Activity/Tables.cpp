/*
 * Checks how table rows are interpreted: which activities stay open, how progress is measured
 * against objectives, and which bracket a place falls into. The activity tests read small tables
 * of their own, while the bracket test uses the shared one.
 */
#include "Implementary/Data/Static/System/RankGroupTbl.h"
#include "tests/game/Activity/EventsFixture.h"

namespace {

using ActivityTables = EventsFixture;

// Of the type 21 rows, 7 is closed already and 9 displaces 5. Type 3 is not limited in this way,
// so both its rows stay.
TEST_F(ActivityTables, OnlyTheNewestRankedPartyOfAKindStaysOpen) {
    StaticActivityTbl table;
    Read(table, R"([{"ID": 5, "Type": 21}, {"ID": 9, "Type": 21}, {"ID": 7, "Type": 21, "IsOpen": 0},
                    {"ID": 1, "Type": 3}, {"ID": 2, "Type": 3}, {"ID": 3, "Type": 14}, {"ID": 11, "Type": 14, "IsOpen": 1}])");
    std::vector<int> open;
    for (const auto& [id, row] : table.static_activity_tbl())
        if (row->is_open()) open.push_back(id);
    EXPECT_EQ(open, (std::vector{1, 2, 3, 9}));
}

// As thresholds, 5, 10 and 20 are compared with the total; as steps they add up to 5, 15 and 35,
// then 20 more each time. So 55 completes four steps. On such a boundary the progress inside the
// step is 0, or the full 20 if asked for.
TEST_F(ActivityTables, ObjectivesAreThresholdsOrStepsOfWhichTheLastRepeats) {
    StaticActivityTbl table;
    Read(table, R"([{"ID": 1, "Objectives": "{5,10,20}"}, {"ID": 2}])");
    const StaticActivity& row = *table.static_activity(1);
    const struct {
        int progress, reached, ahead, steps, lacking, inside, inside_or_full;
        bool fills;
    } cases[] = {{0, -1, 0, 0, 5, 0, 0, false},  {5, 0, 1, 1, 10, 0, 5, true},
                 {10, 1, 2, 1, 5, 5, 5, false},  {15, 1, 2, 2, 20, 0, 10, true},
                 {20, 2, 2, 2, 15, 5, 5, false}, {55, 2, 3, 4, 20, 0, 20, true}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.progress);
        EXPECT_EQ(row.objective_index(c.progress), c.reached);
        EXPECT_EQ(row.objective_pre_index(c.progress), c.ahead);
        EXPECT_EQ(row.objective_award_level(c.progress), c.steps);
        EXPECT_EQ(row.objective_next_count(c.progress), c.lacking);
        EXPECT_EQ(row.objective_cur_progress(c.progress, false), c.inside);
        EXPECT_EQ(row.objective_cur_progress(c.progress, true), c.inside_or_full);
        EXPECT_EQ(row.is_fill_next_obj(c.progress), c.fills);
    }
    // Progress far beyond the list gives -1 instead of a huge step number, and so does a row
    // without objectives.
    EXPECT_EQ(row.objective_award_level(1000000), -1);
    EXPECT_EQ(table.static_activity(2)->objective_next_count(1), -1);
}

// Place 10 lies within 7-15, and the last bracket is open-ended. An unknown first key gives null.
TEST_F(ActivityTables, APlaceFallsIntoTheFirstBracketOfItsRankLevel) {
    const RankGroupTbl& table = *RankGroupTbl::SharedRankGroupTbl();
    EXPECT_EQ(table.FindRankGroup(1, 2, 3)->range_str(), "2");
    EXPECT_EQ(table.FindRankGroup(1, 10, 3)->range_str(), "7-15");
    EXPECT_EQ(table.FindRankGroup(1, 500, 3)->range_str(), ">16");
    EXPECT_EQ(table.FindRankGroup(1, 10, 3)->group_type(), 3);
    EXPECT_EQ(table.FindRankGroup(1, 10, RankGroup::kAnyGroup)->group_type(), 0);
    EXPECT_FALSE(table.FindRankGroup(2, 10, 3));
}

}  // namespace
