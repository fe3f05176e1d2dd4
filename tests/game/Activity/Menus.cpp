// ActivityManager opens the right menu, and the chain of pop-ups goes on exactly once.
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Dynamic/System/Rank/Ranking.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/GameObject/Activity/Rules/PartyRules.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "tests/game/Activity/EventsFixture.h"

namespace {

using enum ActivityReason;

// Drives ActivityManager and the event rules against recorded menu calls. A test compares the last
// call as a pair of view and reason, ends that menu with Close or Leave, and reads in `ran` which
// continuations followed, in what order and how often.
class EventMenus : public EventsFixture {
protected:
    // The view comes from the event's static data, so expectations name a row and not a view
    // number.
    static std::pair<EViewId, ActivityReason> Menu(int row, ActivityReason reason) {
        return {Event(row).static_activity()->menu(), reason};
    }
    // For views that belong to no single event, such as the welcome, the photo album or the shared
    // reward menu.
    static std::pair<EViewId, ActivityReason> Shared(EViewId menu, ActivityReason reason) {
        return {menu, reason};
    }

    StandInMenus menus;
    std::string ran;
    // Both lambdas append to `ran`, so a continuation that ran twice would leave its word twice
    // and fail the comparison.
    const Continuations then{[this] { ran += "next "; }, [this] { ran += "finish "; }};
};

TEST_F(EventMenus, OnlyTheFirstWayOutOfAMenuCounts) {
    ASSERT_TRUE(ActivityMenus::Open({.activity = &Event(kGoodsRow), .then = then}));
    // Leaving runs finish, and the close and second leave that follow must add nothing, so the
    // first menu puts just "finish " in `ran`.
    menus.Leave();
    menus.Close();
    menus.Leave();
    // Only next is given here, so leaving and closing together must add a single "next ".
    ASSERT_TRUE(ActivityMenus::Open({.activity = &Event(kGoodsRow), .then = {then.next}}));
    menus.Leave();
    menus.Close();
    EXPECT_EQ(ran, "finish next ");
}

TEST_F(EventMenus, NewEventsOpenInTurnAndOneWithoutAMenuHoldsNoneBack) {
    for (const int id : {kGoodsRow, kStreakRow, kDiningRow, kChestRow}) OpenRow(id);
    // The view is removed before the check, so the streak event is new but has no menu to open.
    menus.Remove(Menu(kStreakRow, New).first);
    ASSERT_TRUE(ActivityManager::CheckNewRunningActivityMenu(then));
    // The dining party comes first although its row was opened third. Closing one menu opens the
    // next.
    for (const int id : {kDiningRow, kGoodsRow, kChestRow}) {
        EXPECT_EQ(menus.Last(), Menu(id, New));
        EXPECT_TRUE(Event(id).IsRunning());
        // The chain's continuation has to wait for the last menu, so `ran` stays empty in all
        // three rounds.
        EXPECT_EQ(ran, "");
        menus.Close();
    }
    EXPECT_EQ(ran, "next ");
    // An event whose menu could not open is not started either. The second check finds nothing to
    // show, since the other three are already running.
    EXPECT_FALSE(Event(kStreakRow).IsRunning());
    EXPECT_FALSE(ActivityManager::CheckNewRunningActivityMenu(then));
}

TEST_F(EventMenus, GiftsPopInTurnAndOneWithoutAMenuIsPassedOver) {
    for (const int id : {kStreakRow, kLevelsRow, kColoringRow, kGoodsRow}) Running(id);
    const std::vector<GiftInfo*> gifts = Events().GetAliveActivityGifts(true, true, false, false);
    ASSERT_GE(gifts.size(), 3u);
    std::vector<GiftCall> calls;
    // push_back returns nothing, so the comma expression makes the opener record the call and then
    // report that it opened.
    const ActivityMenus::GiftOpener note = [&](const GiftCall& call) { return calls.push_back(call), true; };
    std::map<int, ActivityMenus::GiftOpener> replaced;
    for (const size_t index : {0, 1, 2}) {
        const int type = gifts[index]->static_gift()->gift_type();
        // RegisterGift hands back the opener it replaces, which is kept for the end of the test.
        // The middle gift gets none and so has to be skipped.
        replaced[type] = ActivityMenus::RegisterGift(type, index == 1 ? nullptr : note);
    }

    int ends = 0;
    // Just the first three gifts are popped, the ones whose openers were replaced above.
    ActivityManager::PopActivityGiftsMenu({gifts.begin(), gifts.begin() + 3}, [&] { ++ends; });
    for (const size_t index : {0, 2}) {
        EXPECT_EQ(ends, 0);
        // Without a recorded call, calls.back() below would read an empty vector.
        if (calls.empty()) break;
        // The close callback is copied before it runs, because running it opens the next gift, and
        // the push_back in the opener may move the elements of `calls` meanwhile.
        EXPECT_EQ(calls.back().gift, gifts[index]);
        ::Run(Callback(calls.back().on_close));
    }
    EXPECT_EQ(calls.size(), 2u);
    EXPECT_EQ(ends, 1);
    // The registered openers outlive this test, so the old ones are put back for those that
    // follow.
    for (const auto& [type, opener] : replaced) ActivityMenus::RegisterGift(type, opener);
}

TEST_F(EventMenus, TheNoticeNeedsTwoEventsAndItsView) {
    const Callback then_menus = [this] { ran += "menus "; };
    // Two rows are open, yet no notice comes: the streak event doesn't count towards it, as the
    // list checked below with the levels event and the goods event shows.
    for (const int id : {kGoodsRow, kStreakRow}) OpenRow(id);
    EXPECT_FALSE(ActivityManager::CheckActivityNotice(then, then_menus));
    OpenRow(kLevelsRow);
    ASSERT_TRUE(ActivityManager::CheckActivityNotice(then, then_menus));
    EXPECT_THAT(menus.calls.back().activities, testing::ElementsAre(&Event(kLevelsRow), &Event(kGoodsRow)));
    menus.Close();
    menus.Remove(ActivityMenu::kNotice);
    EXPECT_FALSE(ActivityManager::CheckActivityNotice(then, then_menus));
    // The three words come from the check with too few events, from closing the notice and from
    // the check without its view. Neither next nor finish runs in any of them.
    EXPECT_EQ(ran, "menus menus menus ");
}

TEST_F(EventMenus, ABigPartyWelcomesOnceAndLeadsIntoItsMenu) {
    OpenRow(kPhotoRow);
    ChangeRow(kBranchRow, R"("IsOpen": 0, "ProgressLevelLimit": 0, "Date": "12|27")");  // still to come
    ASSERT_TRUE(ActivityManager::CheckNewRunningActivityMenu(then));
    // The welcome is one view shared by big parties, so the call has to carry the event it speaks
    // of.
    EXPECT_EQ(menus.Last(), Shared(ActivityMenu::kWelcome, New));
    EXPECT_EQ(menus.calls.back().activity, &Event(kPhotoRow));
    // Leaving the welcome opens the party's help instead of running a continuation. "next " comes
    // only when that help is closed.
    menus.Leave();
    EXPECT_EQ(menus.Last(), Menu(kPhotoRow, Help));
    menus.Close();
    EXPECT_EQ(ran, "next ");

    // The photo party has had its welcome, so the party still to come is what remains to announce.
    // Leaving then goes straight on with the chain.
    ASSERT_TRUE(ActivityManager::CheckPartyWelcomeMenu(then));
    menus.Leave();
    EXPECT_EQ(ran, "next next ") << "nothing to enter yet";
}

TEST_F(EventMenus, ARewardThatCantBeShownHidesNoOther) {
    StandInMenus::Remove(ActivityKind::Of(ActivityType::kWinningStreak).menu);
    Running(kStreakRow);
    Running(kGoodsRow);
    Gain(kStreakRow, 2);
    Gain(kGoodsRow, 20);
    Away(2 * kDay);
    // With false as the second argument the check only answers whether a reward is due and opens
    // nothing.
    EXPECT_TRUE(ActivityManager::CheckActivityReward(then, false));
    EXPECT_THAT(menus.calls, testing::IsEmpty());
    ASSERT_TRUE(ActivityManager::CheckActivityReward(then));
    // The 20 goods are worth two rewards. Each is taken before its menu closes, and closing then
    // brings the same menu again for the second one.
    for (int reward = 0; reward < 2; ++reward) {
        EXPECT_EQ(menus.Last(), Menu(kGoodsRow, Reward));
        EXPECT_EQ(ran, "");
        EXPECT_TRUE(Event(kGoodsRow).GetReward());
        menus.Close();
    }
    EXPECT_EQ(ran, "next ");
}

TEST_F(EventMenus, ARewardLeftLyingIsOfferedOnceInAChain) {
    Running(kLevelsRow);
    Gain(kLevelsRow, 3);
    ASSERT_TRUE(ActivityManager::CheckActivityReward(then));
    EXPECT_EQ(menus.Last(), Menu(kLevelsRow, Keep));
    // The reward isn't taken before the menu closes. The chain must go on to next, or it would
    // offer the same reward without end.
    menus.Close();
    EXPECT_EQ(ran, "next ");
}

TEST_F(EventMenus, APartysRewardComesFirstAndAfterItsPanel) {
    Running(kGoodsRow);
    Running(kDiningRow);
    Running(kPhotoRow);
    Gain(kGoodsRow, 10);
    Gain(kDiningRow, 3);
    Gain(kPhotoRow, 10);
    // While the panel shows, the party is first asked to close it, and its reward menu follows
    // once that is done.
    menus.shows_panel = true;
    ASSERT_TRUE(ActivityManager::CheckActivityReward(then));
    EXPECT_EQ(menus.Last(), Menu(kDiningRow, Close));
    menus.Close();
    EXPECT_EQ(menus.Last(), Menu(kDiningRow, Reward));
    Event(kDiningRow).GetReward();
    menus.Close();
    // The photo party's reward uses the shared menu. It is closed without GetReward, and the chain
    // still moves on to the goods event, which was started first but is served last.
    EXPECT_EQ(menus.Last(), Shared(ActivityMenu::kSubsidiary, Reward));
    menus.Close();
    EXPECT_EQ(menus.Last(), Menu(kGoodsRow, Reward)) << "a party's reward left lying holds nothing back";
    Event(kGoodsRow).GetReward();
    // The goods menu is still open, so the chain hasn't ended.
    EXPECT_EQ(ran, "");
}

TEST_F(EventMenus, WithoutAHudTheCollectBarStillCallsBack) {
    Running(kPlatesRow);
    Gain(kPlatesRow, 40);
    // With no HUD there is no bar to animate, so the callback has to run within the call, or the
    // chain would stop here.
    ActivityManager::HandleLongCollectActivityProgress(&Event(kPlatesRow), then.next);
    EXPECT_EQ(ran, "next ");
    // The 40 plates gained are still reported as the addition, so the call has not used them up.
    EXPECT_EQ(Event(kPlatesRow).GetCurProgressAdd(), 40);
}

TEST_F(EventMenus, StandingsShowWhenThePlayerHasMovedUpAndAtTheEnd) {
    Ranking& ranking = *Running(kChefRow).GetRanking();
    // These two calls make the present place the one to compare with. The first arrival therefore
    // finds no rise and opens nothing.
    ranking.CheckUserRanking();
    ranking.RefreshPrevenientUserRankInfo();
    const EventRules& contest = EventRules::Of(ActivityType::kRankChef);
    EXPECT_FALSE(contest.OnArrival(Arrival::Contests, then));
    Gain(kChefRow, 5000);
    EXPECT_TRUE(contest.OnArrival(Arrival::Contests, then));
    EXPECT_EQ(menus.Last(), Menu(kChefRow, Rank));

    // While the contest runs, an arrival for ended events has nothing to show. Two days later the
    // same call opens the standings.
    EXPECT_FALSE(contest.OnArrival(Arrival::Ends, then));
    Away(2 * kDay);
    EXPECT_TRUE(contest.OnArrival(Arrival::Ends, then));
    // With no standings left, the arrival returns false but still ends the event, so it can't stay
    // alive waiting for a menu.
    ranking.ClearRankingInfos();
    EXPECT_FALSE(contest.OnArrival(Arrival::Ends, then));
    EXPECT_FALSE(Event(kChefRow).IsAlive()) << "there was nothing to show";
}

TEST_F(EventMenus, ARiseInAPhotoPartyOpensNoMenuBeforeTheLevelsOwn) {
    Ranking& ranking = *Running(kPhotoRow).GetRanking();
    ranking.CheckUserRanking();
    ranking.RefreshPrevenientUserRankInfo();
    // The income lifts the player in the ranking, the kind of rise that opens the standings for
    // the chef contest. In a photo party that is being played it must open nothing here.
    Event(kPhotoRow).SetPartyIncome(99999);
    ranking.CheckUserRanking();
    ActivityManager::SetCurPlayParty(kPhotoRow, false);
    EXPECT_FALSE(EventRules::Of(ActivityType::kPhotoParty).OnArrival(Arrival::Contests, then));
}

TEST_F(EventMenus, QuittingAPartyWarnsOnlyWhereSomethingIsLost) {
    // Each case gives the party, its progress and whether the level has failed, then the view
    // expected and what `ran` holds straight after the question.
    const struct {
        EActivityType kind;
        int progress;
        bool has_failed;
        EViewId warning;     // 0: none
        const char* result;  // what runs without a warning
    } cases[] = {
        {ActivityType::kDiningParty, 0, false, 0, "finish "},
        {ActivityType::kDiningParty, 1, false, ActivityMenu::kSinglePartyInLevel, ""},
        {ActivityType::kLostEnergyParty, 0, false, ActivityMenu::kDetainment, ""},
        {ActivityType::kLostEnergyParty, 0, true, 0, "not asked"},
        {ActivityType::kDiningCarParty, 2, true, ActivityMenu::kDetainment, ""},
        {ActivityType::kPhotoResetParty, 0, false, 0, "finish "},
        {ActivityType::kPhotoResetParty, 1, false, ActivityMenu::kSinglePartyInLevel, ""},
        {ActivityType::kPhotoParty, 1, false, 0, "not asked"},
        {ActivityType::kCatParty, 0, false, 0, "finish "},
        {ActivityType::kCatParty, 2, true, ActivityMenu::kDetainment, ""},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.kind);
        // Both records are emptied for each case, so Last() gives view 0 when no warning was
        // opened.
        ran.clear();
        menus.calls.clear();
        const int id = Events().GetActivity(c.kind)->GetActivityID();
        Running(id).SetProgress(c.progress);
        ActivityManager::SetCurPlayParty(id, false);
        // A false return means that quitting isn't a matter for the party, which the table writes
        // as "not asked".
        if (!ActivityManager::CheckActivityQuit(then.next, then.finish, c.has_failed, !c.has_failed))
            ran = "not asked";
        EXPECT_EQ(menus.Last().first, c.warning);
        EXPECT_EQ(ran, c.result);
        // Where a warning opened, neither continuation has run yet. Leaving it is the choice to
        // quit, so finish follows.
        if (c.warning != 0) {
            menus.Leave();
            EXPECT_EQ(ran, "finish ");
        }
        // The event is ended and its row opened anew, because several cases use the same kind and
        // must not inherit its progress.
        Event(id).EndLife(true);
        ChangeRow(id, R"("IsOpen": 1)");
    }
}

TEST_F(EventMenus, APartyThatEndsDuringItsLevelIsWorthOnlyTheGiftThatTheLevelWins) {
    ActivityInfo& party = Running(kDiningRow);
    ActivityManager::SetCurPlayParty(kDiningRow, false);
    Clock::Get().Advance(4 * kDay);
    ASSERT_TRUE(party.IsRunningTimeOut());
    for (const bool wins_gift : {false, true}) {
        // The reward comes at 3, so with 2 wins behind it this level would earn the gift, and with
        // 1 it would not.
        party.SetProgress(wins_gift ? 2 : 1);
        EXPECT_EQ(PartyRules::IsWorthPlayingOn(), wins_gift);
        EXPECT_TRUE(ActivityManager::CheckActivityQuit(then.next, then.finish, true, false));
        EXPECT_EQ(menus.calls.size(), wins_gift ? 1u : 0u);
        // The first round runs finish at once. The second opens a warning and adds nothing, so the
        // text is the same after both.
        EXPECT_EQ(ran, "finish ");
    }
}

TEST_F(EventMenus, ALevelPutsAtStakeOnlyWhatItsLossWouldCost) {
    // A streak at 5 or 7 can be lost, while at 6 there is nothing to lose. Once time is up, only a
    // win that earns a prize counts, so the levels event is at stake at 2 but not at 1.
    const struct {
        int row, progress;
        bool is_over;  // the event's time has run out during the level
        bool is_at_stake;
    } cases[] = {
        {kLevelsRow, 0, false, false},  {kLevelsRow, 1, false, true},   {kLevelsRow, 1, true, false},
        {kLevelsRow, 2, true, true},  // the third win earns a prize
        {kStreakRow, 5, false, true},   {kStreakRow, 6, false, false},  {kStreakRow, 7, false, true},
        {kStreakRow, 8, true, false},   {kColoringRow, 1, false, true}, {kColoringRow, 3, false, false},
        {kColoringRow, 4, false, true}, {kPondRow, 4, false, true},     {kPondRow, 4, true, false},
        {kPondRow, 6, true, true},      {kFlowerRow, 2, false, true},   {kFlowerRow, 2, true, false},
    };
    // One level is selected and entered for all cases, so that only the event's kind, progress and
    // time differ between them.
    LevelInfo& level = Level(1);
    Runtime().SelectLevel(&level);
    RuntimeManagers::SharedGameLevel()->EnterLevel(Chapter().id(), level.GetLevelId(), 1, false);
    Chapter().SetActivityLevel(&level, false);
    for (const auto& c : cases) {
        ActivityInfo& event = Running(c.row);
        event.SetPondTreasureMatched(event.Is(ActivityType::kPondTreasure));
        event.SetProgress(c.progress);
        if (c.is_over) Clock::Get().Advance(3 * kDay);
        EXPECT_EQ(EventRules::Of(event.GetActivityType()).IsAtStake(), c.is_at_stake)
            << event.static_activity()->name() << " " << c.progress << (c.is_over ? ", over" : "");
        // The clock goes back before the row is opened again. Otherwise the next case would begin
        // three days later, after its event's time.
        Clock::Get().Fix("2026-12-26 10:00:00");
        event.EndLife(true);
        ChangeRow(c.row, R"("IsOpen": 1)");
    }
}

TEST_F(EventMenus, AfterAPartysLevelItsMenuReturnsBehindACompletedPhoto) {
    ChapterInfo& chapter = *Running(kPhotoRow).GetSinglePartyChapter();
    ActivityManager::SetCurPlayParty(kPhotoRow, false);
    ActivityManager::HandlePartyLevelResult();
    EXPECT_EQ(menus.Last(), Menu(kPhotoRow, Info));

    // Pieces are unlocked until none is left, which completes the photo.
    while (chapter.UnlockNextPhotoChip()) {
    }
    // The same call now shows the completed photo first, and the party's menu opens only when the
    // album closes.
    ActivityManager::HandlePartyLevelResult();
    EXPECT_EQ(menus.Last(), Shared(ActivityMenu::kPhotoAlbum, LastChip));
    menus.Close();
    EXPECT_EQ(menus.Last(), Menu(kPhotoRow, Info));
}

TEST_F(EventMenus, AChangedStreakOfBoostersIsShownOnce) {
    Running(kPropLevelsRow).HandlePropLevelsActivityLevelSuccess();
    const EventRules& streak = EventRules::Of(ActivityType::kPropLevels);
    ASSERT_TRUE(streak.OnArrival(Arrival::Ends, then));
    menus.Close();
    // Showing the streak uses up the change, so a second arrival finds nothing new and adds no
    // further "next ".
    EXPECT_FALSE(streak.OnArrival(Arrival::Ends, then));
    EXPECT_EQ(ran, "next ");
}

}  // namespace
