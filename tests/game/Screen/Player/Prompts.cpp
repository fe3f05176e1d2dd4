/*
 * Opens the map's pop-ups and checks how they pay, close and hand over to what follows. A test
 * prepares the player's data, opens a pop-up with the count callback, then plays taps and back
 * keys through Script, which also lets game time pass. The counter closes shows how often count
 * ran, so an exact value catches a callback that was lost as well as one that ran twice. Payments
 * are measured as the difference to the gems read from the wallet beforehand.
 */
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/WorkKinds.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/System/Social/GameNoticeList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Function/ActiveRewardTbl.h"
#include "Implementary/Data/Static/System/StaticGameNoticeTbl.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Gift/FireworksView.h"
#include "Implementary/Screen/Menu/Gift/RewardPreviewMenuView.h"
#include "Implementary/Screen/Menu/Player/Prompts/FeedbackTipsMenuView.h"
#include "Implementary/Screen/Menu/Player/Prompts/WelcomeView.h"
#include "Implementary/Screen/Menu/Player/Works/AchievementMenuView.h"
#include "tests/game/Screen/Player/Greeted.h"

namespace {

class MapPrompts : public Greeted {
protected:
    static MenuPopManager& Chain() { return *RuntimeManagers::SharedMenuPopManager(); }
    static RewardInfo* Reward(int id) { return PlayerLists::GetRewardList()->reward(id); }
    // One call is enough to finish a work: the tests open its tip or collect its reward right
    // afterwards.
    static void EarnCoinsForAWork() {
        ChapterWorks().UpdateChapterWorkInfo(ChapterWorkKind::kCoinsEarned, 1, 1000, true);
    }
};

// Without a parent there is nothing to play on, so count runs at once and closes is 1. The two
// shows that follow overlap and must each report their own end, which makes 1 + 2 = 3.
TEST_F(MapPrompts, FireworksEndOnceEachWhateverElsePlays) {
    FireworksView::PlayFireworksWithParent(nullptr, 0, count);
    EXPECT_EQ(closes, 1);
    FireworksView::PlayFireworks(count);
    ASSERT_TRUE(Script("wait 0.9"));
    FireworksView::PlayFireworks(count);
    // Closing the screen's menus must neither end the running fireworks early nor swallow their
    // callbacks, so closes is still 1 here and reaches 3 only after the wait.
    CurrentScreen()->CloseAllUI();
    EXPECT_EQ(closes, 1);
    ASSERT_TRUE(Script("wait 5"));
    EXPECT_EQ(closes, 3);
}

TEST_F(MapPrompts, APreviewTakesTheTouchOrTheKeyThatClosesItAndGivesTheMapItsButtonsBack) {
    RewardPreviewMenuView& preview = *Views().GetRewardPreviewMenuView();
    // Both ways run against the same view, so the second round also proves that the first left it
    // ready to open again.
    for (const char* way : {"tap Panel_reward_preview", "back"}) {
        ASSERT_TRUE(preview.EnterPreview(Reward(319703), {1560, 500}));
        // A second preview is refused while the first one shows.
        EXPECT_FALSE(preview.EnterPreview(Reward(1), {400, 300}));
        // Image_menu stands for the map's buttons: it is away during the preview and has to return
        // after it. The last wait gives a touch that fell through to the map time to open
        // something, which the next check would see.
        EXPECT_TRUE(Script(std::string("wait 1\nexpect no Image_menu\n") + way +
                           "\nwait for no Panel_reward_preview\nwait for Image_menu\nwait 1"))
            << way;
        EXPECT_FALSE(CurrentScreen()->IsCurUIShow()) << "the restaurant in the screen's middle";
    }
}

TEST_F(MapPrompts, TheWelcomesComeInTurnAndEachPaysOnce) {
    // Two welcomes are due at once, the one for the update and the one for active reward 7. The
    // chain shows them one after the other and runs count a single time, after the last.
    User().is_version_updated_ = true;
    User().cur_active_reward_id_ = 7;
    const int gems = Wallet().gem();
    ASSERT_TRUE(Chain().CheckWelcomeMenu(count, true));
    // The reward is still marked as pending while its panel shows; it is cleared only later, so a
    // game that ends here can offer it again.
    EXPECT_TRUE(User().HasVersionUpdateReward()) << "a kill must not lose it";
    // The day in the background falls while the second welcome is open. That welcome must survive
    // it and still pay when its button is tapped.
    ASSERT_TRUE(Script(R"(wait 1
        expect Panel_version_update
        back
        back
        wait for "We missed you!"
        wait 2
        expect no Panel_version_update
        background 86400
        wait 1
        tap Panel_welcome/Button_start
        wait for no Panel_welcome)"));
    EXPECT_EQ(Wallet().gem(), gems + Reward(1)->GetRewardGem() + Reward(319703)->GetRewardGem());
    User().ReadChurnGiftInfo();  // as after a restart
    EXPECT_FALSE(Chain().HasWelcome());
    // The reported value is the active reward's id set above, not the id of the reward that was
    // paid.
    EXPECT_EQ(Reported(FeatureId::kWelcome, ParamId::kWelcome), "7");
    EXPECT_EQ(closes, 1);
}

TEST_F(MapPrompts, AWelcomeWithoutItsRewardLetsThePlayerGo) {
    // Active reward 2 now names a reward that the list is not expected to have. The button must
    // then close the welcome and run count all the same, or the player would be stuck in it.
    Modify(*ActiveRewardTbl::SharedActiveRewardTbl(), R"([{"ID": 2, "RewardID": 987654}])");
    User().cur_active_reward_id_ = 2;
    ASSERT_TRUE(Chain().CheckWelcomeMenu(count, true));
    EXPECT_TRUE(Script("tap Panel_welcome/Button_start\nwait 2\nexpect no Panel_welcome"));
    EXPECT_EQ(closes, 1);
}

TEST_F(MapPrompts, EveryOtherWelcomePaysItsOwnReward) {
    // Pairs each form with the reward it pays; 0 stands for a form that pays nothing, and is never
    // looked up in the reward list.
    const std::pair<EUIWelcomeType, int> kForms[] = {
        {EUIWelcomeType::Churn, 246}, {EUIWelcomeType::PcNote, 0}, {EUIWelcomeType::SpecialDay, 3}};
    for (const auto& [form, reward] : kForms) {
        const int gems = Wallet().gem();
        ASSERT_TRUE(Views().GetWelcomeView()->EnterWelcomeMenu(form, count));
        // The question about rating must not open over a welcome. Its count would also spoil the
        // total of three below.
        EXPECT_FALSE(OpenRating(count));
        ASSERT_TRUE(Script("tap Panel_welcome/Button_start\nwait for no Panel_welcome"));
        EXPECT_EQ(Wallet().gem() - gems, reward ? Reward(reward)->GetRewardGem() : 0) << reward;
    }
    EXPECT_EQ(closes, 3);
}

// The notice opens while it is due, then the clock moves past its end. The button must still pay
// the reward that was on show, though the list no longer offers any notice.
TEST_F(MapPrompts, ANoticePaysWhatItShowedAndIsStoredAsSeenAtOnce) {
    GameNoticeList& notices = *PlayerLists::GetGameNoticeList();
    const int gems = Wallet().gem();
    Clock::Get().Fix("2027-01-28 10:00:00");
    ASSERT_TRUE(Runtime().CheckGameNoticeMenuPop(count));
    Clock::Get().Fix("2027-02-03 10:00:00");
    ASSERT_FALSE(notices.IsExistGameNotice());
    // The back key must not close this notice, since the button is tapped after it. The script
    // stops half a second after the tap, with the panel still there, so the checks that follow see
    // the state before closing has ended.
    ASSERT_TRUE(Script("wait 1\nback\nwait 1\ntap Panel_bg/Button_ok\nwait 0.5\nexpect Panel_bg/Button_ok"));
    EXPECT_EQ(Wallet().gem(), gems + Reward(314018)->GetRewardGem());
    Clock::Get().Fix("2027-01-28 10:00:00");
    // Reads the stored notices back while the panel is still closing. The seen mark must already
    // be there, or ending the game at this moment would let the gift be taken twice.
    notices.ReadGameNotices();
    ASSERT_TRUE(notices.notice_info(1));
    EXPECT_TRUE(notices.notice_info(1)->is_seen);
    ASSERT_TRUE(Script("wait for no Panel_bg/Button_ok\nwait 1"));
    EXPECT_EQ(closes, 1);
    EXPECT_FALSE(OpenNotice(1, count));
}

TEST_F(MapPrompts, NextYearsFairHasItsOwnNoticeAndGiftThoughItsTextsAreTheSame) {
    ASSERT_TRUE(Script(R"(online static_game_notice_online [{"ID":2,"IsOpen":0,"RewardId":314019,)"
                       R"("StartDate":"{2028,1,24,5}","EndDate":"{2028,2,1,5}",)"
                       R"("Title":314076,"SubTitle1":314077,"SubDesc1":314078}])"));
    GameNoticeList& notices = *PlayerLists::GetGameNoticeList();
    // Moves the clock, builds the list anew and returns the id of the notice that is due, or 0 if
    // there is none.
    const auto due_at = [&](const char* date) {
        Clock::Get().Fix(date);
        notices.Initialize();
        const GameNoticeInfo* notice = notices.GetSingleGameNotice();
        return notice ? notice->id : 0;
    };
    ASSERT_EQ(due_at("2027-01-28 10:00:00"), 1);
    notices.notice_info(1)->is_seen = true;
    // The mark has to be saved, because due_at initializes the list again and a mark kept only in
    // memory would prove nothing.
    notices.SaveGameNotices();
    EXPECT_EQ(due_at("2027-01-29 10:00:00"), 0);
    // The mark on notice 1 must not hide notice 2. Asking on two days gives 2 both times, as
    // nothing has marked it as seen.
    for (const char* start : {"2028-01-28 10:00:00", "2028-01-29 10:00:00"}) EXPECT_EQ(due_at(start), 2);
}

TEST_F(MapPrompts, EachAnswerToTheQuestionEndsOnceAndIsReported) {
    // Each row holds the taps, then the two values that must be reported. An empty rating means
    // that the second question was never reached: "back" on the first one reports "2" and no
    // rating.
    const struct {
        const char *taps, *liking, *rating;
    } kAnswers[] = {{"back", "2", ""},
                    {"tap Button_cool\nwait for Panel_rate\nwait 1\nback", "1", "2"},
                    {"tap Button_cool\ntap Button_score\ncalled comment", "1", "1"},
                    {"tap Button_cool\ntap Button_later", "1", "0"},
                    {"tap Button_dislike", "0", ""}};
    ASSERT_TRUE(Script("sheets confirm"));
    for (const auto& answer : kAnswers) {
        reports.clear();
        // Besides the counter this resets the player's field that would keep the question from
        // opening again in the next round.
        closes = User().rate_pop_levels_ = 0;
        ASSERT_TRUE(OpenFeedback(count));
        ASSERT_TRUE(Script(std::string("wait 1\n") + answer.taps + "\nwait 2"));
        EXPECT_EQ(closes, 1) << answer.taps;
        EXPECT_FALSE(User().CanPopRate()) << answer.taps;
        EXPECT_EQ(Reported(FeatureId::kLoveFeedback, ParamId::kFeedbackChoice), answer.liking);
        EXPECT_EQ(Reported(FeatureId::kRate, ParamId::kRateChoice), answer.rating);
    }
    ASSERT_TRUE(Views().GetFeedbackTipsMenuView()->EnterConcactMenu(count));
    EXPECT_TRUE(Script("wait 1\ntap Panel_contact_help/Button_ok\nwait for no Panel_contact_help"));
    // The last round left closes at 1, and the contact menu adds one.
    EXPECT_EQ(closes, 2);
}

TEST_F(MapPrompts, ANewLevelPaysItsGemsAndClosesEvenWhenTheyHaveGone) {
    PlayerInfo& player = Player();
    for (const bool has_gone : {false, true}) {
        User().is_enable_player_level_ = true;
        // Adding the full amount of the current level raises the player by a level. The gems are
        // read after that, so the difference covers the menu alone.
        ASSERT_TRUE(player.AddPlayerExp(player.GetPlayerExpMax()));
        const int gems = Wallet().gem();
        ASSERT_TRUE(OpenPlayerLevelUp(count));
        // Takes the pending reward away before the button can. This call puts nothing into the
        // wallet itself, so the expected difference is 0, but the menu must still close.
        if (has_gone) player.GetGradeUpReward();
        ASSERT_TRUE(
            Script("wait 1.2\nback\nwait 1\ntap Panel_levelup/Button_get\nwait for no Panel_levelup"));
        EXPECT_EQ(Wallet().gem() - gems, has_gone ? 0 : player.GetCurLvEconomy()->GetProduce(kWealthGem));
        EXPECT_FALSE(OpenPlayerLevelUp(count));
    }
    EXPECT_EQ(closes, 2);
}

TEST_F(MapPrompts, AFinishedWorkLeadsToTheDiaryAndTheChainWaitsForThat) {
    EXPECT_FALSE(OpenChapterWorkTips(count));
    EarnCoinsForAWork();
    ASSERT_TRUE(OpenChapterWorkTips(count));
    // Opening the tip already uses up the work's announcement, so the same work isn't announced
    // twice.
    EXPECT_FALSE(ChapterWorks().GetCompleteTipsChapterWork());
    ASSERT_TRUE(Script("wait 1.5\ntap Panel_fulfil/Button_go\nwait for Button_reward\nwait 1"));
    // The tip has gone, but the page it led to is open. The callback waits until that page is
    // closed, or the next prompt would come up over it.
    EXPECT_EQ(closes, 0);
    ASSERT_TRUE(Script("back\nwait 1"));
    EXPECT_EQ(closes, 1);

    ChapterWorks().UpdateChapterWorkInfo(ChapterWorkKind::kCoinsSpent, 1, 200, true);
    ASSERT_TRUE(OpenChapterWorkTips(count));
    // Leaving the tip with the back key doesn't lead to the page, so count runs as soon as the tip
    // has gone.
    ASSERT_TRUE(Script("wait 1\nback\nback\nwait 1\nexpect no Button_reward"));
    EXPECT_EQ(closes, 2);

    ChapterWorks().UpdateChapterWorkInfo(ChapterWorkKind::kWin, 0, 500, true);
    // True doesn't mean that a tip shows: for this kind count runs within the call. With no
    // finished work at all, as at the start, the call returns false.
    ASSERT_TRUE(OpenChapterWorkTips(count));
    EXPECT_EQ(closes, 3) << "other kinds don't pop up";
}

TEST_F(MapPrompts, ThePageOfWorksOpensWhereSomethingWaits) {
    EarnCoinsForAWork();
    ChapterWorks().UpdateChapterWorkInfo(ChapterWorkKind::kCoinsSpent, 1, 200, true);
    ASSERT_TRUE(Views().GetAchievementMenuView()->EnterChapterWork(count));
    ASSERT_TRUE(Script("wait 1\ntap Button_reward\nwait 4"));
    // Two works were finished and one reward was taken, so one must be left for the button that
    // takes all.
    EXPECT_TRUE(ChapterWorks().GetCanGetRewardChapterWork());
    ASSERT_TRUE(
        Script("tap Button_reward_all\nwait 1\nexpect no Image_mark\nback\nwait for no Panel_chapter_work"));
    EXPECT_FALSE(ChapterWorks().GetCanGetRewardChapterWork());
    EXPECT_EQ(closes, 1);
}

}  // namespace
