// The growth engine as a player meets it, in the whole game.
#include "Core/Names/StrategyIds.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Growth/SampleInfo.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Function/ActiveRewardTbl.h"
#include "Implementary/Data/Static/System/MysticShopTbl.h"
#include "Implementary/Screen/Menu/Shop/StorePurchase.h"
#include "tests/game/Platform/OnChannel.h"

namespace {

class GrowthInTheGame : public OnChannel {
protected:
    // A fatal failure here keeps the test's body from running, so the tests can rely on a started
    // game.
    void SetUp() override { ASSERT_TRUE(StartOn("")); }

    static int RevenueLabel() {
        return GrowthSamples().GetRevenueSample()->GetCurLabel()->growth_label()->label_id();
    }
};

// Three videos use up the round. The two stays in the background add up to 14000 + 400 = 14400
// seconds, which is four hours; the restart between them must neither end the pause nor begin it
// anew.
TEST_F(GrowthInTheGame, FreeGemsComeThreeTimesAndAgainAfterFourHours) {
    EXPECT_TRUE(User().CheckLevelRewardVideo(false));
    EXPECT_TRUE(User().CheckLevelReplayVideo(false));
    for (int watched = 0; watched < 3; ++watched) {
        EXPECT_TRUE(User().CheckFreeGemVideo(false));
        User().HandleFreeGemVideo();
    }
    ASSERT_TRUE(Script("background 14000"));
    ASSERT_TRUE(Restart());
    EXPECT_FALSE(User().CheckFreeGemVideo(false));
    ASSERT_TRUE(Script("background 400"));
    EXPECT_TRUE(User().CheckFreeGemVideo(false));
}

TEST_F(GrowthInTheGame, InterstitialsFollowTheTenthWinAndAPurchaseChangesTheSegment) {
    // Ten wins alone don't bring interstitials, even after time in the background. The label moves
    // to 6 at the restart, and then 180 seconds must pass before the first one may show.
    ASSERT_TRUE(Script("wins 10\nbackground 200"));
    EXPECT_FALSE(User().CheckSuccessPopAd());
    ASSERT_TRUE(Restart());
    EXPECT_EQ(RevenueLabel(), 6);
    ASSERT_TRUE(Script("wait 180"));
    EXPECT_TRUE(User().CheckSuccessPopAd());

    constexpr int kFiveGems = 316002;
    // Both are functions because the same values are read before the purchase, after it and after
    // a restart; each call asks the lists afresh instead of keeping a pointer across the restart.
    const auto goal = [] { return PlayerLists::GetLevelList()->level(1, 10)->GetObjective(1); };
    const auto gems = [] { return PlayerLists::GetRewardList()->reward(kFiveGems)->GetRewardGem(); };
    const int plain_goal = goal();
    // Before the purchase the goal equals the table's, so the lower goal found later is due to the
    // new segment.
    EXPECT_EQ(plain_goal, PlayerLists::GetLevelList()->level(1, 10)->static_level()->level_objective(1));
    EXPECT_EQ(gems(), 5);

    CurrentScreen()->CloseAllUI();
    const PurchaseInfo* gift = Gifts().GetNewUserGiftPurchase();
    ASSERT_TRUE(gift);
    ASSERT_TRUE(StorePurchase::Start({.purchase = gift}));
    ASSERT_TRUE(Script("wait 5"));
    // The first pass checks the running game, the second the same facts after a restart: `||`
    // skips Restart() as long as `restarted` is false. The purchase moves the label from 6 to 9,
    // raises the reward from 5 gems to 6, lowers the goal, and ends both the gift and the
    // interstitials.
    for (bool restarted : {false, true}) {
        ASSERT_TRUE(!restarted || Restart());
        EXPECT_EQ(RevenueLabel(), 9);
        EXPECT_LT(goal(), plain_goal);
        EXPECT_EQ(gems(), 6);
        EXPECT_FALSE(GiftList::ExistNewUserGift());
        EXPECT_FALSE(Strategies().CheckStrategyTagActive(StrategyId::kSuccessInterstitial, false));
    }
}

TEST_F(GrowthInTheGame, RepeatedFailuresEaseALevel) {
    LevelList& levels = *PlayerLists::GetLevelList();
    LevelInfo& level = *levels.level(1, 1);
    PlayerLists::GetChapterList()->chapter(2)->is_open = true;
    // Taken before the first failure, as the value that the eased level is compared with.
    const float limit = level.GetLimit(1, true);
    // The degree is checked at the start of each round, so it must still be 0 after one and two
    // failures; the third raises it to 1. Each failure is a full visit: enter, fail, leave.
    for (int failure = 0; failure < 3; ++failure) {
        EXPECT_EQ(level.cur_grade_difficulty_degree, 0);
        ASSERT_TRUE(levels.EnterLevel(level.id(), 1, true));
        levels.FailedLevel(level.id(), 1, 0, 0);
        levels.ExitLevel();
    }
    EXPECT_EQ(level.cur_grade_difficulty_degree, 1);
    EXPECT_GT(level.GetLimit(1, true), limit) << "more guests come";
}

using LiveTeam = WholeGame;

// Both tables are put online before the start button is tapped, and the checks wait until the game
// has reached GamePlay. The reward table is replaced: row 5 is there and row 2 is gone. For the
// shop, only the cell that was sent is checked.
TEST_F(LiveTeam, ItsTablesReplaceOrChangeThoseThatAreDelivered) {
    Start();
    ASSERT_TRUE(Script(R"(online return_rewards [{"ID":5,"RewardID":319701}]
        online mystic_shops [{"ID":1,"LifeDuration":300000}]
        tap Panel_privacy_policy/Button_ok
        tap Button_start
        wait for GamePlay)"));
    const ActiveRewardTbl& rewards = *ActiveRewardTbl::SharedActiveRewardTbl();
    EXPECT_TRUE(rewards.active_reward(5) && !rewards.active_reward(2));
    EXPECT_EQ(MysticShopTbl::SharedMysticShopTbl()->mystic_shop(1)->life_duration(), 300000);
}

}  // namespace
