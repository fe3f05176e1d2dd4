// Restores lost progress. For such cases, the game keeps a snapshot of the player who got furthest.
#include "Core/Names/BoosterIds.h"
#include "Core/Names/TutorIds.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/LostRecordTbl.h"
#include "tests/game/Progress/Playthrough.h"
#include "tests/game/WholeGame.h"

namespace {

// Each test begins on map 1 as the player "me" at version 3.77. The rows in LostRecordTbl then
// stand for what can be restored, and the tests compare levels, coins and stored records before
// and after.
class RecoveryTest : public Playthrough {
protected:
    static constexpr ERecordId kApplied = 57, kLastPlayer = 111;

    // The record rows are in place before Start() runs. The version and the user id come after it,
    // because a lost row is matched against these two.
    RecoveryTest() {
        rapidjson::Document rows;
        rows.Parse(R"([{"ID":2,"Name":"tutors","Type":3},{"ID":57,"Name":"applied","Type":3},
                       {"ID":111,"Name":"last","Type":3}])");
        RecordTbl::SharedRecordTbl()->LoadTblFunc(rows, false);
        Start();
        PlayerLists::GetMapList()->GoMap(1);
        User().version_code_ = "v 3.77.5086.2.2";
        User().firebase_user_id_ = "me";
    }
    // The table is a shared singleton, so rows left in it would still be there for the next test.
    ~RecoveryTest() override { LostRecordTbl::SharedLostRecordTbl()->Clear(); }

    static void Lost(const char* rows) { Read(*LostRecordTbl::SharedLostRecordTbl(), rows); }
    static UserInfo& User() { return *UserInfo::SharedUserInfo(); }
};

TEST_F(RecoveryTest, ALostSaveComesBackOnce) {
    // Row 1 is for 378, later than the player's 377, and row 2 belongs to "you". Row 3 fits: it is
    // for "me", and 376 isn't later than 377. Its LevelProgress of 5 gives levels 1 to 5 a
    // progress of 1 and leaves level 6 alone.
    Lost(
        R"([{"ID":1,"Version":378,"UID":"me","LevelProgress":6}, {"ID":2,"Version":377,"UID":"you","LevelProgress":6},
             {"ID":3,"Version":376,"UID":"me","LevelProgress":5,"CurCoin":700,"CurGem":9}])");
    EXPECT_TRUE(User().CheckLostRecord(false, false));
    EXPECT_EQ(ProgressOf({1, 2, 3, 4, 5}), (std::vector{1, 1, 1, 1, 1}));
    EXPECT_LT(Level(6).progress, 1);
    EXPECT_EQ(Wallet().coin(), 700);
    EXPECT_EQ(Wallet().gem(), 9);
    // The record holds the version of the row that was applied, not the player's own 377.
    EXPECT_EQ(Stored(kApplied), "{376}");

    // With this list emptied, the second call can't lean on what the first one left in memory.
    User().recover_record_infos_.clear();  // as after a restart
    EXPECT_FALSE(User().CheckLostRecord(false, false))
        << "the other rows are for a later version and another player";
}

TEST_F(RecoveryTest, ItTakesNothingAway) {
    // Level 1 ends with a progress of 3. The row reaches level 3, so levels 2 and 3 rise to 1, but
    // level 1 must not fall from 3 to 1. The row's 10 coins are fewer than those held and change
    // nothing.
    for (int grade : {1, 2, 3}) Pass(1, grade);
    Wallet().AddCoin(5000);
    const int coins = Wallet().coin();
    Lost(R"([{"ID":1,"Version":377,"UID":"me","LevelProgress":3,"CurCoin":10}])");
    EXPECT_TRUE(User().CheckLostRecord(false, true));
    EXPECT_EQ(ProgressOf({1, 2, 3}), (std::vector{3, 1, 1}));
    EXPECT_EQ(Wallet().coin(), coins);
}

// The player may look at another city than the one that they have reached.
TEST_F(RecoveryTest, TheCityShownKeepsItsOwnCoins) {
    Map(2).is_open = true;
    // One amount lies below the 5000 that the shown city holds before the last coin, and one above
    // it, so a mix-up of the two cities shows in either direction.
    for (int row : {100, 9000}) {
        Map(2).coin = 50;
        PlayerLists::GetMapList()->GoMap(2);
        Lost((R"([{"ID":1,"LevelProgress":2,"CurCoin":)" + std::to_string(row) + "}]").c_str());
        User().RecoverLostRecord(LostRecordTbl::SharedLostRecordTbl()->lost_record(1), false);
        // Map(1) must be the city reached while Map(2) is the one shown. Otherwise the two checks
        // below would look at the same purse.
        ASSERT_EQ(PlayerLists::GetMapList()->GetCurProgressMap(), &Map(1));
        // The added coin goes to the city shown and brings it to 5001 in both rounds, while the
        // row's coins stay with Map(1).
        Wallet().AddCoin(1);
        EXPECT_EQ(Map(2).coin, 5001) << row;
        EXPECT_EQ(Map(1).coin, row);
    }
}

TEST_F(RecoveryTest, TheLastPlayerIsTheFurthestOne) {
    Pass(1);
    User().SaveLastPlayerInfo();
    EXPECT_TRUE(Stored(kLastPlayer).starts_with("{2,0,")) << Stored(kLastPlayer);
    // The level is raised to 4 in memory alone. The save that follows must leave the record
    // beginning with 2.
    User().last_player_level_ = 4;
    User().SaveLastPlayerInfo();
    EXPECT_TRUE(Stored(kLastPlayer).starts_with("{2,")) << "a lower level isn't kept";
}

// The shipped levels have IDs from 101, with gaps between the restaurants.
class ShippedRecovery : public WholeGame {
protected:
    // Goes straight to the step that restores levels, so the row needs no version, user or coins.
    static void Recover(int level) {
        const Ref<LostRecord> row = Make<LostRecord>();
        rapidjson::Document json;
        json.Parse(("{\"LevelProgress\": " + std::to_string(level) + "}").c_str());
        row->Read(json, "LostRecordTbl");
        User().RecoverLostRecordForLevelProgress(row);
    }
    static bool Has(int lesson) { return std::ranges::count(User().pass_tutor_ids_, lesson) > 0; }
    static FunctionPropInfo& Candy() {
        return *PlayerLists::GetFunctionPropList()->function_prop_info_for_id(BoosterId::kCandy);
    }
    static bool IsPassed(int level) { return PlayerLists::GetLevelList()->level(level)->IsLevelOncePass(); }
};

TEST_F(ShippedRecovery, GivesTheLessonsThatLieBehindItAndNoMore) {
    ASSERT_TRUE(StartToMap());
    // Lessons passed on the way to the map would blur the checks. From here on the list grows with
    // each Recover call, so the calls must stay in rising order.
    User().pass_tutor_ids_.clear();
    // Read from the shipped tables, so that the expectation at 201 follows when the booster's
    // level is moved.
    const int candy_level = Candy().GetOpenLevel()->static_level()->id();
    Recover(101);
    EXPECT_THAT(User().pass_tutor_ids_, testing::IsEmpty());
    EXPECT_FALSE(Candy().is_unlocked());

    // Progress is a limit on the ids, not a level to look up: 199 still passes 115. IDs begin at
    // 101, so 115 is the fifteenth level and the sixteenth exists only if the chapter has more
    // than 15.
    Recover(199);  // no level has this id
    EXPECT_TRUE(IsPassed(115));
    const int diner_levels = PlayerLists::GetChapterList()->chapter(1)->GetLevelSize();
    EXPECT_EQ(Has(TutorId::kKeys), diner_levels > 15) << "the game's sixteenth level brings it";

    Recover(201);
    EXPECT_TRUE(Has(TutorId::kKeys));
    EXPECT_EQ(Has(TutorId::kCandyGet), candy_level < 201);
    EXPECT_FALSE(Has(TutorId::kNextMap));
    const MapInfo& city = *PlayerLists::GetMapList()->map(1);
    // Too few keys for the next city explains why its lesson is still held back at 201. At 501 it
    // must be there.
    EXPECT_LT(city.keys, city.GetNextMap()->static_map()->open_limit());

    Recover(501);
    EXPECT_TRUE(Has(TutorId::kNextMap));
    EXPECT_TRUE(Candy().is_unlocked());
}

}  // namespace
