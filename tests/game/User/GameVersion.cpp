/*
 * Checks how the running build is compared with the version in the records and with those the
 * online parameters name. At a start, both stored versions are read first, then UpdateVersionCode
 * takes the build's text and CheckVersionUpdate decides between an update and a new player.
 * Versions are compared as numbers: 3.77 is 377, or 3770 with a third digit.
 */
#include "tests/game/User/PlayerFixture.h"

namespace {

using GameVersionTest = PlayerFixture;
const char kBuild[] = "v 3.77.5086.2.2";

TEST_F(GameVersionTest, TheFirstStartOfANewerVersionIsAnUpdate) {
    Records().SetStringRecord(1, "v 3.76.5000.2.2");
    // A start version in record 46 marks a player who was here before. The next test leaves it
    // empty, and there the same calls make a new user and write 377.
    Records().SetIntRecord(46, 300);
    User().ReadVersionCode();
    User().ReadUsrStartVersionNumber();
    EXPECT_TRUE(User().UpdateVersionCode(kBuild));
    User().CheckVersionUpdate();
    EXPECT_TRUE(User().is_version_updated_);
    EXPECT_EQ(User().GetPreVersionNumber(), 376);
    EXPECT_EQ(User().GetCurVersionNumber(), 377);

    Restart();
    User().ReadVersionCode();
    User().ReadUsrStartVersionNumber();
    EXPECT_FALSE(User().UpdateVersionCode(kBuild)) << "the second start is none";
    EXPECT_FALSE(User().HasPreVersionNumber());
    EXPECT_FALSE(User().is_version_updated_);
}

TEST_F(GameVersionTest, ANewPlayerStartsWithThisVersion) {
    User().ReadVersionCode();
    User().ReadUsrStartVersionNumber();
    EXPECT_TRUE(User().UpdateVersionCode(kBuild));
    User().CheckVersionUpdate();
    EXPECT_TRUE(User().is_new_user_);
    EXPECT_FALSE(User().is_version_updated_);
    EXPECT_EQ(Records().GetIntRecord(46), 377);
    EXPECT_TRUE(User().IsNewUserForVersion(377));
    EXPECT_FALSE(User().IsNewUserForVersion(378));
}

TEST(GameVersion, FormatsTheStoresNumbers) {
    // The first four digits count: one, then two, then one. So 12345 loses its 5, small numbers
    // are filled up with zeros and a negative one counts as 0.
    const std::pair<int, const char*> cases[] = {
        {3770, "3.77.0"}, {5, "0.00.5"}, {12345, "1.23.4"}, {-1, "0.00.0"}};
    for (const auto& [number, text] : cases) EXPECT_EQ(GameVersion::FormatVersionCode(number), text);
}

TEST_F(GameVersionTest, TheStoreOfTheBuildTellsOfANewVersion) {
    SetChannel("isAmazonChannel");
    HostCalls::Get().Register("Common", "GetGameVersionCode", [](const auto&) { return Value(3770123); });
    EXPECT_FALSE(User().HasNewVersion());
    SetOnline(67, OnlineParamInt, "3771");
    EXPECT_FALSE(User().HasNewVersion()) << "another store's";
    // The host's 3770123 compares as 3770. 3771 is therefore newer, but both are 3.77, so only
    // 3780 further down makes a big version.
    SetOnline(68, OnlineParamInt, "3771");
    EXPECT_TRUE(User().HasNewVersion());
    EXPECT_FALSE(User().HasNewBigVersion());
    EXPECT_FALSE(User().TapTapHasNewVersion());
    EXPECT_EQ(User().GetLastVersionCode(), "3.77.1");
    SetOnline(68, OnlineParamInt, "3780");
    EXPECT_TRUE(User().HasNewBigVersion());
}

TEST_F(GameVersionTest, TheLastPieceOfThePlatformsNameDoesNotCount) {
    // The 5086 doesn't enter the number: 3 and 77 give 377, and a 0 takes the last place. A
    // required 3771 is then already too high.
    User().game_version_ = "3.77.5086";
    EXPECT_EQ(User().GetCurVersionNumberNew(), 3770);
    EXPECT_TRUE(User().IsSupportCurVersion());
    SetOnline(100, OnlineParamInt, "3771");
    EXPECT_FALSE(User().IsSupportCurVersion());
}

}  // namespace
