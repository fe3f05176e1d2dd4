// Simulated rivals, the standings among them, and the boat race.
#include <set>

#include "Core/Names/BoosterIds.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Data/Dynamic/GameGuild/Avatars.h"
#include "Implementary/Data/Dynamic/System/Rank/CookingSkillPlayerList.h"
#include "Implementary/Data/Dynamic/System/Rank/Rankings.h"
#include "Implementary/Data/Dynamic/System/Rank/RivalIdentities.h"
#include "Implementary/Data/Dynamic/System/Rank/RobotList.h"
#include "Implementary/Data/Dynamic/System/Rank/TennisPKPlayerList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/StaticHeadFrameTbl.h"
#include "Implementary/GameObject/Activity/Rules/TennisMatch.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Files.h"
#include "engine/base/HostAnswers.h"
#include "engine/base/Random.h"
#include "engine/scene/Scheduler.h"
#include "tests/game/Activity/EventsFixture.h"

namespace {

// Begin hands out the event's own ranking by reference, so a test works on the live object while
// time passes. Tries and SetScores then read or overwrite the rivals in it, and BoatRace builds on
// the same fixture with a Begin of its own.
class Rivals : public EventsFixture {
protected:
    // Cooking and tennis need a second step after Running, since their rankings are opened by a
    // call of their own. GetRanking() is dereferenced unchecked, so the id must be a row whose
    // event has a ranking.
    static Ranking& Begin(int id) {
        Running(id);
        if (id == kCookingRow) CookingRivals().OpenRankingSkill();
        if (id == kTennisRow) TennisRivals().OpenActiveBegin();
        return *Event(id).GetRanking();
    }
    // The counts come in index order, so two results can be compared element by element. The
    // lookup answers null past the last rival, which ends the loop.
    static std::vector<int> Tries(const Ranking& ranking) {
        std::vector<int> tries;
        for (int index = 0; const RankPlayerInfo* rival = ranking.rank_player_info_for_index(index); ++index)
            tries.push_back(rival->level_count);
        return tries;
    }
    // Sets the scores of the rivals at the lowest rank level, who then stop playing.
    static void SetScores(Ranking& ranking, const std::vector<int>& scores) {
        // The ids 401 to 439 must exist in the ranking, because the lookup is dereferenced
        // unchecked. Rivals beyond the end of the list get 0: {100, 500, 300} gives 401 to 403
        // those scores and the other 36 nothing. Setting max_score to the same value leaves a
        // rival nothing more to gain.
        for (size_t index = 0; index < 39; ++index) {
            RankPlayerInfo& rival = *ranking.rank_player_info(401 + static_cast<int>(index));
            rival.score = rival.max_score = index < scores.size() ? scores[index] : 0;
        }
    }
};

// The clock stands 2200 s after midnight. Less the ActiveTime of 100 that leaves 2100 s of play:
// 600 online, 1200 offline, then 300 online. At one try per 60 s that makes 10 + 5 = 15 tries, of
// which half, rounded down to 7, succeed. The scores agree: 126 is 7 times 18, and the cap of 360
// is 20 times 18, for the 20 tries that fit into the whole duration.
TEST_F(Rivals, OneWhoBeganEarlierHasPlayedItsTimeAndNoMore) {
    Read(
        *RankPlayersTbl::SharedRankPlayersTbl(),
        R"([{"ID": 1, "GroupType": 4, "ActiveTime": 100, "OnlineTime": 600, "OfflineTime": 1200, "LevelIntervalTime": 60,
              "LevelSuccessRate": 50, "AbilityScorePercent": 50}])");
    Change(Constants(), R"("ID": 142, "Type": 1, "Value": "{0,0}")");
    ChangeRow(kChefRow,
              R"("IsOpen": 0, "ProgressLevelLimit": 0, "DateType": 0, "Date": "1|6", "Duration": 3700)");
    Clock::Get().Fix("2026-12-26 00:36:40");
    Start();
    const RankPlayerInfo& rival = *Event(kChefRow).GetRanking()->rank_player_info(1);
    // The second pass runs after a Return() and expects the same numbers, so coming back must not
    // count the same stretch of time twice.
    for (int returns = 0; returns < 2; ++returns) {
        EXPECT_EQ(std::tuple(rival.level_count, rival.level_pass_count, rival.score, rival.score_cap),
                  std::tuple(15, 7, 126, 360));
        Return();
    }
    // 300 s of the second online phase are left, so the rival is still online after 299 and
    // offline one second later. By then both phases have given their full 10 tries.
    Live(299);
    EXPECT_TRUE(rival.IsOnline());
    Live(1);
    EXPECT_TRUE(rival.IsOffline());
    EXPECT_EQ(rival.level_count, 20);
}

// The damaged date differs from one in 2026 by a thousand in the year. With phases of one second
// each, walking through them one by one would take some thirty billion steps, so the record has to
// restart at the current time instead.
TEST_F(Rivals, OneWhoseDamagedRecordHasPlayedForAgesBeginsAnew) {
    Begin(kChefRow);
    RankPlayerInfo& rival = *Event(kChefRow).GetRanking()->rank_player_info(1);
    rival.phase = RivalState::kOnline;
    rival.phase_date = "1026359100000";
    rival.online_time = rival.offline_time = 1;
    const std::string now = Utils::getSystemTimeFormatForDay(0);
    EXPECT_TRUE(rival.CheckTimeRecord(now));
    EXPECT_EQ(rival.phase_date, now);
}

class EachRanking : public Rivals, public testing::WithParamInterface<int> {};

// Three spans pass in different ways: in frames of 50 s, in ten absences, and with the clock moved
// on before a new Start. The tries must equal those of twins that catch up on the whole time in
// one call. For tennis that is 3 times 1000 s, which stays within the hour a match lasts; for the
// others it is 3 times 2 hours.
TEST_P(EachRanking, PlaysTheSameLiveInTheBackgroundAndAcrossARestart) {
    const int id = GetParam(), span = id == kTennisRow ? 1000 : 2 * kHour;
    Ranking& ranking = Begin(id);
    const std::vector<int> at_start = Tries(ranking);
    std::vector<Ref<RankPlayerInfo>> twins;
    // The cast copies just the RivalState part into each twin, so it starts from the same phase
    // and counters as its rival. The copies must be taken before any time passes.
    for (int index = 0; const RankPlayerInfo* rival = ranking.rank_player_info_for_index(index); ++index)
        static_cast<RivalState&>(*twins.emplace_back(Make<RankPlayerInfo>(rival->rank_player(), 1))) = *rival;

    for (int minute = 0; minute < span / 50; ++minute) Frame(50);
    for (int returns = 0; returns < 10; ++returns) Away(span / 10);
    Clock::Get().Advance(span);
    Start();

    std::vector<int> in_one_step;
    for (RankPlayerInfo* twin : twins) {
        twin->CheckTimeRecord(Utils::getSystemTimeFormatForDay(0));
        in_one_step.push_back(twin->level_count);
    }
    EXPECT_EQ(Tries(ranking), in_one_step);
    // Without this check the comparison above would also hold if nobody had played at all.
    EXPECT_NE(in_one_step, at_start);

    // Two more days carry each ranking past its stop. After that another day must not add a single
    // try.
    Away(2 * kDay);
    ASSERT_TRUE(ranking.IsRankStop());
    const std::vector<int> at_end = Tries(ranking);
    Away(kDay);
    EXPECT_EQ(Tries(ranking), at_end);
}

TEST_P(EachRanking, RivalsHaveNamesOfTheirOwnAndPicturesThatExist) {
    Ranking& ranking = Begin(GetParam());
    // Putting the ranking away and activating it thirty times draws the line-up again and again.
    // The checks below look at the one left by the last round.
    for (int round = 0; round < 30; ++round) {
        ranking.RankDispose();
        ranking.RankActive(GetParam());
    }
    std::set<int> names;
    for (int index = 0; const RankPlayerInfo* rival = ranking.rank_player_info_for_index(index); ++index) {
        if (rival->IsUnActive()) continue;
        // insert() reports false in second when the name is already in the set, so a duplicate
        // fails here.
        EXPECT_TRUE(names.insert(rival->name_id).second);
        EXPECT_TRUE(FindRes(rival->head_icon));
        EXPECT_TRUE(rival->head_frame == RankingInfo::kNoFrame ||
                    StaticHeadFrameTbl::SharedStaticHeadFrameTbl()->static_head_frame(rival->head_frame));
    }
    // Inactive rivals are skipped above, so without a minimum the loop could pass having looked at
    // nobody.
    EXPECT_GE(names.size(), 3u);
}

// Each of the six rows runs both parameterized tests, with the row's number as the suffix of the
// test name.
INSTANTIATE_TEST_SUITE_P(Events, EachRanking,
                         testing::Values(kChefRow, kDrinksRow, kChefRaceRow, kPhotoRow, kCookingRow,
                                         kTennisRow),
                         testing::PrintToStringParamName());

// With no points the player ties with the 36 rivals at 0 and stands behind them too, at 40. With
// 300 he is behind 500 and the equal 300, hence third.
TEST_F(Rivals, ThePlayerStandsBehindEqualsAndIsSeenMovingUp) {
    Ranking& ranking = Begin(kChefRow);
    SetScores(ranking, {100, 500, 300});
    ranking.CheckUserRanking();
    EXPECT_EQ(ranking.user_cur_ranking(), 40);
    Gain(kChefRow, 300);
    ranking.CheckUserRanking();
    EXPECT_EQ(ranking.user_cur_ranking(), 3);
    EXPECT_TRUE(ranking.GetRankingUserInfo()->GetRankingIcon());
    EXPECT_FALSE(ranking.GetRankingInfo(3)->is_top);

    // The old standing has to be remembered before the gain. With 600 points the player passes
    // 500, yet the earlier standing still shows him at index 2, the third place, and 500 at the
    // top.
    ranking.RefreshPrevenientUserRankInfo();
    Gain(kChefRow, 300);
    ranking.CheckUserRanking();
    EXPECT_TRUE(ranking.IsUserRankChange(true));
    ranking.RefreshPrevenientRankInfo();
    EXPECT_EQ(ranking.GetPrevenientRankingUserInfoIndex(), 2);
    EXPECT_EQ(ranking.GetChefRankingInfo(0, true)->score, 500);
}

// Place 10 still moves the level up and place 30 is the first to move it down; 11 and 29 leave it
// alone. The level stays within 0 and 4, as the cases {4, 1, 4} and {0, 40, 0} show.
TEST_F(Rivals, TheFinalPlaceMovesTheRankLevel) {
    Ranking& ranking = Begin(kChefRow);
    const struct {
        int level, place, after;
    } cases[] = {{2, 10, 3}, {4, 1, 4}, {2, 11, 2}, {2, 29, 2}, {2, 30, 1}, {0, 40, 0}, {2, 0, 2}};
    Gain(kChefRow, 50);
    for (const auto& c : cases) {
        // The player has 50 points, so place - 1 rivals with 100 put him exactly at the wanted
        // place. Place 0 stands for no standing at all: the list is cleared after the ranking was
        // counted, and the level must not change.
        SetScores(ranking, std::vector<int>(std::max(c.place - 1, 0), 100));
        ranking.CheckUserRanking();
        if (c.place == 0) ranking.ClearRankingInfos();
        Event(kChefRow).SetCustomData(c.level);
        Event(kChefRow).UpdateChefRankData();
        Events().ReadActivities();
        EXPECT_EQ(Event(kChefRow).custom_data(), c.after) << "place " << c.place;
    }
    // The last case leaves level 2, so the rivals of the next round, a week later, must come from
    // group 2. Both stored records have to be empty first, which joining them checks in one go.
    Event(kChefRow).EndLife(true);
    EXPECT_EQ(Stored(RecordId::kChefRankPlayers) + Stored(RecordId::kChefRankState), "");
    Away(7 * kDay);
    ranking.CheckUserRanking();
    EXPECT_EQ(ranking.GetRankingInfo(0)->player->rank_player()->group_type(), 2);
}

// One point more than the leader puts the player in front only until the rivals play on. No
// CheckUserRanking() is called here, so the recount must come with the return from the absence.
TEST_F(Rivals, TheFinalPlaceCountsWhatTheOthersDidWhileThePlayerWasAway) {
    Ranking& ranking = Begin(kChefRow);
    Gain(kChefRow, ranking.GetFirstUserScore() + 1);
    Away(3 * kDay);
    EXPECT_GT(ranking.user_cur_ranking(), 1);
    EXPECT_TRUE(Event(kChefRow).CanGetRankReward());
}

// An unknown id such as 9999 must not keep the row after it from being read. In the early form the
// rival with id 2 gets the 25 of the second row, although that row begins with 3. The early state
// has three values and is saved back with a fourth.
TEST_F(Rivals, StoredRowsOfUnknownRivalsAreSkippedAndEarlyOnesRead) {
    Ranking& ranking = Begin(kChefRow);
    Store(RecordId::kChefRankPlayers, "[{9999,3,1}.{402,3,77}]");
    ranking.ReadRankPlayersInfo();
    EXPECT_EQ(ranking.rank_player_info(402)->score, 77);

    Store(RecordId::kChefRankState, "{3,5,8}");
    Store(RecordId::kChefRankPlayers, "[{3,10}.{3,20,2026359090000,,1,2,600120,1901,25,100}]");
    ranking.Initialize();
    EXPECT_EQ(ranking.rank_player_info(2)->max_score, 25);
    ranking.SaveRankPlayersInfo(true);
    EXPECT_EQ(Stored(RecordId::kChefRankState), "{3,5,8,1}");
}

TEST_F(Rivals, ACookOffTakesWhomThereIsAndKeepsThem) {
    Change(Constants(), R"("ID": 119, "Type": 1, "Value": "{2,99,1}")");
    Begin(kCookingRow);
    EXPECT_EQ(Stored(RecordId::kCookingSkillState), "{1,7,14,2026359100000,0,0,1,1}");
    // A multiset keeps equal names apart, so its size is the number of lines in the standings.
    const auto names = [] {
        std::multiset<std::string> all;
        for (const RankingInfo& line : CookingRivals().GetRankingInfos()) all.insert(line.name);
        return all;
    };
    const auto at_first = names();
    EXPECT_EQ(at_first.size(), 7u);
    EXPECT_FALSE(at_first.contains(""));
    Start();
    CookingRivals().CheckUserRanking();
    EXPECT_EQ(names(), at_first);

    // The contest lasts exactly one day: it still runs one second before and is over on the
    // second. The event outlives it until the end has been shown, and its stored identities go
    // with it.
    Frame(kDay - 1);
    EXPECT_FALSE(CookingRivals().IsOverRanking());
    Frame(1);
    EXPECT_TRUE(CookingRivals().IsOverRanking() && CookingRivals().IsRankStop());
    Away(kDay);
    EXPECT_TRUE(Event(kCookingRow).IsAlive()) << "until the menu has told the end";
    CookingRivals().SetIsShowOverRank(true);
    Return();
    EXPECT_FALSE(Event(kCookingRow).IsAlive());
    EXPECT_EQ(Stored(RecordId::kCookingSkillIdentities), "");
}

TEST_F(Rivals, ACookOffEndsWhenTheClockIsSetBackToBeforeIt) {
    Begin(kCookingRow);
    Away(-4 * kDay);
    EXPECT_FALSE(Event(kCookingRow).IsAlive());
}

// Going back 8 hours and on by one leaves the clock 7 hours before the first start. Measured from
// there the match would not be over, so it must have been started again at the new time and have
// run its hour.
TEST_F(Rivals, AMatchBeginsAnewAfterAFlightWestwards) {
    Begin(kTennisRow);
    Frame(-8 * kHour);
    Frame(3600);
    EXPECT_TRUE(TennisRivals().IsOverRanking());
}

// The score is a whole number and the expected value is not, so the tolerance allows for rounding.
// A percentage of 52 gives 41.6, which accepts 42 but not 41.
TEST_F(Rivals, ATennisOpponentEarnsForTheEventsGoodsAlsoAfterARestart) {
    Begin(kTennisRow);
    const int id = TennisRivals().GetRobotPlayerIdByType(1);
    EXPECT_EQ(id / 100, 41);
    Clock::Get().Advance(60 + 180);
    Start();
    EXPECT_NEAR(TennisRivals().GetScoreByPlayerId(id),
                TennisRivals().rank_player_info(id)->score_percent * 80 / 100., 0.51);
}

// Players are reported from the last place to the first, and cook_n ends up at place n, so cook_16
// is sixteenth of 30. The list shows the top three and a window of ten around the player, 9 to 18.
// The id at the top contains path parts and gets no photo path, while cook_2 gets a file named
// after it.
TEST_F(Rivals, RealPlayersAreListedAroundThePlayerWhateverTheirIds) {
    const TempFolder folder;
    Files::Get().SetWritablePath(folder.Path());
    Begin(kCookingRow);
    CookingSkillPlayerList::database = "https://ranks.test/";
    User().firebase_user_id_ = "cook_16";
    HostCalls::Get().Register("DatabaseManager", "CheckRankList", [](const auto&) { return Value(); });
    std::vector<bool> answers;
    const auto fetch = [&](int64_t players, int state) {
        CookingRivals().UpdateRunningRannkPlayers(1, 9, 0, [&](bool is_real) { answers.push_back(is_real); });
        for (int64_t index = 0; index < players; ++index) {
            const std::string id =
                index == players - 1 ? "../../evil" : "cook_" + std::to_string(players - index);
            HostAnswers::Get().Ask("DatabaseManager", "RankListGetPerInfo", {id, id, index, index, players});
        }
        // The final state is told twice on purpose. The callback must run once per fetch, with
        // true for state 1 and false for state 2, and the queue is run before anything is checked.
        for (const int told : {0, state, state})
            HostAnswers::Get().Answer("DatabaseManager", "RankListGetState", {told});
        RunMainThreadQueue();
    };
    fetch(30, 1);
    EXPECT_EQ(CookingRivals().user_cur_ranking(), 16);
    std::vector<int> places;
    for (const RankingInfo& line : CookingRivals().GetRankingInfos())
        places.push_back(static_cast<int>(line.rank));
    EXPECT_EQ(places, (std::vector{1, 2, 3, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18}));
    EXPECT_EQ(CookingRivals().GetRankingInfo(0)->photo_path, "");
    EXPECT_THAT(CookingRivals().GetRankingInfo(1)->photo_path,
                testing::EndsWith("/FBPlayerPhoto/cook_2.png"));

    fetch(5, 2);
    EXPECT_EQ(CookingRivals().GetRankingInfosSize(), 5);
    EXPECT_EQ(answers, (std::vector{true, false}));
    // The address and the registered host calls are shared by the whole process and would reach
    // later tests if they stayed.
    CookingSkillPlayerList::database.clear();
    HostCalls::Get().Clear();
}

// --- The boat race

class BoatRace : public Rivals {
protected:
    // This hides the Begin of Rivals. Given robots are read before the event runs, so that the
    // line-up is drawn from them. One boat fewer than the stage has players is requested, because
    // the player takes one himself, at index 0.
    static ActivityInfo& Begin(const char* robots = nullptr) {
        if (robots) Read(*StaticRobotTbl::SharedStaticRobotTbl(), robots);
        ActivityInfo& race = Running(kBoatRow);
        race.SetMotorBoatRaceMatched(true);
        BoatRivals().InitMotorBoatRaceRobot(race.GetMotorBoatRaceRobotActiveGrade(),
                                            race.GetMotorBoatRaceCurStagePlayersNum() - 1);
        BoatRivals().ActiveMotorBoatRaceRobot();
        return race;
    }
};

// The robot starts after 30 s and moves in steps of 60 s. After 200 s two steps are done, 120 /
// 600 of 7 points or 1.4, seen as 1. After 330 s it is 300 / 600 of 7 or 3.5, seen as 4. The
// listener hears of the jump from 1 to 4 once, not once per point.
TEST_F(BoatRace, ARobotClimbsInStepsAlsoAcrossARestart) {
    ChangeRow(kBoatRow, R"("Objectives": "{10,20,30}")");
    Begin(
        R"([{"ID": 1}, {"ID": 2, "GroupType": 36, "ActiveGrade": 1, "TotalScore": "[7,7]", "ActiveStart": 30, "ActiveTime": 600,
               "RefreshScoreTime": 60}])");
    int told = 0;
    const auto listener =
        ZREventDispatcher::AddEventListener(RobotList::kRobotScored, [&](auto&&) { ++told; });
    Live(200);
    EXPECT_EQ(BoatRivals().FindMotorBoatRaceRobotByIdx(1)->score, 1);
    Start();
    Frame(130);
    EXPECT_EQ(BoatRivals().FindMotorBoatRaceRobotByIdx(1)->score, 4);
    EXPECT_EQ(told, 2);
    // The listener holds a reference to the local counter, so it has to go before the test
    // returns.
    ZREventDispatcher::RemoveEventListener(listener);
}

TEST_F(BoatRace, ThePlayerRacesUnderHisProfileAndNoRivalTakesHisName) {
    Guilds().ModifyUserInfo("600120", "avatar3");
    Guilds().SaveUserIconFrame(5);
    Start();
    Begin();
    const RobotInfo& own = *BoatRivals().FindMotorBoatRaceRobotByIdx(0);
    EXPECT_EQ(std::pair(own.head_id, own.head_frame_id), std::pair(3, 5));
    std::set<int> taken;
    // The loop runs once less often than there are names from the first to the last, both
    // included. If each draw is new, that is enough to use up every name but the player's own.
    for (int name = Avatars::kFirstName; name < Avatars::kLastName; ++name)
        ASSERT_NE(RivalIdentities::GetRandomUserNameID(taken), 600120);
}

// The result is -1 while nobody has finished, and otherwise the index of the winner, 0 being the
// player. His third level comes before the five hours away, so robots arriving in that time no
// longer matter.
TEST_F(BoatRace, ThePlayerWinsAStageByFinishingFirst) {
    ActivityInfo& race = Begin();
    EXPECT_EQ(BoatRivals().GetMotorBoatRaceRobotNum(), 3);
    Gain(kBoatRow, 2);
    Frame(1800);
    EXPECT_EQ(race.CheckMotorBoatRaceRobotResultData(), -1);
    Gain(kBoatRow, 1);
    Away(kHour * 5);
    EXPECT_EQ(race.CheckMotorBoatRaceRobotResultData(), 0);
    EXPECT_EQ(BoatRivals().GetMotorBoatRaceRobotPlayerRank(), 1);

    // The total progress is now 5: 3 from the first stage and 2 in the current one. Cleaning drops
    // the 2 and keeps the 3.
    race.SetMotorBoatRaceCurStage(1);
    race.SetMotorBoatRaceCurStageFailCount(1);
    Gain(kBoatRow, 2);
    EXPECT_EQ(std::tuple(race.GetMotorBoatRaceCurStageProgress(), race.GetMotorBoatRaceCurStageLevelNum(),
                         race.GetMotorBoatRaceRobotActiveGrade()),
              std::tuple(2, 5, 3));
    race.CleanMotorBoatRaceCurStageProgress();
    EXPECT_EQ(race.progress(), 3);
}

// Both robots are past 3 points after five hours, and the first has more in the end. It needs
// about 3000 s for them, though, while the robot with id 3 needs 1200 s, and the earlier finish
// decides.
TEST_F(BoatRace, AfterATimeAwayTheFastestRobotHasWon) {
    ActivityInfo& race = Begin(R"([{"ID": 1},
        {"ID": 2, "GroupType": 36, "ActiveGrade": 1, "TotalScore": "[9,9]", "ActiveTime": 9000, "RefreshScoreTime": 60},
        {"ID": 3, "GroupType": 36, "ActiveGrade": 1, "TotalScore": "[3,3]", "ActiveTime": 1200, "RefreshScoreTime": 60}])");
    Away(5 * kHour);
    EXPECT_EQ(BoatRivals()
                  .FindMotorBoatRaceRobotByIdx(race.CheckMotorBoatRaceRobotResultData())
                  ->static_robot()
                  ->id(),
              3);
}

// Three levels win the first stage and keep the event alive until the prize is taken; two do not,
// and it ends at once. In both cases the robots must be gone afterwards.
TEST_F(BoatRace, AWinWaitsForItsPrizeAfterTheEndAndNoBoatOutlivesTheEvent) {
    for (const int won_levels : {3, 2}) {
        ActivityInfo& race = Begin();
        Gain(kBoatRow, won_levels);
        AwayUntil("2026-12-29 10:00:00");
        ASSERT_EQ(race.IsAlive(), won_levels == 3);
        if (race.IsAlive()) race.WinMotorBoatRaceStage();
        EXPECT_FALSE(race.IsAlive());
        EXPECT_EQ(BoatRivals().GetMotorBoatRaceRobotNum(), 0);
        AwayUntil("2027-01-02 10:00:00");
    }
}

// --- Matches that last longer than a level, or than the event

TEST_F(Rivals, ATennisLevelCountsWholeIfItBeganWithinTheHour) {
    ActivityInfo& event = Running(kTennisRow);
    // This object and the temporary that begins the match share their state through the event, so
    // either sees what the other did.
    const TennisMatch match(event);
    TennisMatch(event).Begin();
    // Ten seconds of the hour are left when the level is first counted, and its points arrive ten
    // seconds after the hour. Once the level has been counted again, further progress is refused.
    Away(kHour - 10);
    match.CountLevel();
    Away(20);
    Gain(kTennisRow, 5);
    match.CountLevel();
    EXPECT_FALSE(event.AddProgress(ActivitySubType::kAny, 5, false));
    EXPECT_TRUE(match.IsOver());
}

// The contest begins at 20:00 and is checked 23 and 25 hours later, on either side of its full
// day. Points are gained while it still runs.
TEST_F(Rivals, ACookingContestRunsItsDayPastTheEventsEnd) {
    Clock::Get().Fix("2026-12-27 20:00:00");
    const Ranking& contest = Begin(kCookingRow);
    AwayUntil("2026-12-28 19:00:00");
    EXPECT_TRUE(contest.IsRankActive());
    Gain(kCookingRow, 10);
    AwayUntil("2026-12-28 21:00:00");
    EXPECT_TRUE(contest.IsRankStop());
    EXPECT_TRUE(Event(kCookingRow).IsAlive()) << "until it is settled";
}

}  // namespace
