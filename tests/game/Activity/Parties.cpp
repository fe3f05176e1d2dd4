/*
 * Plays the parties through their data alone, without opening menus. Won levels go in through
 * AddPartyProgress, and the tests read back the progress, keys, dice and levels that follow.
 * Several call Start in the middle to load the game again from its stored records, which shows
 * what outlives a kill. After such a Start they look the event up again with Event instead of
 * using the earlier reference.
 */
#include "Core/Names/BoosterIds.h"
#include "Implementary/Data/Dynamic/System/Activity/SingleEndlessList.h"
#include "Implementary/Data/Dynamic/System/Activity/SinglePhotoZillionaireList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Economy/Payout.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Menu/Activity/Board/DiceThrow.h"
#include "engine/base/Random.h"
#include "engine/base/SettingsWatch.h"
#include "tests/game/Activity/EventsFixture.h"

namespace {

class PartyEvent : public EventsFixture {
protected:
    // The level supplies its own chapter, so main, side and endless levels all take the same way
    // in. The result is that of AddPartyProgress, which is false for an endless level even though
    // its income counts.
    static bool Win(ActivityInfo& party, LevelInfo* level) {
        return Events().AddPartyProgress(&party, level->GetChapterInfo(), level);
    }
};

TEST_F(PartyEvent, ItsLevelsComeInOrderAndAreCookedInTheBorrowedKitchen) {
    ActivityInfo& party = Running(kDiningRow);
    const ChapterInfo& chapter = *party.GetSinglePartyChapter();
    Events().SetCurPlayParty(kDiningRow, false);
    EXPECT_TRUE(Win(party, chapter.GetProgressLevel()));
    LevelInfo& second = *chapter.GetProgressLevel();
    EXPECT_EQ(second.GetLevelId(), 2);

    // Entering the level lends the patty to the party's chapter, and leaving has to give it back
    // to chapter 1, or the main levels would lack it.
    ASSERT_TRUE(PlayerLists::GetLevelList()->EnterLevel(second.id(), 1, false));
    EXPECT_EQ(Food(kPatty).GetChapterID(), chapter.id());
    std::vector<int> guests;
    second.GetGuestIds(1, guests);
    EXPECT_GE(guests.size(), 10u);
    PlayerLists::GetLevelList()->ExitLevel();
    EXPECT_EQ(Food(kPatty).GetChapterID(), 1);
}

TEST_F(PartyEvent, MainLinePartiesOfOneWeekTakeTurns) {
    // Gives the heart party type 3, so that it competes with the dining party for the same weeks.
    ChangeRow(kHeartRow, R"("Type": 3)");
    for (const int id : {kDiningRow, kHeartRow}) OpenRow(id);
    std::vector<int> alive;
    for (int week = 0; week < 3; ++week) {
        // Each week begins with a fresh start, so whose turn it is has to come out of the stored
        // state or the date and not from memory.
        Start();
        for (const ActivityInfo* party : Events().GetNewActivities()) alive.push_back(party->GetActivityID());
        Clock::Get().Advance(7 * kDay);
    }
    EXPECT_EQ(alive, (std::vector<int>{kDiningRow, kHeartRow, kDiningRow}));
}

TEST_F(PartyEvent, KeysOpenBranchesAndTheLastGiftEndsIt) {
    ActivityInfo& party = Running(kBranchRow);
    ChapterInfo &main = *party.GetBranchPartyMainChapter(), &first = *party.GetBranchPartySubChapter(0),
                &second = *party.GetBranchPartySubChapter(1);
    Win(party, main.GetLevel(0));
    // Giving up lets the first level be won again. The second win brings no second key, so the
    // path still shows 1 of its 3.
    party.GiveUpProgress();
    Win(party, main.GetLevel(0));
    EXPECT_EQ(party.GetBranchPartySubChapterOpenLimitStr(&first), "1 / 3") << "a level has one key";
    EXPECT_FALSE(party.OpenBranchPartySubChpater(&first));
    EXPECT_FALSE(first.is_open);
    // Plays the main path to its end and takes each gift on the way, which makes three.
    while (party.CanAddProgress()) {
        Win(party, party.GetBranchPartyMainChapterCurLevel());
        party.GetReward();
    }
    EXPECT_EQ(party.reward_got_count(), 3);
    ASSERT_TRUE(party.OpenBranchPartySubChpater(&first));
    EXPECT_FALSE(party.OpenBranchPartySubChpater(&first)) << "only once";
    // A level of a side path leaves the main progress at 10 but brings a key: 10 from the main
    // levels, less 3 for opening, plus 1 gives 8.
    Win(party, first.GetLevel(0));
    EXPECT_EQ(party.progress(), 10);
    EXPECT_EQ(party.custom_data(), 8);

    // Places alternate between three branches: one open, with four levels and a gift, and two closed.
    EXPECT_EQ(party.GetBranchPartySubChapterLevelProgressIndex(first.GetLevel(2), true), 6);
    EXPECT_EQ(party.GetBranchPartySubChapterLevelIndexForProgressIndex(1, true), -1);
    EXPECT_EQ(party.GetBranchPartySubChapterLevelIndexForProgressIndex(1, false), 0);
    EXPECT_EQ(party.GetBranchPartySubChapterRewardForSubProgressIndex(12, true), first.GetRewardInfo());
    EXPECT_FALSE(party.GetBranchPartySubChapterForSubProgressIndex(15, true));

    first.cur_level_index = first.GetLevelSize() - 1;
    const int before_last_level = party.GetRealCurProgress();
    // An index of -1 marks a finished path. It has to count one more than standing at the last
    // level.
    first.cur_level_index = -1;
    EXPECT_EQ(party.GetRealCurProgress(), before_last_level + 1) << "a finished path counts whole";
    EXPECT_TRUE(party.CanGetReward());
    // With two of the three gifts taken and no keys left, reading the activities must supply the
    // keys for the remaining path, or the party could not be finished.
    first.is_reward_got = party.GetBranchPartySubChapter(2)->is_reward_got = true;
    party.SetCustomData(0);
    Events().ReadActivities();
    EXPECT_TRUE(party.CanBranchPartySubChapterOpen()) << "the last one gets its keys";
    EXPECT_FALSE(party.CheckBranchPartyEnd());
    second.is_reward_got = true;
    EXPECT_TRUE(party.CheckBranchPartyEnd());
    EXPECT_FALSE(party.IsRunning());
}

TEST_F(PartyEvent, KeysAreSpentInTheWriteThatOpensTheirPath) {
    ActivityInfo& party = Running(kBranchRow);
    party.SetCustomData(5);
    const std::string held = Stored(RecordId::kActivities), closed = Stored(RecordId::kChapter);
    std::set<std::pair<bool, bool>> found;  // after each write: are the keys spent, is the path open
    // Runs after each write and notes which of the two records has changed by then. Keys spent
    // without an open path, or the reverse, would add a second pair to the set.
    AfterSettingsWrite() = [&] {
        found.emplace(Stored(RecordId::kActivities) != held, Stored(RecordId::kChapter) != closed);
    };
    EXPECT_TRUE(party.OpenBranchPartySubChpater(party.GetBranchPartySubChapter(1)));
    // The hook refers to locals of this test and is removed before the next Start can write again.
    AfterSettingsWrite() = {};
    EXPECT_EQ(found, (std::set{std::pair(true, true)}));
    Start();
    EXPECT_EQ(Event(kBranchRow).custom_data(), 0);
    EXPECT_TRUE(Event(kBranchRow).GetBranchPartySubChapter(1)->is_open);
}

TEST_F(PartyEvent, OnlyANewKeyIsShownAfterAWinAndChestsOnTheMapStayAsTheyAre) {
    ActivityInfo& party = Running(kBranchRow);
    LevelInfo& level = *party.GetBranchPartyMainChapter()->GetLevel(0);
    for (const bool has_new_key : {true, false}) {
        // The level is passed twice, but its key is new only the first time, so the party ends up
        // with one key.
        level.PassLevel(1);
        Win(party, &level);
        EXPECT_EQ(level.key_got, has_new_key);
        EXPECT_FALSE(Runtime().new_grade_passed_);
        party.GiveUpProgress();
    }
    EXPECT_EQ(party.custom_data(), 1);
}

TEST_F(PartyEvent, ThreeStallsShareOneBar) {
    ActivityInfo& party = Running(kMultipleRow);
    // The stalls take turns along the bar: place 7 is 3 * 2 + 1, the third level of the second
    // stall.
    const LevelInfo* level = party.GetMultiplePartyLevelForProgressIndex(7);
    EXPECT_EQ(level, party.GetMultiplePartyChapter(1)->GetLevel(2));
    EXPECT_EQ(party.GetMultiplePartyLevelProgressIndex(level), 7);
    // The first stall is finished (-1) and the second is already at its second level, so the turn
    // falls to the third.
    party.GetMultiplePartyChapter(0)->cur_level_index = -1;
    party.GetMultiplePartyChapter(1)->cur_level_index = 1;
    EXPECT_EQ(party.GetMultiplePartyCanPlayChapter(), party.GetMultiplePartyChapter(2));
}

TEST_F(PartyEvent, ARankedOneGoesOnInEndlessLevelsThatTakeTurns) {
    User().is_economy_free_ = true;  // each level earns the same
    ActivityInfo& party = Running(kPhotoRow);
    for (int level = 0; level < 55; ++level) EXPECT_TRUE(Win(party, party.GetSinglePartyCurLevel()));
    SingleEndlessList& endless = *PlayerLists::GetSingleEndlessList();
    // The party's 55 levels are done, so an endless one adds no progress and Win is false. Its
    // income still counts, which makes 56 times 20000.
    EXPECT_FALSE(Win(party, endless.GetCurLevelInfo()));
    EXPECT_EQ(party.custom_data(), 56 * 20000);

    User().is_economy_free_ = false;
    std::vector<int> grades;
    for (int play = 0; play < 4; ++play) {
        // The start after each change proves that the level and its grade were stored. The grades
        // go round from 1 to 3, here beginning with 2.
        endless.ExChangeNextLevel();
        Start();
        grades.push_back(endless.GetCurLevelInfo()->next_progress());
    }
    EXPECT_EQ(grades, (std::vector{2, 3, 1, 2}));
    EXPECT_EQ(endless.level_count(), 2);
    Event(kPhotoRow).EndLife(true);
    EXPECT_EQ(Stored(RecordId::kSingleEndless), "");
}

TEST_F(PartyEvent, AWonStepOfTheAdventureOutlivesAKill) {
    ActivityInfo& party = Running(kAdventureRow);
    EXPECT_TRUE(Win(party, party.GetSinglePartyCurLevel()));
    // Nothing is saved explicitly in between, so the win itself has to write the progress.
    Start();
    EXPECT_EQ(Event(kAdventureRow).progress(), 1);
}

TEST_F(PartyEvent, AKillRightAfterAThrowKeepsItsPlaceAndItsPrize) {
    Running(kDiceRow);
    FindProp(BoosterId::kDice)->AddProp(20);
    for (int dice = 20; dice > 0; --dice) {
        SCOPED_TRACE(dice);
        DiceThrow::TakeBoard(Event(kDiceRow));
        // The purse is read after the board is taken and before the throw, so the difference is
        // the prize of this throw alone.
        const int coins = Wallet().coin(), gems = Wallet().gem();
        ASSERT_GT(DiceThrow::Throw(Event(kDiceRow)), 0);
        const int at = DiceBoard().position();
        const Goods prize(DiceBoard().GetRewardInfo(at));
        Start();
        EXPECT_EQ(
            std::tuple(Props(BoosterId::kDice), DiceBoard().position(), Wallet().coin(), Wallet().gem()),
            std::tuple(dice - 1, at, coins + prize.TotalCoins(), gems + prize.gems));
    }
    // The twenty dice are spent, and a throw without one returns 0.
    EXPECT_EQ(DiceThrow::Throw(Event(kDiceRow)), 0);
}

TEST_F(PartyEvent, LevelsEarnDiceAndTheEndTakesThem) {
    ActivityInfo& party = Running(kDiceRow);
    for (int level = 0; level < 10; ++level) Win(party, party.GetSinglePartyCurLevel());
    EXPECT_EQ(Props(BoosterId::kDice), 9 + 3);
    // A throw moves the board away from its starting state, so the record checked after the end
    // shows a real reset.
    DiceBoard().GetSeZiValue();
    party.EndLife(true);
    EXPECT_EQ(Props(BoosterId::kDice), 0);
    EXPECT_EQ(Stored(RecordId::kZillionaire), "[{-1,1,-1};{1,3,4,1,2,0,0};{2,3,3,1,1,1,1};{3,3,3,2,0,1,1}]");
}

TEST_F(PartyEvent, TheDieHasTenThrowsAPhaseAndOnlyInTheFourthLeadsToAGift) {
    Running(kDiceRow);
    // A fixed seed gives the same sixty throws in each run.
    Random::Get().Seed(1);
    int gifts = 0;
    for (int turn = 0; turn < 60; ++turn) {
        Start();
        for (const int cell : {7, 17, 26}) DiceBoard().GetZillionaireInfo(cell)->SetRewardType(1);
        // The position is read first, because GetSeZiValue also moves the player. From 28 a 5
        // leads to (28 + 5) % 30 = 3.
        const int from = DiceBoard().position(), steps = DiceBoard().GetSeZiValue();
        // Ten throws make a phase: turns 0 to 9 are phase 1, and turn 30 begins phase 4.
        ASSERT_EQ(DiceBoard().phase(), turn / 10 + 1);
        ASSERT_EQ(DiceBoard().position(), (from + steps) % 30);
        ASSERT_THAT(steps, testing::AllOf(testing::Ge(1), testing::Le(6)));
        EXPECT_NE(DiceBoard().GetRewordType(DiceBoard().position()), SinglePhotoZillionaireList::kNothing);
        // If a throw finds no cell of its value, the player moves one step, also onto a gift.
        const bool aims_at_gift =
            DiceBoard().GetZillionaireInfo(DiceBoard().position())->IsGiftReward() && steps > 1;
        EXPECT_FALSE(aims_at_gift && DiceBoard().phase() < 4);
        gifts += aims_at_gift;
    }
    EXPECT_THAT(gifts, testing::AllOf(testing::Ge(1), testing::Le(3)));
}

}  // namespace
