// The store's asset packs, from the host's store and its servers.
#include "Core/Names/FeatureIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/GameObject/HotUpdate/PlayAssetManager.h"
#include "Implementary/Screen/Menu/Map/GameMapSelectView.h"
#include "tests/game/HotUpdate/SlimGame.h"

namespace {

// GetPlayAssetInfo looks a pack up by name while AskForCity2 asks by type and number, so this has
// to be the name of map 2.
const std::string kCity2 = "asset_pack_map2_chapter";

// A game installed without its larger content, which must come from the store as packs. The tests
// steer the store, its servers and the network by script and follow the status of one pack, mostly
// that of city 2.
class AssetPacks : public SlimGame {
protected:
    AssetPacks() { Deliver("packs"); }

    // Waits until the extension pack has come, which is itself a fetch. Call counts later in a
    // test therefore start at 1.
    bool Settle() { return Arrive() && Script("fetched asset_pack_extends\nwait 2"); }
    static PlayAssetManager& Store() { return *RuntimeManagers::SharedPlayAssetManager(); }
    // The result isn't success: it is false for the first request and for a pack that is complete,
    // and true when a known pack is still under way or is fetched again.
    static bool AskForCity2() { return Store().CheckPlayAssestDelivery(PlayAssetPackType_Map, 2, false); }
    // Ask for the pack first: the manager has no info for a pack nobody requested, and the pointer
    // is used here without a check.
    bool Becomes(PlayAssetInfoStatus status) {
        return Until([=] { return Store().GetPlayAssetInfo(kCity2)->status == status; });
    }
};

TEST(AssetPackNames, PartiesShareAPackInTens) {
    // A pack covers ten parties, so 3019 belongs to 3010 to 3019. Ids outside 3000 to 3099 have no
    // pack and give an empty name.
    for (const auto& [id, name] : {std::pair{2999, ""},
                                   {3000, "asset_pack_activity3000_3009_activity"},
                                   {3019, "asset_pack_activity3010_3019_activity"},
                                   {3099, "asset_pack_activity3090_3099_activity"},
                                   {3100, ""}})
        EXPECT_EQ(PlayAssetManager::GetAssetPackActivityName(id), name);
}

TEST_F(AssetPacks, ARequestFetchesAgainAfterEveryEndButTheGoodOne) {
    ASSERT_TRUE(Settle());
    // Drops the reports of the extension's download, so that the counts at the end concern city 2
    // alone.
    reports.clear();
    ASSERT_TRUE(Script("store wifi off\nserver all slow 0"));
    EXPECT_FALSE(AskForCity2()) << "the first request for a pack";
    ASSERT_TRUE(Becomes(PlayAssetInfoStatus_WAITING_FOR_WIFI));
    // Waiting for wifi isn't the store's silence, so the time limit must not turn it into a
    // failure.
    OutwaitSilence();
    EXPECT_TRUE(Becomes(PlayAssetInfoStatus_WAITING_FOR_WIFI)) << "however long that takes";
    ASSERT_TRUE(Script("store wifi on"));
    ASSERT_TRUE(Becomes(PlayAssetInfoStatus_PENDING));
    // The pack is already pending, so this request starts nothing: the 2 fetches are the extension
    // and the first request for city 2.
    EXPECT_TRUE(AskForCity2());
    ASSERT_TRUE(Script("called fetch 2 times\nstore cancel " + kCity2));
    ASSERT_TRUE(Becomes(PlayAssetInfoStatus_FAILED));

    ASSERT_TRUE(Script("server all wrong"));
    EXPECT_TRUE(AskForCity2());
    // The wrong data is noticed only after the transfer, and the city must not appear from it.
    ASSERT_TRUE(Becomes(PlayAssetInfoStatus_TRANSFERRING) && Becomes(PlayAssetInfoStatus_FAILED));
    EXPECT_FALSE(HasCity(2));

    ASSERT_TRUE(Script("server all normal"));
    EXPECT_TRUE(AskForCity2());
    ASSERT_TRUE(Becomes(PlayAssetInfoStatus_COMPLETED));
    EXPECT_TRUE(HasCity(2));
    EXPECT_FALSE(AskForCity2());
    Play(2);
    const std::string& states = reports[FeatureId::kDownloadStart];
    for (const char* state : {"353=8 354=0 355=2", "353=6 354=0 355=2", "353=5 354=0 355=2"})
        EXPECT_NE(states.find(state), states.npos) << states;
    // Each report ends in a semicolon. The two errors are the cancelled fetch and the wrong data;
    // waiting for wifi adds none.
    EXPECT_EQ(std::ranges::count(reports[FeatureId::kDownloadError], ';'), 2);
}

TEST_F(AssetPacks, AStoreThatFallsSilentIsAskedAgainUnlessThePackHasCome) {
    ASSERT_TRUE(Settle() && Script("server all slow 0"));
    const auto status = [] { return Store().GetPlayAssetInfo(kCity2)->status; };
    AskForCity2();
    ASSERT_TRUE(Becomes(PlayAssetInfoStatus_PENDING));
    // Whatever form the silence takes, it has to end in FAILED, since otherwise the next request
    // would wait for a fetch that is dead.
    for (const char* silence : kSilences) {
        ASSERT_TRUE(Script(std::string("answer fetch ") + silence));
        AskForCity2();
        OutwaitSilence();
        EXPECT_EQ(status(), PlayAssetInfoStatus_FAILED) << silence;
    }

    // Here the pack does arrive but the store never reports it. When the time limit passes, the
    // manager must look for the pack itself before it calls the fetch a failure.
    ASSERT_TRUE(Script("answer fetch never\nserver all normal\nfetched " + kCity2));
    AskForCity2();
    EXPECT_FALSE(HasCity(2));
    OutwaitSilence();
    EXPECT_EQ(status(), PlayAssetInfoStatus_COMPLETED);
    EXPECT_TRUE(HasCity(2));
}

TEST_F(AssetPacks, ASuccessWithoutAPackIsAFailure) {
    ASSERT_TRUE(Settle() && Script("answer fetch never\nserver all slow 0"));
    AskForCity2();
    // The store claims success while the servers have delivered nothing; the manager must check
    // for the pack rather than believe the message.
    ASSERT_TRUE(Script("send PlayAssetDelivery onFetchPackWithNameComplete true " + kCity2 + " completed 0"));
    Play(0.5f);
    EXPECT_EQ(Store().GetPlayAssetInfo(kCity2)->status, PlayAssetInfoStatus_FAILED);
}

TEST_F(AssetPacks, TheMapFetchesAheadByThePlayersLevel) {
    ASSERT_TRUE(Settle());
    BeginTheParty();
    Store().InitDownPack();
    // At the starting level the party's pack isn't even requested, though the party has begun; the
    // extension is the fetch that was made.
    ASSERT_TRUE(Script("called fetch \"asset_pack_extends\""));
    EXPECT_FALSE(Store().GetPlayAssetInfo(PlayAssetManager::GetAssetPackActivityName(kParty)));
    EXPECT_FALSE(HasParty());

    // Level 6 brings the party's pack and level 7 that of city 2. Each step also checks that the
    // next pack hasn't been asked for yet.
    ReachLevel(6);
    Store().InitDownPack();
    EXPECT_TRUE(Until(HasParty));
    EXPECT_FALSE(Store().GetPlayAssetInfo(kCity2));

    ReachLevel(7);
    Store().InitDownPack();
    EXPECT_TRUE(Until([] { return HasCity(2); }));
    EXPECT_FALSE(Store().GetPlayAssetInfo("asset_pack_map3_chapter"));

    const std::vector<std::string> paths = Files::Get().SearchPaths();
    // With everything in place, another call must not add the same search paths a second time.
    Store().InitDownPack();
    EXPECT_EQ(Files::Get().SearchPaths(), paths);
    // A restart begins without these paths.
    Files::Get().SetSearchPaths({});
    // Without a network the content can come only from packs already on the device, so
    // initializing has to add their paths again.
    ASSERT_TRUE(Script("network off"));
    Store().InitPlayAssetManager();
    EXPECT_TRUE(HasCity(2) && Files::Get().FileExists("scene/photo-bay.png"));
}

TEST_F(AssetPacks, TheExtensionWaitsForTheStoresServices) {
    ASSERT_EQ(TellHost("store services off"), "");
    ASSERT_TRUE(Arrive());
    // Without the store's services the check explains why nothing can be loaded. Once they are on,
    // the same check offers the download instead, and it returns true only when the pack is there.
    EXPECT_FALSE(Store().CheckExtendsInstalled(true));
    ASSERT_TRUE(Script(R"(wait for "Downloads need the store's services, which this device doesn't have."
                          tap Button_ok
                          wait 1
                          store services on)"));
    EXPECT_FALSE(Store().CheckExtendsInstalled(true));
    ASSERT_TRUE(Script("tap Button_yes\nfetched asset_pack_extends"));
    EXPECT_TRUE(Store().CheckExtendsInstalled(true));
}

TEST_F(AssetPacks, OfflineTheBusSaysSoAndFetchesNothing) {
    ASSERT_TRUE(Settle());
    // The one fetch counted is the extension's from Settle, so the tap on the bus added none.
    EXPECT_TRUE(Script(R"(network off
                          tap Image_entrance
                          wait for "No connection. Please check your network and try again."
                          called fetch 1 times)"));
    EXPECT_NE(reports[FeatureId::kDownloadError].find("354=20000"), std::string::npos);
}

TEST_F(AssetPacks, ThePickerAsksForNoDownloadOfAClosedCity) {
    ASSERT_TRUE(Settle());
    Views().GetGameMapSelectView()->EnterMapSelect();
    EXPECT_TRUE(Script("wait 1\ntap \"Coral Bay\"\nwait 1\nexpect no Button_yes"));
    // Opening the city is the only change between the two taps, so it alone decides whether a
    // download is offered.
    PlayerLists::GetMapList()->map(2)->is_open = true;
    EXPECT_TRUE(Script("tap \"Coral Bay\"\nwait for Button_yes"));
}

TEST_F(AssetPacks, AFullPackageFetchesNothing) {
    // The root now holds the complete content, and the host is registered anew for it. Both must
    // happen before the start, which otherwise would find the slim game and fetch the extension.
    Files::Get().SetRoot(std::filesystem::absolute("build/content"));
    RegisterHost({.headless = true, .channel = "GooglePlay"});
    ASSERT_TRUE(StartToMap());
    EXPECT_TRUE(Store().CheckExtendsInstalled(true) && HasCity(3));
    EXPECT_TRUE(Script("called fetch 0 times"));
}

}  // namespace
