/*
 * Edits the player's name, head and frame in the profile panel and compares the stored record with
 * the pictures in the HUD. Tests either write a record and load it into the guild members, or
 * begin with the one the game has made, then open the panel, pick cells and save or go back. The
 * stored text shows what was kept, while the HUD's file names show what the player sees, also
 * after a restart. Other tests change the static head table or the network state to check which
 * heads are offered and which message is given.
 */
#include "Core/Names/RecordIds.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildUserList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/StaticHeadTbl.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Menu/GameGuild/GuildErrors.h"
#include "Implementary/Screen/Menu/Social/GuildUserEditMenuView.h"
#include "engine/run/Sight.h"
#include "engine/widgets/ImageView.h"
#include "tests/game/Screen/System/SystemMenus.h"

namespace {

class ProfileEditor : public SystemMenus {
protected:
    using Tab = GuildUserEditMenuView::PageTab;
    void SetUp() override { ASSERT_TRUE(OnChannel::StartOn("") && ReachTheHud()); }

    bool Open(Tab tab = Tab::Head) {
        // Counts the panel's closings, which tells a save that goes on to its opener from one that
        // merely hides the panel.
        return Views().GetGuildUserEditMenuView()->EnterEditUserInfoMenu([this] { ++closed; }, false, tab) &&
               Script("wait 1");
    }
    bool Save() { return Script("tap Button_save\nwait for no Panel_user_info\nwait 1"); }
    static std::string Stored() { return Records().GetStringRecord(RecordId::kGuildOwnUser); }
    static void StartWith(const std::string& record) {
        // Writing the record isn't enough: the members in memory keep the old user until they are
        // initialized from it.
        Records().SetStringRecord(RecordId::kGuildOwnUser, record);
        GuildMembers().InitializeUserInfo();
    }
    static std::string InTheHud() {
        // Joins the icon's file and then the frame's, with a space after each, so one comparison
        // covers both pictures and their order. A picture shown twice would appear twice and fail
        // it.
        std::string files;
        for (const char* name : {"Image_friend_icon", "Image_friend_icon_frame"})
            for (const Node* image : FindVisible(name))
                files += dynamic_cast<const ImageView&>(*image).File() + " ";
        return files;
    }
    static IntList Cells() {
        IntList ids;
        // The tag holds the head's id, so the list gives the order on screen.
        for (const Node* cell : FindVisible("Cell")) ids.push_back(cell->Tag());
        return ids;
    }

    int closed = 0;
};

TEST_F(ProfileEditor, ANameAHeadAndAFrameShowInTheHudAlsoAfterARestart) {
    User().user_area_code_ = "us";
    StartWith("");
    // Cell 2 is tapped but the panel is left with back, so the pick must not reach the record; the
    // head field stays empty below.
    ASSERT_TRUE(Script("tap Image_friend_icon\ntap Cell[2]\nwait 1\nback\nwait for no Panel_user_info"));
    const std::string first_name = Guilds().CurrentUserName();
    EXPECT_EQ(Stored(), "{,us," + first_name + ",,1,,0,1,0,0,0}") << "only the name that he was given";

    ASSERT_TRUE(Script("tap Image_friend_icon\ntap Button_dice\ntap Cell[3]") && Save());
    const std::string name = Guilds().CurrentUserName();
    EXPECT_NE(name, first_name);
    EXPECT_EQ(Stored(), "{,us," + name + ",avatar3,1,,0,1,0,0,0}");
    EXPECT_EQ(InTheHud(), Heads().head_infos(3)->GetIconRes()->file() + " icon/frame-wood.png ");

    // One head and one frame are picked on different pages before a single save, which has to keep
    // both.
    ASSERT_TRUE(Script("tap Image_friend_icon\ntap Cell[4]\ntap Image_frame_page_tab\ntap Cell[2]\n"
                       "wait for \"Herb frame for your portrait.\"") &&
                Save());
    EXPECT_EQ(Stored(), "{,us," + name + ",avatar4,1,,0,1,0,0,5}") << "what was picked on either page";
    const std::string head = Heads().head_infos(4)->GetIconRes()->file();
    EXPECT_EQ(InTheHud(), head + " icon/frame-herb.png ");

    ASSERT_TRUE(Restart() && ReachTheHud());
    EXPECT_EQ(InTheHud(), head + " icon/frame-herb.png ");
    EXPECT_TRUE(Open() && Script("expect TextField_name \"" + Texts().str(std::stoi(name)) + "\""));
}

TEST_F(ProfileEditor, OnlyAPresetNameStays) {
    // The accepted names run from 600114 to 600348, both included. The numbers just outside and a
    // free text are replaced when the panel is opened and left.
    for (const auto& [name, stays] : {std::pair{"600114", true},
                                      {"600348", true},
                                      {"600113", false},
                                      {"600349", false},
                                      {"Ann", false}}) {
        StartWith(std::string("{,us,") + name + "}");
        ASSERT_TRUE(Open() && Script("back\nwait 1"));
        EXPECT_EQ(Guilds().CurrentUserName() == name, stays) << name;
    }
}

TEST_F(ProfileEditor, ASaveClosesAndGoesOnAlsoWithoutAFrameToStore) {
    StartWith("{,us,600120,avatar99,1,,0,1,0,0,4}");  // the player owns neither avatar99 nor frame 4
    // Nothing is selected on either page since the player owns neither item. Saving must still
    // close the panel, call back, and leave the record as it was.
    ASSERT_TRUE(Open(Tab::Frame) && Script("expect no Image_selected") && Save());
    ASSERT_TRUE(Open() && Script("expect no Image_avatar_selected") && Save());
    EXPECT_EQ(closed, 2);
    EXPECT_EQ(Stored(), "{,us,600120,avatar99,1,,0,1,0,0,4}");
}

TEST_F(ProfileEditor, SpecialHeadsStandInFrontAndOneShowsBeforeItIsOwned) {
    std::string rows;
    for (const std::string id : {"29", "36", "44"})
        rows += R"(,{"IsOpen": 0, "ShopItemID": 314112, "IconID": 1901, "OpenData": "2020|1|1", "ID": )" +
                id + "}";
    // Each row begins with a comma, so substr(1) drops the first one to make a valid JSON array.
    SetRows(*StaticHeadTbl::SharedStaticHeadTbl(), "[" + rows.substr(1) + "]");
    HeadList& heads = Heads();
    heads.Initialize();
    // Gives the ids that stand before head 1, the first ordinary head. The panel is opened anew on
    // each call, so it shows the current purchases.
    const auto front = [&] {
        EXPECT_TRUE(Open());
        IntList ids = Cells();
        EXPECT_TRUE(Script("back\nwait 1"));
        return IntList(ids.begin(), std::ranges::find(ids, 1));
    };
    // Head 44 is offered although nobody has bought it, while 29 and 36 appear once they are
    // owned.
    EXPECT_EQ(front(), IntList{44});
    for (int id : {29, 36}) heads.SetHeadPurchase(id);
    EXPECT_EQ(front(), (IntList{44, 36, 29}));
    User().anti_addiction_user_id_ = "of China";
    EXPECT_EQ(front(), IntList{44});

    // The locked head can be tapped but hides the save button. Leaving and saving again keeps
    // avatar1, so the locked pick has not stuck.
    ASSERT_TRUE(Open() && Script("expect Cell[1]/Image_lock\ntap Cell[1]\ntap Button_ok\nwait 1"));
    ASSERT_TRUE(Script("expect no Button_save\nback\nwait 1") && Open() && Save());
    EXPECT_EQ(Guilds().CurrentUserIcon(), "avatar1");
    heads.SetHeadPurchase(44);
    ASSERT_TRUE(Open() && Script("expect no Cell/Image_lock\ntap Cell[1]") && Save());
    EXPECT_EQ(Guilds().CurrentUserIconID(), 44);
}

TEST_F(ProfileEditor, ARefusalIsPutInThePlayersWordsAndOfflineIsAlwaysTheReason) {
    // The same refusal gives text 600070 while online and text 9 once the network is off. A
    // refusal without words of its own gives text 8.
    GuildErrors::Say("Connection refused");
    EXPECT_TRUE(Says(600070));
    GuildErrors::Say("Out of order");
    EXPECT_TRUE(Says(8));
    Tell("network off");
    GuildErrors::Say("Connection refused");
    EXPECT_TRUE(Says(9));
}

}  // namespace
