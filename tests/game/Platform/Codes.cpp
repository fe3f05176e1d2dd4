/*
 * Follows gift codes and support codes from the service to the player's wallet, mailbox and
 * progress. The host is told which codes exist and either announces them or is asked for them.
 * Their content waits in GameCodeController until CheckRewards() takes it up and a reward panel
 * hands it out. Support codes can also go straight to FetchCustomRewardsByCDKey. Several tests
 * restart the game or delay an answer in between, since content whose code is already used up at
 * the service must not get lost.
 */
#include <algorithm>

#include "Core/Names/RecordIds.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/System/Social/MailInfo.h"
#include "Implementary/Data/Dynamic/System/Social/MailManager.h"
#include "Implementary/Data/Dynamic/System/Social/OperationRewardList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Services/FetchCustomRewardsByCDKey.h"
#include "Services/GameCodeController.h"
#include "tests/game/Platform/OnChannel.h"

namespace {

class Codes : public OnChannel {
protected:
    void SetUp() override { ASSERT_TRUE(StartOn("GooglePlay")); }
    // Returns whether there was content to take up. A true result has mostly just opened a panel,
    // so the tests call Collect() before they read the wallet.
    static bool Grant() { return GameCodeController::SharedController()->CheckRewards({}); }
    // Taps the reward away and waits until its panel is gone. The two further seconds let what
    // follows the panel finish.
    bool Collect() { return Script("tap Panel_reward/Button_get\nwait for no Panel_reward\nwait 2"); }
};

TEST_F(Codes, ACodeIsGoodOnceAndItsCallbackMayUseTheNext) {
    std::string heard;
    // The function captures itself by reference, so the success callback can redeem again while
    // the first answer is still being handled. The second attempt finds the code used and fails
    // with 203. The failure callback does not call use(), which ends the recursion.
    std::function<void()> use = [&] {
        Platform().UseCdKey(
            "u1", "WELCOME", [&](const std::string& content) { heard += content, use(); },
            [&](const std::string&, int error) { heard += " " + std::to_string(error); });
    };
    use();
    Play(1);
    EXPECT_EQ(heard, "REWARD_IDS:{70} 203");
}

TEST_F(Codes, AnnouncedCodesWaitInTurnAndOutliveTheGame) {
    Tell(R"(code add A CUSTOM_REWARDS:{"AddGems":5})");
    Tell(R"(code add B CUSTOM_REWARDS:{"AddGems":7})");
    const int gems = Wallet().gem();
    Tell("code announce A");
    Tell("code announce B");
    Play(3);
    // Both codes are announced, but B is not redeemed until the reward of A has been collected.
    // Redeeming is what uses a code up.
    Tell("called UseCdKey 1 times");
    ASSERT_TRUE(Grant());
    ASSERT_TRUE(Collect());
    EXPECT_EQ(Wallet().gem(), gems + 5);
    Tell("called UseCdKey 2 times");

    // B was redeemed before this restart but not collected, so its content has to come from the
    // save: 5 + 7 = 12 gems in all. After that nothing is left to grant.
    ASSERT_TRUE(Restart());
    ASSERT_TRUE(Collect());  // the reward pops up on the map
    EXPECT_EQ(Wallet().gem(), gems + 12);
    EXPECT_FALSE(Grant());
}

TEST_F(Codes, APassFromSupportWaitsInTheMailboxWhileItsRoadIsClosed) {
    // Has to match the id in the content text below.
    constexpr int kPass = 45;
    GameCodeController::SharedController()->AddContent("PURCHASE_IDS:{45}");
    ASSERT_TRUE(Grant());
    ASSERT_TRUE(Script("tap Button_ok\nwait 1"));
    // The pass must not be marked as bought yet. It goes into a mail that carries the purchase id
    // instead.
    EXPECT_FALSE(Gifts().gift(13)->HasPurchasedGift(kPass)) << "the next road would forget it";
    const auto mails = MailManager::SharedMailManager()->GetMailInfos();
    EXPECT_TRUE(std::ranges::any_of(mails, [](const auto& mail) { return mail->purchase_id == kPass; }));
}

TEST_F(Codes, AContentThatNobodyUnderstandsIsToldOnce) {
    GameCodeController::SharedController()->AddContent("CUSTOM_REWARDS:<html>");
    int done = 0;
    // Content that cannot be read still counts as taken up, because the player is shown a message.
    // Once that is closed, the callback runs one time and the content is gone, so Grant() finds
    // nothing.
    ASSERT_TRUE(GameCodeController::SharedController()->CheckRewards([&] { ++done; }));
    ASSERT_TRUE(Script("tap Button_ok\nwait 1"));
    EXPECT_EQ(done, 1);
    EXPECT_FALSE(Grant());
}

TEST_F(Codes, AWordForTheTeamCountsFromTheServiceAndFromNoRecord) {
    const std::string word = "mfd_sp_vabnykpa_ack_lgte_sutt";
    // The same word is used twice. Placed in the save, it leads to a message after the restart and
    // leaves is_dev_ off. Delivered by the service as the content of a code, it turns is_dev_ on.
    Records().SetStringRecord(RecordId::kRedeemContent, word);
    ASSERT_TRUE(Restart());
    ASSERT_TRUE(Script("wait for Panel_bg\ntap Button_ok\nwait 1"));
    EXPECT_FALSE(User().is_dev_);

    Tell("code add TEAM " + word);
    Tell("code announce TEAM");
    Play(1);
    ASSERT_TRUE(Grant());
    EXPECT_TRUE(User().is_dev_);
}

TEST_F(Codes, ARewardOfTheLiveTeamIsOfferedUntilItIsRedeemed) {
    Tell("grant 3");
    // Asks the service for open rewards, gives the answer a second to arrive and returns how many
    // are listed. The count falls from 1 to 0 once CheckRewards() has redeemed the reward.
    const auto fetch = [this] {
        OperationRewards().PreGetNewRewards();
        Play(1);
        return OperationRewards().rewards().size();
    };
    EXPECT_EQ(fetch(), 1u);
    OperationRewards().CheckRewards();
    Play(1);
    Tell("called RedeemOperationRewards [1]");
    EXPECT_EQ(fetch(), 0u);
}

TEST_F(Codes, ASupportCodeSetsTheCoinsAndAddsItsOwnOnce) {
    // Brings the coins to exactly 3000 whatever the new player had. CurCoins then replaces that
    // amount and AddCoins goes on top: 5000 + 200 = 5200, not 8200. The same amount after the
    // restart shows that the code is not applied again.
    Wallet().AddCoin(3000 - Wallet().coin());
    FetchCustomRewardsByCDKey::Handle(R"({"CurCoins": 5000, "AddCoins": 200, "LevelProgress": 103})", {});
    ASSERT_TRUE(Collect());
    EXPECT_EQ(Wallet().coin(), 5200);
    ASSERT_TRUE(Script("wait for Homepage"));
    ASSERT_TRUE(Restart());
    EXPECT_EQ(Wallet().coin(), 5200);
    EXPECT_GE(PlayerLists::GetLevelList()->GetCurProgressLevel()->static_level()->id(), 103);
}

// The map stays open while the lists are rebuilt, and its pointing hand comes after eight seconds.
TEST_F(Codes, ACodeThatChangesTheStartVersionLeavesTheMapAlive) {
    FetchCustomRewardsByCDKey::Handle(R"({"Version": 177, "AddCoins": 100})", {});
    // Ten seconds outlast the eight after which the hand comes, so its moment passes while the
    // reward panel is open.
    ASSERT_TRUE(Script("wait for Panel_reward\nwait 10\nbackground 1"));
    ASSERT_TRUE(Collect());
    EXPECT_TRUE(Script("wait for Homepage"));
}

TEST_F(Codes, CoinsOfASupportCodeGoToTheCityThatItOpens) {
    FetchCustomRewardsByCDKey::Handle(R"({"AddCoins": 200, "LevelProgress": 401, "CurCoins": 1000})", {});
    ASSERT_TRUE(Collect());
    // The coins belong to map 2, which level 401 opens, and not to the map that was current
    // before. The total is set before the extra is added, 1000 + 200, although AddCoins comes
    // first in the text.
    EXPECT_EQ(PlayerLists::GetMapList()->map(2)->GetMapCoin(), 1200);
}

TEST_F(Codes, ATypedCodeThatIsAnsweredLateOpensNothingOverALevel) {
    Tell(R"(code add A CUSTOM_REWARDS:{"AddGems":5,"LevelProgress":103})");
    Tell("answer UseCdKey late 40");
    Views().GetMsgBoxView()->CheckCDKeyHandle("A", {});
    // After 31 seconds the game has given up waiting and its message is closed. The answer comes
    // at 40, when the level has been entered, and must not open a panel there. Its content is kept
    // and offered after the restart.
    ASSERT_TRUE(
        Script("wait 31\ntap Panel_bg/Button_ok\nenter level 1 1 1\nwait 15\nexpect no Panel_reward"));
    const int gems = Wallet().gem();
    ASSERT_TRUE(Restart());
    ASSERT_TRUE(Collect());
    EXPECT_EQ(Wallet().gem(), gems + 5);
}

TEST_F(Codes, AnAnswerThatComesLateLosesNoContent) {
    Tell(R"(code add A CUSTOM_REWARDS:{"AddGems":5})");
    Tell(R"(code add B CUSTOM_REWARDS:{"AddGems":7})");
    std::string heard;
    const auto use = [&](const char* code) {
        Platform().UseCdKey("u1", code, [&](const std::string& content) { heard += content; }, {});
    };
    Tell("answer UseCdKey late 40");
    use("A");
    ASSERT_TRUE(Script("wait 31"));
    use("B");
    // A was asked for at 0 and is answered at 40, B was asked for at 31 and is answered at 71, so
    // both have arrived by 76. The first answer goes to the callback that is waiting then. The
    // second finds none and is queued, which is why Grant() yields the 7 gems of B.
    ASSERT_TRUE(Script("wait 45"));
    EXPECT_EQ(heard, R"(CUSTOM_REWARDS:{"AddGems":5})") << "the first answer";
    const int gems = Wallet().gem();
    ASSERT_TRUE(Grant());
    ASSERT_TRUE(Collect());
    EXPECT_EQ(Wallet().gem(), gems + 7);
}

TEST_F(Codes, ASuccessThatFollowsAFailureLosesNoContent) {
    Tell(R"(code add A CUSTOM_REWARDS:{"AddGems":5})");
    Tell("answer UseCdKey late 5");
    Tell("code announce A");
    Play(1);
    // A failure is reported about a second after the announcement, while the real answer is due at
    // five. Nothing can be granted yet, but the success that follows must still deliver its
    // content.
    Tell(R"(send GameCDKey useCDKeyFailedCallBack "timeout" 4000)");
    Play(1);
    EXPECT_FALSE(Grant());
    Play(5);
    EXPECT_TRUE(Grant());
}

}  // namespace
