// Calculations of the map and the chapter screen that need no widgets, such as where the hand points.
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/OnlineParamTbl.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Menu/Map/MapChoices.h"
#include "engine/base/HostCalls.h"
#include "tests/game/Screen/Map/InTheCity.h"

namespace {

// Calls the calculations behind the map and the chapter screen directly, without opening either.
// The first tests are pure arithmetic with numbers in and out. The later ones need a city with
// real player data, and change keys, open restaurants and failures step by step, so each check
// builds on the state that the one before has left.
TEST(MapChoices, TheFirstStarLightsAPipAndTheLastPipComesEarly) {
    for (const auto& [stars, pips] : std::map<int, int>{{0, 0}, {1, 1}, {4, 2}, {22, 7}, {41, 13}, {42, 14}})
        EXPECT_EQ(LitPips(stars, 15), pips) << stars;
}

// Three slots of 80 leave 160 of the 400 free, which makes four gaps of 40, counting both ends.
// The first middle is 40 + 40 = 80, and each next one is 80 + 40 = 120 further.
TEST(MapChoices, SlotsHaveEqualGaps) {
    EXPECT_THAT(
        (std::vector{SlotMiddle(0, 3, 80, 400), SlotMiddle(1, 3, 80, 400), SlotMiddle(2, 3, 80, 400)}),
        testing::ElementsAre(80, 200, 320));
}

// The bar of 300 runs from -150 to 150, so 15 of 30 points is the middle, 0. The ceiling is 20
// lower, half of 40, and the fish 5 lower. Near the ends the values are held back: at 1 point the
// fish would be at -145 but stops at -135, and at 29 points the ceiling would be at 120 but stops
// at 116.
TEST(MapChoices, TheFishStaysInsideItsBar) {
    const struct { float points, fish, ceiling; } kCases[] = {{1, -135, -160}, {15, -5, -20}, {29, 131, 116}};
    for (const auto& expected : kCases) {
        const FishHeights heights = FishOnBar(expected.points / 30, 300, 40);
        EXPECT_NEAR(heights.fish, expected.fish, 0.01) << expected.points;
        EXPECT_NEAR(heights.ceiling, expected.ceiling, 0.01) << expected.points;
    }
}

class CityChoices : public InTheCity {
protected:
    // Level 1 asks for a better grill.
    void ChangeTables() override {
        Modify(*StaticLevelTbl::SharedStaticLevelTbl(), R"([{"ID": 101, "TargetsIds": "[{53012}.{}.{}]"}])");
    }
};

TEST_F(CityChoices, TheHandPointsAtTheLastRestaurantThatLacksKeysOrElseAtTheNextClosedOne) {
    ChapterInfo* next = PlayerLists::GetChapterList()->chapter(2);
    EXPECT_EQ(ChapterToPointAt(*CityShown()), &Diner());
    // With the keys of all its levels won, the Diner lacks nothing, and the hand moves on to the
    // closed restaurant after it.
    WinKeys(Diner().GetLevelSize());
    EXPECT_EQ(ChapterToPointAt(*CityShown()), next);
    ChapterInfo* last = PlayerLists::GetChapterList()->chapter(3);
    next->OpenChapter(true);
    last->OpenChapter(true);
    // Chapters 2 and 3 are both open now and both lack keys, so this shows that the later one
    // wins.
    EXPECT_EQ(ChapterToPointAt(*CityShown()), last);
}

TEST_F(CityChoices, TheHandPointsAtNoRestaurantThatIsStillToCome) {
    MapInfo& newest = *PlayerLists::GetMapList()->map(3);
    for (int index = 0; index < newest.GetChapterSize(); ++index)
        newest.GetChapter(index)->OpenChapter(false);
    ASSERT_TRUE(newest.GetChapter(newest.GetChapterSize() - 1)->IsComingSoon());
    // The map gets as many keys as its last restaurant asks for. A lack of keys therefore cannot
    // be the reason why the hand stays away; what is left is that the restaurant is still to come.
    newest.keys = newest.GetLastChapter()->GetTotalKeysNum();
    EXPECT_EQ(ChapterToPointAt(newest), nullptr);
}

TEST_F(CityChoices, AfterFourFailuresTheWantedMachineComesBeforeTheLevel) {
    LevelInfo& level = LevelNo(1);
    PlayerLists::GetLevelList()->SetCurSelectLevelInfo(&level);
    const auto tab = [](const LevelInfo* played) { return PlaceAfterFailures(Diner(), played, 1).tab; };
    level.cur_grade_failed_num = 4;
    EXPECT_EQ(tab(&level), EChapterInfoSubType_Level) << "the live team has not asked for it";

    // A setting is first asked for by existence and then for its value, and one handler says yes
    // to both. It does so by the start of the key, so other settings stay off.
    for (const char* method : {"ExsitRemoteConfig", "GetRemoteConfigBool"})
        HostCalls::Get().Register("DatabaseManager", method, [](const HostCalls::Arguments& all) {
            return Value(all[0].AsText().starts_with("upgrade_after_failures"));
        });
    EXPECT_EQ(tab(&level), EChapterInfoSubType_Machine);
    EXPECT_EQ(tab(nullptr), EChapterInfoSubType_Level) << "the last play was quit";
    LevelInfo& elsewhere = *PlayerLists::GetLevelList()->level(2, 1);
    elsewhere.cur_grade_failed_num = 4;
    // Four failures in a restaurant other than the one being opened do not count for it.
    EXPECT_EQ(tab(&elsewhere), EChapterInfoSubType_Level);
    // From here the number alone changes: 3 still leads to the machine, 2 no longer does.
    level.cur_grade_failed_num = 3;
    EXPECT_EQ(tab(&level), EChapterInfoSubType_Machine) << "for the lesson on upgrades";
    level.cur_grade_failed_num = 2;
    EXPECT_EQ(tab(&level), EChapterInfoSubType_Level);
}

}  // namespace
