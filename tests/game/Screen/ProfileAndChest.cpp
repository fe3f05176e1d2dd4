// The menu of the player's profile.
#include "Core/Names/RecordIds.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "tests/game/WholeGame.h"

namespace {

// Starts the whole game and goes to the map before each test. The script runs only if the map was
// reached.
class ProfileAndChest : public WholeGame {
protected:
    void SetUp() override { ASSERT_TRUE(StartToMap() && Script("ledger")); }
};

TEST_F(ProfileAndChest, OnlyASavedChoiceIsKept) {
    const GameGuildManager& own = *RuntimeManagers::SharedGuildManager();
    // Picks the second avatar but leaves by the close button, so the choice must be dropped: the
    // icon is still avatar1.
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
    // The stored record is checked as well as the manager, since only the record outlives the
    // game. Its end must carry the new name and avatar3.
    EXPECT_TRUE(Records()
                    .GetStringRecord(RecordId::kGuildOwnUser)
                    .ends_with("," + own.CurrentUserName() + ",avatar3,1,,0,1,0,0,0}"));

    ASSERT_TRUE(
        Script("tap Image_friend_icon\ntap Image_frame_page_tab\ntap "
               "Button_save\nwait for no Panel_user_info"));
    // Saving from the tab of frames changes the last value from 0 to 1 and must leave the avatar
    // saved before as it was.
    EXPECT_TRUE(Records().GetStringRecord(RecordId::kGuildOwnUser).ends_with(",avatar3,1,,0,1,0,0,1}"));
}

}  // namespace
