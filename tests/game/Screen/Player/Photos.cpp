/*
 * Plays the photo of a party, which is put together from 55 chips: the jigsaw where new chips
 * light up, the finished picture, and the album that pays rewards. The fixture writes the state of
 * the chips through the reader of saved records, so a test can start from any mix without playing
 * the party. Views are entered directly or through ActivityManager, and the callback count from
 * the base shows when a whole chain of panels has ended.
 */
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/Screen/Menu/Player/Photo/PhotoMenuView.h"
#include "Shared/Tools/RecordFields.h"
#include "engine/base/Files.h"
#include "tests/game/Screen/Player/Greeted.h"

namespace {

class PartyPhoto : public Greeted {
protected:
    // Runs after the constructor of the base, so this date replaces the one that was set there.
    PartyPhoto() {
        draws = true;
        Clock::Get().Fix("2027-03-20 10:00:00");  // the party is long over
    }
    static ChapterInfo& Party() { return *PlayerLists::GetChapterList()->chapter(1380); }
    static PhotoMenuView& Album() { return *Views().GetPhotoMenuView(); }
    // Builds one saved row: the party's id, 55 chip states and a closing 0. Chips named in others
    // get their own state and the rest get most. With {17, kChipWon} and kChipShown, chip 17 is
    // won and the other 54 are shown.
    static void SetChips(ChapterPhoto::EChip most, const std::map<int, ChapterPhoto::EChip>& others) {
        std::string record = "[{1380";
        for (int chip = 0; chip < 55; ++chip)
            record += "," + std::to_string(others.contains(chip) ? others.at(chip) : most);
        // The id has to be read off first, because the photo's own fields begin with the first
        // chip. The comma operator guarantees that order.
        RecordFields::ReadRows(record + ",0}]", [](RecordFields& fields) {
            fields.NextInt(), Party().ChapterPhoto::Fields(fields);
        });
    }
};

TEST_F(PartyPhoto, NewChipsLightUpColumnByColumnAndLaterAtTheFirstShowing) {
    using enum ChapterPhoto::EChip;
    // A chip 0 that is still locked stands for the first showing, which takes 5 seconds longer
    // before the new chips light up.
    for (const auto& [first_chip, start] : {std::pair{kChipShown, 0.5f}, std::pair{kChipLocked, 5.5f}}) {
        SetChips(kChipLocked, {{0, first_chip}, {3, kChipWon}, {13, kChipWon}});
        ASSERT_TRUE(Album().EnterPhotoInfoWithJudge(Party(), count));
        // Stops 0.1 seconds before the first change. With a start of 0.5 the checks fall at 0.4,
        // 0.7 and 1.2 seconds: nothing lit, then chip 13, then chip 3 as well.
        Play(start - 0.1f);
        EXPECT_TRUE(Party().IsPhotoChipNewUnlock(13));
        Play(0.3f);
        EXPECT_TRUE(Party().IsPhotoChipUnlock(13));
        EXPECT_TRUE(Party().IsPhotoChipNewUnlock(3));
        Play(0.5f);
        EXPECT_TRUE(Party().IsPhotoChipUnlock(3));
        // A back key during the showing does not close the panel. Button_go appears half a second
        // later, and from then on the key works.
        EXPECT_TRUE(Script(
            "back\nexpect no Panel_photo_info/Button_go\nwait 0.5\nexpect Panel_photo_info/Button_go"));
        EXPECT_TRUE(Files::Get().FileExists(Party().GetChapterPhotoDynamicIconPath()));
        ASSERT_TRUE(Script("wait 1.5\nback\nwait for no Panel_photo_info"));
    }
    EXPECT_EQ(closes, 2);
}

TEST_F(PartyPhoto, TheLastChipLeadsToThePictureWhichIsKeptAndShared) {
    SetChips(ChapterPhoto::kChipShown, {{17, ChapterPhoto::kChipWon}});
    ASSERT_TRUE(ActivityManager::CheckPhotoComplete(count));
    // The jigsaw gives way to the finished picture, from which the player saves and shares.
    // Closing the share panel leads back to the picture, so the callback has not run yet.
    ASSERT_TRUE(Script(R"(sheets confirm
        wait 2.9
        back
        wait for Panel_photo_complete
        expect no Panel_photo_info
        wait 1
        tap Image_take_photo
        wait for "The picture was saved."
        wait 1
        tap Panel_photo_shared/Image_send
        called sendImageFile "LarderfellPhoto.png"
        back
        wait for no Panel_photo_shared)"));
    EXPECT_EQ(closes, 0);
    ASSERT_TRUE(Script("back\nwait for no Panel_photo_complete"));
    EXPECT_EQ(closes, 1);
    EXPECT_TRUE(Party().is_photo_complete());
}

TEST_F(PartyPhoto, TheLastChipNeedsNoJigsaw) {
    SetChips(ChapterPhoto::kChipShown, {{17, ChapterPhoto::kChipWon}});
    // With this size in the table the finished picture comes up without the jigsaw before it.
    Modify(*StaticChapterTbl::SharedStaticChapterTbl(), R"([{"ID": 1380, "PhotoSize": "{11,5}"}])");
    ASSERT_TRUE(ActivityManager::CheckPhotoComplete(count));
    ASSERT_TRUE(Script("wait for Panel_photo_complete\nback\nwait for no Panel_photo_complete"));
    EXPECT_EQ(closes, 1);
    // The photo is complete now, so there is nothing more to show and the check declines.
    EXPECT_FALSE(ActivityManager::CheckPhotoComplete(count));
}

TEST_F(PartyPhoto, AfterItsPartyGoOffersTheNextLevelOverTheJigsaw) {
    SetChips(ChapterPhoto::kChipLocked, {{0, ChapterPhoto::kChipShown}});
    // After an extra chance the game shows the won piece with such a callback, and leaves the party.
    const Callback leave_party = [this] {
        // The party is cleared before the count, so by the time the closing is counted no party is
        // being played.
        ActivityManager::ClearCurPlayParty();
        count();
    };
    ASSERT_TRUE(Album().EnterPhotoInfoMenu(Party(), leave_party));
    // Go prepares level 2 as an extra chance of the party, with the jigsaw still open underneath.
    ASSERT_TRUE(Script("tap Panel_photo_info/Button_go\nwait 2"));
    EXPECT_TRUE(ActivityManager::IsCurPlayPartyExtraChance());
    EXPECT_EQ(Runtime().enter_level_id_, 2);
    // Backing out of the level also ends the party that Go had set. The jigsaw remains and needs
    // its own back key before the callback runs.
    ASSERT_TRUE(Script("back\nwait 2"));
    EXPECT_FALSE(ActivityManager::IsCurPlayParty());
    ASSERT_TRUE(Script("back\nwait 2\nback\nwait for no Panel_photo_info"));
    EXPECT_EQ(closes, 1);
}

TEST_F(PartyPhoto, TheAlbumPaysTheRewardsOfAPhotoBeforeItShowsIt) {
    SetChips(ChapterPhoto::kChipShown, {});
    ASSERT_TRUE(Album().EnterPhotoListMenu(count, true));
    ASSERT_TRUE(Script("wait 1\nexpect no Panel_photo2\nexpect no Panel_photo_list/Image_arrow_right"));
    // Eleven rewards are due on a full photo, and each tap on it pays one and returns to the list.
    // The twelfth tap, below, is the first to show the picture.
    for (int reward = 0; reward < 11; ++reward)
        ASSERT_TRUE(
            Script("tap Panel_photo1\ntap Panel_reward/Button_get\nwait for Panel_photo_list\nwait 1"))
            << reward;
    EXPECT_EQ(closes, 0);
    ASSERT_TRUE(
        Script("tap Panel_photo1\nwait for Panel_photo_complete\nwait 1\nback\nwait 1\nback\nwait for no "
               "Panel_photo_list"));
    EXPECT_EQ(closes, 1);
}

}  // namespace
