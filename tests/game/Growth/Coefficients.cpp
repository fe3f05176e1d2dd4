/*
 * Checks two lookups in the growth tables against small rows written by the tests themselves. One
 * turns a step index into an offset between two limits; the other finds the reward row that fits a
 * player's segment, progress and stock. Both run over a list of cases, so a new rule needs a row
 * and a case.
 */
#include "Implementary/Data/Static/Growth/LevelKTbl.h"
#include "Implementary/Data/Static/Growth/RewardKTbl.h"
#include "tests/game/Growth/GrowthFixture.h"

namespace {

using GrowthCoefficients = GrowthFixture;

TEST_F(GrowthCoefficients, StepFromOneEndToTheOther) {
    const struct {
        // From 10 to -15 in 4 steps the whole-number step is 25 / 4 = 6, so index 1 gives 4 and
        // index 3 gives -8. Index 9 lies past the range and gives the end itself, -3 gives the
        // start, and a range of 0 gives 0.
        int index, range, offset;
    } cases[] = {{1, 4, 4}, {3, 4, -8}, {9, 4, -15}, {-3, 4, 10}, {2, 0, 0}};
    for (const auto& c : cases) {
        Rows("LevelKTbl", R"([{"ID": 1, "LimitKIndex": )" + std::to_string(c.index) + R"(, "LimitKRange": )" +
                              std::to_string(c.range) + "}]");
        EXPECT_EQ(LevelKTbl::SharedLevelKTbl()->level_k(1)->limit_value(10, -15), c.offset) << c.index;
    }
}

TEST_F(GrowthCoefficients, TheFirstOpenRowThatMeansThePlayerIsChosen) {
    // Row 1 sets no conditions, yet no case expects it: IsOpen 1 takes a row out of the choice.
    // Row 5 asks nothing about the segment and needs 0 to 1000 coins and at least 5 gems.
    Rows("RewardKTbl", R"([{"ID": 1, "IsOpen": 1},
                           {"ID": 2, "StorePlatfromsType": "{0,2}", "DeviceType": "{1}"},
                           {"ID": 3, "AreasGroupType": "{3}", "AreasCodeIds": "{7}", "AdjutAttributeIds": "{2}"},
                           {"ID": 4, "RevenueLabelIds": "{9}", "ContentProgress": "[{3,1,20}.{4,1,10}]"},
                           {"ID": 5, "ResourceStock": "{0,1000,5,9,1}"}])");
    const struct {
        Segment player;
        int chapter, level, coins, gems, row;
    } cases[] = {{{.platform = 2, .device = 1}, 1, 1, 0, 0, 2},
                 {{.platform = 2}, 1, 1, 0, 0, 0},
                 {{.area_group = 3, .area_id = 7, .attribution = 2}, 1, 1, 0, 0, 3},
                 {{.area_group = 3, .area_id = 7}, 1, 1, 0, 0, 0},
                 {{.revenue_label = 9}, 4, 10, 0, 0, 4},
                 {{.revenue_label = 9}, 4, 11, 1000, 5, 5},
                 {{}, 4, 10, 1001, 5, 0}};
    for (const auto& c : cases) {
        const RewardK* row =
            RewardKTbl::SharedRewardKTbl()->FindRewardK(c.player, c.chapter, c.level, c.coins, c.gems, 0);
        // The number 0 stands for no row, and the message prints the position of the case.
        EXPECT_EQ(row ? row->id() : 0, c.row) << &c - cases;
    }
}

}  // namespace
