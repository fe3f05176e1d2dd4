/*
 * Plays the whole game to its title and checks which downloaded packs the stored list keeps. One
 * test writes the list record by hand, the other lets an answer of the host supply the packs. Both
 * call Initialize on the list and then compare the record's text, which shows what was dropped.
 */
#include "Core/Names/RecordIds.h"
#include "Implementary/Data/Dynamic/HotUpdate/HotUpdateList.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "engine/base/Files.h"
#include "engine/base/HostAnswers.h"
#include "tests/game/WholeGame.h"

namespace {

using SavedPacks = WholeGame;

TEST_F(SavedPacks, OnlyThisBuildsNewestAreKeptAndInstalledOnesAreFoundAgain) {
    ASSERT_TRUE(StartToTitle());
    Records().SetStringRecord(
        RecordId::kHotContents,
        "[{2_asset-pack-map3_1,,0}|{2_asset-pack-map3_4,/gone/,1}|{5086_asset-pack-data,,1}|{2_x/../..,,0}]");
    HotUpdateList& list = *User().GetHotUpdateList();
    list.Initialize();
    // Of the four entries one is left. Revision 1 gives way to revision 4 of the same map, and the
    // path /gone/ with its 1 comes back as an empty path with 0, so map 3 needs its update again.
    ASSERT_EQ(Records().GetStringRecord(RecordId::kHotContents), "[{2_asset-pack-map3_4,,0}]");
    EXPECT_TRUE(list.IsNeedHotUpdateWithType(HotContentMap, 3));

    disk.Put("packs/2_asset-pack-map3_4/assets/harbour.txt", "here");
    list.GetHotUpdateItemWithKey("2_asset-pack-map3_4")->SaveFilePath(disk / "packs");
    list.SaveHotUpdateInfos();
    const std::string folder = disk / "packs/2_asset-pack-map3_4/assets/";
    // The folder must already be a search path here, or the removal fails. Once it is gone, only
    // the second Initialize can make the plain name harbour.txt readable again.
    ASSERT_TRUE(Files::Get().RemoveSearchPath(folder));
    list.Initialize();
    EXPECT_FALSE(list.IsNeedHotUpdateWithType(HotContentMap, 3));
    EXPECT_EQ(Files::Get().Read("harbour.txt"), "here");
    Files::Get().RemoveSearchPath(folder);
}

// Only the newest revision is fetched. Its files are found before those of an installed older one.
TEST_F(SavedPacks, OfTwoRevisionsTheNewerOneCounts) {
    ASSERT_TRUE(StartToTitle());
    ASSERT_TRUE(Script("answer RemoteResources never"));
    StaticHotUpdateTbl& table = *StaticHotUpdateTbl::SharedStaticHotUpdateTbl();
    User().are_hot_contents_off_ = false;
    table.Load();
    HostAnswers::Get().Answer("HotUpdate", "onRemoteResources",
                              {true, R"(["2_asset-pack-map3_1", "2_asset-pack-map3_4"])"});
    Play(0.1f);
    HotUpdateList& list = *User().GetHotUpdateList();
    list.Initialize();
    EXPECT_EQ(Records().GetStringRecord(RecordId::kHotContents), "[{2_asset-pack-map3_4,,0}]");
}

}  // namespace
