/*
 * Takes the player's data through start-up, a return to the title, a restart and a change of
 * account. What matters is which values live in memory and which in the records: Clear(),
 * ResetAllValue() and Restart() act on the former, and the Read methods bring back the latter.
 * InitializeGrowth() comes before InitializeGame(), and Clear() must follow before the game can be
 * initialized again. The store tests check the same object's switches, set first by channel and
 * then by online parameters.
 */
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Static/Core/ConfigManager.h"
#include "host/Answers.h"
#include "tests/game/User/PlayerFixture.h"

namespace {

// Starts up with the desktop's host, and without a host.
class StartUp : public PlayerFixture, public testing::WithParamInterface<bool> {};

TEST_P(StartUp, RunsAgainOnEachWayThroughTheTitle) {
    const bool with_host = GetParam();
    // Without this call nobody answers the request for the remote config. The start callback must
    // come all the same, so that a missing host can't hold up the title.
    if (with_host) RegisterHost({.headless = true});
    bool has_started = false;
    EXPECT_TRUE(User().IntialConfigInfo());
    User().InitSDK([&] { has_started = true; });
    // The callback waits in the main thread's queue, so nothing has started until
    // RunMainThreadQueue() below.
    EXPECT_TRUE(User().IsSdkInitWaiting());
    EXPECT_FALSE(User().IsRemoteConfigGotResult()) << "never inside the call";
    RunMainThreadQueue();
    EXPECT_TRUE(has_started);
    EXPECT_EQ(User().IsRemoteConfigGotResult(), with_host);

    EXPECT_TRUE(User().InitializeGrowth());
    EXPECT_TRUE(User().IsGame1stLogin());
    EXPECT_TRUE(User().InitializeGame());
    EXPECT_FALSE(User().InitializeGame()) << "once, until it is cleared";
    User().Tick(0.1f);
    // Ends the first way through the title. The second InitializeGrowth() counts as another login
    // on the same day, so today_login_times_ is 2.
    User().Clear();
    EXPECT_TRUE(User().InitializeGrowth());
    EXPECT_EQ(User().today_login_times_, 2);
    EXPECT_TRUE(User().InitializeGame());
    User().Clear();
}
// Runs the test with false and with true, and puts that word into each test's name.
INSTANTIATE_TEST_SUITE_P(Hosts, StartUp, testing::Bool(), testing::PrintToStringParamName());

using Stores = PlayerFixture;

TEST_F(Stores, OfferWhatTheLiveTeamLeavesOn) {
    SetChannel("isOppoChannel");
    User().InitChannelConfig();
    EXPECT_TRUE(User().is_close_game_guild_ && User().are_hot_contents_off_);
    EXPECT_FALSE(User().is_enable_aihelp_ || User().is_enable_screen_shot_);

    // A fresh UserInfo drops the switches of the first channel, but that channel's answer sits in
    // HostCalls. It has to be removed as well, or both channels would say yes.
    User() = UserInfo();
    HostCalls::Get().Remove("Common", "isOppoChannel");
    SetChannel("isGooglePlayChannel");
    User().InitChannelConfig();
    EXPECT_TRUE(User().is_use_play_asset_delivery_ && User().is_enable_aihelp_ &&
                User().is_enable_cdkey_code_);
    EXPECT_FALSE(User().is_close_game_guild_ || User().is_close_google_play_asset_delivery_);
    // Online parameters win over the channel: 53 closes the guild that the channel left open, and
    // 60 turns off the help that it had turned on. A switch without a parameter keeps its value.
    SetOnline(53, OnlineParamBool, "true");
    SetOnline(60, OnlineParamBool, "false");
    User().ReadSwitches();
    EXPECT_TRUE(User().is_close_game_guild_);
    EXPECT_FALSE(User().is_enable_aihelp_);
    EXPECT_TRUE(User().is_enable_social_follow_) << "nobody said anything about it";
}

using TitlePass = PlayerFixture;

TEST_F(TitlePass, SavingAllBeforeTheNextStartUpKeepsTheRecords) {
    User().InitializeGrowth();
    User().InitializeGame();
    User().FulfilTutor(5);
    User().Clear();
    // Saves while the player's data in memory is already cleared. If this wrote the empty list
    // over the record, lesson 5 would be gone when it is read back.
    Records().SaveAllRecordItemValue();
    User().ReadPassTutorIds();
    EXPECT_TRUE(User().IsPassTutor(5));
}

TEST_F(TitlePass, ThePromptAfterAPurchaseComesOnce) {
    User().RateGotoAfter48HourFristPurchase();
    // The flag has to come back from storage. Only the prompt for 48 hours is marked, and the one
    // for 50 dollars stays open.
    Restart();
    User().InitializeGrowth();
    User().InitializeGame();
    EXPECT_TRUE(User().is_rated_after_48_hours_);
    EXPECT_FALSE(User().is_rated_after_50_dollars_);
    User().Clear();
}

using AccountChange = PlayerFixture;

TEST_F(AccountChange, LeavesNothingBehind) {
    // Each value set here differs from the one expected after the reset, so a value that is left
    // behind shows up.
    User().UpdateMonthPayInfo(MonthCards::EMonthCardType_Gold, "");
    User().churn_gift_count_ = 3;
    User().churn_gift_date_ = "2024000110000";
    User().SetFirebaseUserInfo("me", "a", "b");
    User().firebase_user_group_ = "g";
    User().recover_record_infos_ = {377};
    User().last_player_level_ = 50;
    User().pass_tutor_ids_ = {1};
    User().user_campaign_id_ = 3;
    User().start_version_number_ = 300;
    User().version_code_ = "v 3.77.5086.2.2";
    User().is_public_test_user_ = true;
    User().is_enable_global_share_ = false;
    User().UpdatePurchaseSum(9);

    // The records go first. If they still held the old account's values, the Read calls below
    // would bring them back into the cleared object.
    Records().ResetAllRecord();
    User().ResetAllValue();
    User().ReadUsrGameInfo();
    User().ReadMonthCardInfo();
    User().ReadChurnGiftInfo();
    User().ReadFirebaseUsrInfo();
    User().ReadFirebaseUsrGroup();
    User().ReadRecoverRecordInfos();
    User().ReadLastPlayerInfo();
    User().ReadPassTutorIds();
    EXPECT_FALSE(User().IsGoldMonthCardPurchased());
    EXPECT_EQ(User().churn_gift_count_, 0);
    EXPECT_TRUE(User().churn_gift_date_.empty());
    EXPECT_TRUE(User().firebase_user_id_.empty() && User().firebase_user_group_.empty());
    EXPECT_TRUE(User().recover_record_infos_.empty());
    EXPECT_EQ(User().last_player_level_, 0);
    EXPECT_TRUE(User().pass_tutor_ids_.empty());
    EXPECT_EQ(User().user_campaign_id_, 0);
    EXPECT_EQ(User().total_purchase_sum_, 0);
    EXPECT_FALSE(User().is_public_test_user_);
    EXPECT_TRUE(User().is_enable_global_share_);
    // Not the old 300: the number is taken from the version code, where 3.77 gives 377.
    EXPECT_EQ(User().start_version_number_, 377) << "an account that is new starts now";

    // The version code must have been stored too. After a restart the same text counts as known,
    // so no update is reported.
    Restart();
    User().ReadVersionCode();
    User().ReadUsrStartVersionNumber();
    EXPECT_FALSE(User().UpdateVersionCode("v 3.77.5086.2.2")) << "no update";
}

}  // namespace
