/*
 * Checks the menus that share a picture and the direct share without a menu. Script sets how a
 * network will answer, with a failure, twice, late or never, then taps the network's button and
 * lets time pass. The tests then look at what the answer did: whether the menu closed, how often
 * count ran, what was paid and what was reported. An answer may arrive after its menu has gone, so
 * payment and closing are checked apart from each other.
 */
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Play/Share/GameShareView.h"
#include "engine/base/Files.h"
#include "tests/game/Screen/Player/Greeted.h"

namespace {

class ShareMenus : public Greeted {
protected:
    // Set in the constructor, so it already holds when Greeted::SetUp runs.
    ShareMenus() { draws = true; }
    void SetUp() override {
        Greeted::SetUp();
        User().is_enable_share_to_weibo_ = User().is_enable_share_to_wechat_ = true;
        ASSERT_TRUE(Script("sheets confirm"));
    }
    // Read from the reward list rather than written down, so the tests follow the table when the
    // amount changes.
    static int GemsOfShare() { return PlayerLists::GetRewardList()->reward(314005)->GetRewardGem(); }
};

TEST_F(ShareMenus, TheStreakStaysAfterAFailureAndClosesOnceAfterASuccess) {
    PlayerLists::GetLevelList()->mainline_win_streak = 12;
    ASSERT_TRUE(ShareStreak(12, true, count));
    // While the menu is open a second request is refused, and its count must not run either.
    EXPECT_FALSE(ShareStreak(12, true, count));
    // The failed answer leaves the menu open for another try. The successful one arrives twice,
    // yet may close the menu and report its result just once.
    ASSERT_TRUE(Script(R"(answer shareImageToWeibo fail 1
        wait 1
        tap Image_share_to_weibo
        called shareImageToWeibo "I have won 12 levels in a row!"
        wait 2
        expect Panel_Streak
        answer shareImageToWeixin twice
        tap Image_share_to_weixin
        wait for no Panel_Streak
        wait 1)"));
    EXPECT_EQ(closes, 1);
    EXPECT_TRUE(Files::Get().FileExists(PlayerInfo::GetStreakPhotoPath()));
    EXPECT_EQ(Reported(FeatureId::kStreakShare, ParamId::kShareTarget), "5 4");
    // One entry for each share, in order: 1 for the failure, then 0 for the success. The doubled
    // answer adds no third entry.
    EXPECT_EQ(Reported(FeatureId::kShareResult, ParamId::kShareOutcome), "1 0");
    EXPECT_EQ(Reported(FeatureId::kShareResult, ParamId::kOpenedBy), "0 0");
}

TEST_F(ShareMenus, TheResultOfAFifthWinInARowOffersTheStreakAndGoesOnAfterIt) {
    ASSERT_TRUE(Script("enter level 1 3 1"));
    LevelList& levels = *PlayerLists::GetLevelList();
    // All counters stand at four wins, so the level won next makes five, the number the panel must
    // show.
    levels.mainline_win_streak = levels.win_streak = levels.pass_num = 4;
    EXPECT_TRUE(Script(R"(play level
        tap Image_streak_share
        wait for Panel_Streak/Text_tips
        expect Panel_Streak/Text_tips "5"
        tap Panel_Streak/Image_fbshare
        wait for no Panel_Streak
        tap Button_continue
        wait for GameMap)"));
}

TEST_F(ShareMenus, ACardPaysOnceHoweverOftenItIsPressed) {
    const int gems = Wallet().gem();
    ASSERT_TRUE(ShareCard(kCloseCallCard, count));
    // The answer comes three seconds after the tap, which leaves time to press the other network
    // while the first is still pending.
    ASSERT_TRUE(Script("answer shareImageToWeibo late 3\nwait 1\ntap Image_share_to_weibo\nwait 1"));
    Node* row = Views()
                    .GetGameShareView()
                    ->editor_root()
                    ->Child("Panel_cn_share")
                    ->Child("Image_bg")
                    ->Child("Panel_share_btn");
    // Pressed directly, so the result tells whether the button took it. It must not, or two
    // answers could each pay.
    EXPECT_FALSE(row->ChildAs<Widget>("Image_share_to_weixin")->Press());
    ASSERT_TRUE(Script("wait for no Panel_cn_share\nwait 3"));
    // If the reward were 0 gems, the next comparison would hold even when nothing was paid.
    ASSERT_GT(GemsOfShare(), 0);
    EXPECT_EQ(Wallet().gem(), gems + GemsOfShare());
    EXPECT_EQ(closes, 1);
}

TEST_F(ShareMenus, ACardThatWasClosedBeforeTheAnswerStillPays) {
    const int gems = Wallet().gem();
    ASSERT_TRUE(ShareCard(kLossCard, count));
    ASSERT_TRUE(
        Script("answer shareImageToWeibo late 5\nwait 1\ntap Image_share_to_weibo\nwait 1\nback\nwait for no "
               "Panel_cn_share"));
    // Closing the menu pays nothing by itself; the gems come with the answer, five seconds after
    // the tap. By then count has already run and must not run again.
    EXPECT_EQ(Wallet().gem(), gems);
    ASSERT_TRUE(Script("wait 6"));
    EXPECT_EQ(Wallet().gem(), gems + GemsOfShare());
    EXPECT_EQ(closes, 1);
}

// The first network never answers, which would block the buttons for good. Coming back from the
// background has to free them, so that the second tap reaches its network.
TEST_F(ShareMenus, WhoComesBackFromANetworkThatStaysSilentCanShareAgain) {
    ASSERT_TRUE(ShareStreak(12, true, count));
    EXPECT_TRUE(
        Script("answer shareImageToWeixin never\nwait 1\ntap Image_share_to_weixin\ncalled "
               "shareImageToWeixin\nbackground 60\ntap Image_share_to_weibo\ncalled shareImageToWeibo"));
}

TEST_F(ShareMenus, APhotoIsPostedWithItsTitle) {
    ASSERT_TRUE(Views().GetGameShareView()->EnterPhotoShareMenu(FindRes(133007), "Harbour Grill", {}, count));
    EXPECT_TRUE(Script("wait 1\ntap Image_share_to_weibo\ncalled shareImageToWeibo \"Harbour Grill\""));
}

TEST_F(ShareMenus, TheDevicesScreenshotIsOfferedAndPostedInAFrame) {
    const std::string file = disk / "device.png";
    ASSERT_TRUE(Script("online 83 true"));
    Map().Open();
    // The file is written first and only then announced as a screenshot, because the menu needs a
    // picture it can load.
    ASSERT_TRUE(Script("shot " + file + "\nscreenshot " + file + R"(
        wait for Panel_screenshot_share
        wait 1
        tap Image_share_to_weixin_friends
        called shareImageToWeixin "LarderfellScreenshot"
        wait 2
        back
        wait for no Panel_screenshot_share)"));
    EXPECT_EQ(Reported(FeatureId::kStreakShare, ParamId::kShareTarget), "3 2");
}

TEST_F(ShareMenus, OnlyADirectShareThatSucceedsUsesUpTheDaysOfferAndOnlyNetworksTakeOne) {
    std::vector<bool> results;
    const ShareRequest energy{.kind = kShareForReward,
                              .scene = ShareScene::Energy,
                              .on_result = [&](bool shared) { results.push_back(shared); }};
    // These targets are refused before anything is sent: on_result isn't called for them, as
    // results later holds just the two shares to Weibo.
    for (const ESharedHandleType target : {1, 2, 6})
        EXPECT_FALSE(GameShareView::ShareDirectly(target, energy));
    // The order matters: the failure must be set before the share starts, and the normal answer
    // restored only after the failure has arrived.
    ASSERT_TRUE(Script("answer shareImageToWeibo fail 1") &&
                GameShareView::ShareDirectly(kShareToWeibo, energy) &&
                Script("wait 2\nanswer shareImageToWeibo normal"));
    EXPECT_FALSE(SocialSharedItemList::IsCurDayOpenShareForEnergy());

    ASSERT_TRUE(GameShareView::ShareDirectly(kShareToWeibo, energy));
    ASSERT_TRUE(Script("wait 2"));
    EXPECT_EQ(results, (std::vector{false, true}));
    EXPECT_EQ(Reported(FeatureId::kStreakShare, ParamId::kOpenedBy), "1 1");
    // The successful share uses up the offer for energy; the one for coins is counted separately
    // and stays.
    EXPECT_TRUE(SocialSharedItemList::IsCurDayOpenShareForEnergy());
    EXPECT_FALSE(SocialSharedItemList::IsCurDayOpenShareForCoin());
}

}  // namespace
