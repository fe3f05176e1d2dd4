// The sign-in's week and its milestones.
#include "Core/Names/BoosterIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignList.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignLongTermList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Player/DaySignTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopView.h"
#include "Implementary/Screen/Menu/Shop/SignIn/SevenDaySignView.h"
#include "Implementary/Screen/RedDot/RedDotKeys.h"
#include "Implementary/Screen/RedDot/RedDotMgr.h"
#include "Shared/Tools/TimeLeft.h"
#include "tests/game/Screen/Shop/AtTheShops.h"

namespace {

using testing::ElementsAre;

// Plays the daily sign-in through its panel and checks the coins, the boosters, the received days
// and the stored milestones. PassDays moves the player along the week by collecting, advancing the
// clock and reading the week anew, before Open shows the panel. In the stored milestones the first
// number counts the days, and a milestone's 1 turns to 0 when it is paid.
class SignInMenu : public AtTheShops {
protected:
    static std::string StoredMilestones() { return Records().GetStringRecord(RecordId::kDaySignLongTerm); }
    void Open() { ASSERT_TRUE(Views().GetSevenDaySignView()->EnterDaysSign(count_close)); }
    // Ends on a day whose gift still waits: PassDays(2) collects the days with index 0 and 1 and
    // stops at index 2.
    static void PassDays(int days) {
        for (int day = 0; day < days; ++day) {
            SignInWeek().GetDaySignGift();
            Clock::Get().Fix(Clock::Get().Seconds() + 86400);
            SignInWeek().ReadDaySignInfo();
        }
    }
};

TEST_F(SignInMenu, AVideoDoublesTheDayWhichIsCountedWithItAndReachesAMilestone) {
    Modify(*DaySignTbl::SharedDaysSignTbl(), R"([{"ID": 3, "RewardID": 314012}])");
    PassDays(2);
    // With 7 days counted, today's collection makes 8, which reaches the first milestone.
    SignInMilestones().SetDaySignLongNums(7);
    const int coins = SignInWeek().GetCurDaySign()->GetRewardInfo()->GetRewardCoin();
    Open();
    // A skipped video pays nothing and leaves the button for another try.
    ASSERT_TRUE(Script("tap Button_reward_double\ntap Sheet_skip\nwait 1"));
    EXPECT_EQ(Wallet().coin(), 500);

    ASSERT_TRUE(Script("tap Button_reward_double\nwait for Sheet\nwait for no Sheet\nwait 0.2"));
    EXPECT_EQ(Wallet().coin(), 500 + 2 * coins);
    EXPECT_EQ(StoredMilestones(), "{8,1,1,1,1}");
    // The video has paid the day in full, so the plain button must not pay it again.
    EXPECT_FALSE(
        Tap(Views().GetSevenDaySignView()->editor_root(), "Panel_day_sign/Panel_bg/Button_reward", 0));
    ASSERT_TRUE(Script("tap Panel_reward/Button_get\nwait 0.5"));
    // The milestone is stored as paid as soon as it is taken, so a game that ends during the
    // closing can't pay it twice.
    EXPECT_EQ(StoredMilestones(), "{8,0,1,1,1}") << "before the panel has gone";
    ASSERT_TRUE(Script("wait for no Panel_day_sign\nwait 0.1"));
    EXPECT_THAT(Reported(FeatureId::kSignInReward, ParamId::kSignInCount), ElementsAre(8));
    EXPECT_THAT(Reported(FeatureId::kSignInReward, ParamId::kSignInDay), ElementsAre(2));
    EXPECT_EQ(closes, 1);
}

TEST_F(SignInMenu, ABadgeSaysThatAGiftWaits) {
    const auto waiting = [] { return RedDotMgr::GetInstance()->CountOf(red_dot::kSignIn); };
    User().FulfilTutor(TutorId::kUpgradeItem);  // newcomers are offered no gifts
    Views().GetFrameMenuView()->RefreshMenuMark();
    EXPECT_EQ(waiting(), 1);
    Open();
    ASSERT_TRUE(Script("tap Button_reward\nwait for no Panel_day_sign\nwait 0.5"));
    EXPECT_EQ(waiting(), 0);
    // A day in the background brings the next gift, and the badge must return without the panel
    // being opened.
    ASSERT_TRUE(Script("background 86400\nwait 0.2"));
    EXPECT_EQ(waiting(), 1);
}

TEST_F(SignInMenu, AVideoThatBeginsLateDoublesADayThatWasCollected) {
    const int coins = SignInWeek().GetCurDaySign()->GetRewardInfo()->GetRewardCoin();
    // The video answers only after 25. At 21 the player dismisses the message and collects the
    // plain gift, and the later wait of 15 passes the answer, which adds the second half.
    TellHost("answer playVideoAD late 25");
    Open();
    ASSERT_TRUE(
        Script("tap Button_reward_double\nwait 21\ntap Panel_bg/Button_ok\ntap Button_reward\n"
               "wait for no Panel_day_sign"));
    EXPECT_EQ(Wallet().coin(), 500 + coins);
    ASSERT_TRUE(Script("wait 15"));
    EXPECT_EQ(Wallet().coin(), 500 + 2 * coins);
    EXPECT_EQ(closes, 1);
}

TEST_F(SignInMenu, TheSeventhDayPaysAllItsThingsAndMidnightBeginsANewWeek) {
    PassDays(6);
    const int boosters = Held(BoosterId::kDoubleIncome);
    Open();
    // The back key doesn't close the panel while a gift waits, so Button_reward can still be
    // tapped after it.
    ASSERT_TRUE(Script(
        "wait 1\nexpect no Button_reward_double\nback\ntap Button_reward\nwait for no Panel_day_sign"));
    EXPECT_EQ(Held(BoosterId::kDoubleIncome), boosters + 1);
    EXPECT_GT(Wallet().gem(), 40);

    // Opens 5 seconds before midnight. The waits of 1 and 6 cross it, so the countdown turns into
    // the new week's first gift in the open panel.
    Clock::Get().Fix(Clock::Get().Seconds() + Utils::SecondsToMidnight() - 5);
    Open();
    ASSERT_TRUE(
        Script("wait 1\nexpect no Button_reward\nexpect Panel_day_sign/Text_time\nwait 6\ntap "
               "Button_reward\nwait for no Panel_day_sign"));
    EXPECT_TRUE(SignInWeek().day_sign_info(0)->is_received);
    // Only index 0 is received, which shows that the week has begun again.
    EXPECT_FALSE(SignInWeek().day_sign_info(1)->is_received);
    EXPECT_EQ(closes, 2);
}

TEST_F(SignInMenu, TheGiftOnShowIsPaidAlsoAfterMidnight) {
    PassDays(2);
    Open();
    // The date changes while the panel is open, but the tap pays the day it shows, index 2.
    ASSERT_TRUE(Script("background 86400\ntap Button_reward\nwait for no Panel_day_sign"));
    EXPECT_TRUE(SignInWeek().day_sign_info(2)->is_received);
}

TEST_F(SignInMenu, AMilestoneThatWasLeftIsPaidAtTheNextOpening) {
    // Today's gift is taken outside the panel, so the milestone at 8 is left unpaid until the
    // opening below.
    SignInWeek().GetDaySignGift();
    SignInMilestones().SetDaySignLongNums(7);
    SignInMilestones().increaseOneProgress();
    Open();
    ASSERT_TRUE(Script("tap Panel_reward/Button_get\nwait for no Panel_day_sign"));
    EXPECT_EQ(StoredMilestones(), "{8,0,1,1,1}");

    Open();
    // The milestone isn't paid a second time. With nothing left to collect, a tap on a day closes
    // the panel.
    ASSERT_TRUE(Script("wait 3\nexpect no Panel_reward\ntap Image_day5\nwait for no Panel_day_sign"));
    EXPECT_EQ(closes, 2);
}

TEST_F(SignInMenu, TheDayAfterACycleIsTheFirstOfTheNextAlsoInAGameThatStaysOpen) {
    // After 30 counted days the next one starts a new cycle: the count goes to 1, not 31, and the
    // milestones are open again.
    SignInMilestones().SetDaySignLongNums(30);
    Open();
    ASSERT_TRUE(Script("tap Button_reward\nwait for no Panel_day_sign"));
    EXPECT_EQ(StoredMilestones(), "{1,1,1,1,1}");
}

TEST_F(SignInMenu, ADoubleTapOnItsWayInDoesNotCloseItsCountDown) {
    SignInWeek().GetDaySignGift();
    Open();
    // The tap at 0.4 comes while the panel is still on its way in and is ignored. The same tap
    // closes it later.
    ASSERT_TRUE(Script("wait 0.4\ntap Image_day5\nwait 1\nexpect Panel_day_sign\ntap Image_day5"));
    EXPECT_TRUE(Script("wait for no Panel_day_sign"));
}

TEST_F(SignInMenu, TheStripForTheShopPaysTheDayAndGoes) {
    User().FulfilTutor(TutorId::kUpgradeItem);
    // Builds the strip without a visit to the shop. Once its gift is paid, the whole Node_days
    // must disappear.
    ShopView::RefreshDaySignItem();
    ASSERT_TRUE(
        Script("tap Image_day1/Button_get\ntap Panel_reward/Button_get\nwait for no Panel_reward\nexpect no "
               "Node_days"));
    EXPECT_GT(Wallet().coin(), 500);
    EXPECT_TRUE(SignInWeek().day_sign_info(0)->is_received);
}

}  // namespace
