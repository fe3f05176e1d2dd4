// The menus of the player's profile and of a chest that was won.
#include "Core/Names/RecordIds.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Menu/Gift/SurpriseChestMenuView.h"
#include "tests/game/WholeGame.h"

namespace {

class ProfileAndChest : public WholeGame {
protected:
    void SetUp() override { ASSERT_TRUE(StartToMap() && Script("ledger")); }
    static SurpriseChestList& Chests() { return *PlayerLists::GetSurpriseChestList(); }
    void Win(SurpriseChestInfo& chest) {
        chest.StartSupriseChest();
        chest.GetChestSuccess();
        ASSERT_TRUE(Views().GetSurpriseChestMenuView()->EnterSurpriseChestMenu([this] { ++done; }));
    }
    int done = 0;
};

TEST_F(ProfileAndChest, OnlyASavedChoiceIsKept) {
    const GameGuildManager& own = *RuntimeManagers::SharedGuildManager();
    ASSERT_TRUE(
        Script("tap Image_friend_icon\ntap Image_avatar_item[2]\ntap Panel_user_info/Image_close\nwait for "
               "no Panel_user_info"));
    const std::string first_name = own.CurrentUserName();
    EXPECT_NE(first_name, "");
    EXPECT_EQ(own.CurrentUserIcon(), "avatar1");

    ASSERT_TRUE(
        Script("tap Image_friend_icon\ntap Image_avatar_item[3]\ntap Button_dice\ntap Button_save\nwait for "
               "no Panel_user_info"));
    EXPECT_NE(own.CurrentUserName(), first_name);
    EXPECT_TRUE(Records()
                    .GetStringRecord(RecordId::kGuildOwnUser)
                    .ends_with("," + own.CurrentUserName() + ",avatar3,1,,0,1,0,0,0}"));

    ASSERT_TRUE(
        Script("tap Image_friend_icon\ntap Image_frame_page_tab\ntap "
               "Button_save\nwait for no Panel_user_info"));
    EXPECT_TRUE(Records().GetStringRecord(RecordId::kGuildOwnUser).ends_with(",avatar3,1,,0,1,0,0,1}"));
}

TEST_F(ProfileAndChest, AnOrdinaryChestPaysOnceHoweverItsMenuIsLeft) {
    Win(*Chests().ordinary_chest());
    ASSERT_TRUE(Script("wait 1\nback\ntap Panel_reward/Button_get\nwait for no Panel_reward\nwait 4"));
    EXPECT_FALSE(Chests().CanGetReward());
    EXPECT_EQ(done, 1);
}

TEST_F(ProfileAndChest, AGoldChestIsHurriedByAVideoAndWaitsInTheShop) {
    SurpriseChestInfo& gold = *Chests().gold_chest();
    Chests().CheckSurpriseChest();
    gold.CheckStartLife();
    Win(gold);
    const float left = gold.GetLifeLeftSecs();
    ASSERT_TRUE(
        Script("wait 1\ntap Button_ad\nwait for Sheet\nwait for no Sheet\nwait 1\nexpect "
               "no Button_ad"));
    EXPECT_NEAR(gold.GetLifeLeftSecs(), left - SurpriseChestInfo::GetChestAdDecreaseTime(), 60);
    ASSERT_TRUE(Script("tap Button_continue\nwait for Panel_shop/Text_gem\nwait 1"));
    EXPECT_EQ(done, 0);
    ASSERT_TRUE(Script("back\nwait 2"));
    EXPECT_EQ(done, 1);
    EXPECT_TRUE(gold.IsChestGot());
}

}  // namespace
