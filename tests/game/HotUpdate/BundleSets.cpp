// A city's bundles in the whole game, through the publisher's downloader and from the host's servers.
#include <gtest/gtest.h>

#include "HotUpdate/BundleInstall.h"
#include "HotUpdate/ZRHotUpdater.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "tests/game/HotUpdate/SlimGame.h"
#include "tests/game/HotUpdate/Zip.h"

namespace {

// Bundle 12 holds the city itself and depends on bundle 5. The city counts as there once both are
// installed, so the tests bring the two in different orders.
constexpr int kCity = 2, kCityBundle = 12, kShared = 5;

class BundleSets : public SlimGame {
protected:
    void SetUp() override {
        Deliver("bundles");
        // Stays on the title: the map fetches the rest of a city as soon as a part of it is on its way.
        ASSERT_TRUE(StartToTitle());
        // Waits for the downloads that the game starts by itself.
        ASSERT_TRUE(Until([] {
            return std::ranges::none_of(Updater().GetBundleDownloaders(), [](auto* it) {
                // This relies on the order of the State enumerators: a downloader whose state lies
                // below Downloading does not hold up the wait, while one at or beyond it must be
                // done first.
                return it->state() >= ZRBundleDownloader::State::Downloading && !it->is_done();
            });
        }));
        // Added after the game's own downloads have settled, so that `completed` starts empty and
        // holds what the test itself caused.
        listener = ZREventDispatcher::AddEventListener(
            ZREventDispatcher::BUNDLE_CHAPTER_COMPLETE,
            [this](void* map) { completed.push_back(static_cast<MapInfo*>(map)->id()); });
    }
    // The listener captures `this`, so it has to go before the fixture does.
    void TearDown() override { ZREventDispatcher::RemoveEventListener(listener); }

    static ZRHotUpdater& Updater() { return *ZRHotUpdater::SharedUpdater(); }
    static ZRHotUpdaterController& Bundles() { return *ZRHotUpdaterController::SharedController(); }
    static DownloaderSet City() { return Bundles().GetBundleDownloadersWithChapterId(kCity); }
    static void AskForCity() { Bundles().HandleDownloaderStartDownloadWithChapterId(kCity, {}, true, false); }
    static bool IsThere() { return Bundles().ExistChapter(kCity, false); }
    // Looks at the files on the disk instead of a downloader's state: the bundle is whole when
    // none of the files that the manifest lists for it is missing from the local path.
    static bool IsWhole(int id) {
        return BundleInstall::MissingFiles(*Updater().bundles_manifest()->bundle(id),
                                           ZRHotUpdater::GetLocalPath())
            .empty();
    }
    bool GoToMap() {
        SkipFirstLevel();
        return Script("tap Button_start\nwait for GameMap\nwait for no Loading\nwait 2");
    }
    // Goes past the controller straight to one downloader, so the dependency is not asked for
    // along with it. Without `installs` the download rests in the pending state and would never be
    // done, hence the two different ends to wait for.
    bool FetchAlone(int id, bool installs) {
        ZRBundleDownloader* downloader = Updater().GetBundleDownloader(id);
        downloader->is_auto_shift = installs;
        downloader->StartDownload(true);
        return Until([=] { return installs ? downloader->is_done() : downloader->is_pending(); });
    }

    EventDispatcher::Handle listener;
    // Ids of the completed maps in the order of the events. A city reported twice would stand here
    // twice, which the comparisons with a single id would catch.
    std::vector<int> completed;
};

TEST_F(BundleSets, ACityIsCompletedByTheDependencyThatComesLastAndStaysAfterARestart) {
    // The usual order is turned round: bundle 12 comes first and its dependency 5 last, so it is
    // the install of 5 that has to notice that the city is now complete.
    ASSERT_TRUE(FetchAlone(kCityBundle, true)) << "before any city is loaded";
    ASSERT_TRUE(GoToMap());
    EXPECT_FALSE(IsThere());
    EXPECT_TRUE(completed.empty());
    ASSERT_TRUE(FetchAlone(kShared, true));
    EXPECT_TRUE(IsThere());
    EXPECT_TRUE(PlayerLists::GetMapList()->map(kCity)->bundle_installed);
    EXPECT_EQ(completed, std::vector{kCity});

    // Stands in for a restart within the same process: the updater is dropped and set up again, so
    // what it knows afterwards has to come from what was stored.
    ZRHotUpdater::Purge();
    Updater().Init();
    Updater().Check();
    EXPECT_TRUE(IsThere());
    EXPECT_FALSE(City().is_valid());
}

TEST_F(BundleSets, WhatIsPendingIsInstalledAndTheRestFetched) {
    // Bundle 5 is downloaded but not installed. The request that follows has to install it without
    // a further step by the test, and download bundle 12 as well.
    ASSERT_TRUE(FetchAlone(kShared, false));
    AskForCity();
    EXPECT_TRUE(Until(IsThere));
}

TEST_F(BundleSets, ProgressCountsTheDependencyAndRisesOnASlowServer) {
    const ZRBundlesManifest& manifest = *Bundles().GetValidBundleManifest();
    // Nothing of the city has been asked for yet, so despite its name this gives the full amount
    // to load, the sizes of both bundles together.
    EXPECT_EQ(Bundles().GetTotalDownloadedBytesWithChapterId(kCity),
              manifest.bundle(kCityBundle)->size + manifest.bundle(kShared)->size);
    // Slows the transfer so that the polling below sees values in between. On a quick server the
    // list could jump from the start to 100.
    ASSERT_TRUE(Script("server all slow 3000"));
    AskForCity();
    std::vector<float> seen;
    ASSERT_TRUE(Until([&] {
        // The percentage is noted before the check for the city, so the last value is the one seen
        // at the moment the city is there, and it must already be 100.
        seen.push_back(Bundles().GetDownloadedPercentageWithChapterId(kCity));
        return IsThere();
    }));
    // Equal neighbours pass, as between two polls nothing may have arrived. A drop, such as 40
    // followed by 0 when the second bundle begins, would fail.
    EXPECT_TRUE(std::ranges::is_sorted(seen));
    EXPECT_TRUE(std::ranges::any_of(seen, [](float percent) { return percent > 30 && percent < 90; }));
    EXPECT_EQ(seen.back(), 100);
}

TEST_F(BundleSets, ServersThatCutOffOrLackTheFileGiveWayToTheNext) {
    ASSERT_TRUE(Script("server 1 cut 100000\nserver 2 missing"));
    AskForCity();
    ASSERT_TRUE(Until(IsThere));
    EXPECT_TRUE(IsWhole(kCityBundle) && IsWhole(kShared));
    EXPECT_TRUE(Script("called server3 \"bundle_12\""));
}

TEST_F(BundleSets, AFailedDownloadInstallsNothingAndANewTryWorks) {
    // One entry is a table that the bundle does not list, the other leads out of the folder. Were
    // this archive unpacked, the `data` folder checked for below would appear.
    disk.Put("other.zip", Zipped({{"data/constant_tbl.json", "[]"}, {"../settings.db", "x"}}));
    for (const std::string& trouble :
         {std::string("down"), std::string("missing"), std::string("wrong"), "wrong " + disk / "other.zip"}) {
        ASSERT_TRUE(Script("server all " + trouble));
        AskForCity();
        // Both bundles have to end in an error. The next round then asks again from that state, so
        // the loop also shows that a failure does not block a new request.
        ASSERT_TRUE(Until([] { return City().is_all_error(); })) << trouble;
        EXPECT_FALSE(Files::Get().FileExists("layout/map/city_2.json")) << trouble;
        EXPECT_FALSE(Files::Get().FolderExists(ZRHotUpdater::GetLocalPath() + "data")) << trouble;
        EXPECT_FALSE(Files::Get().FileExists(ZRHotUpdater::GetTmpPath() + "bundle_12.zip")) << trouble;
    }
    // With one good server, three tries are enough.
    ASSERT_TRUE(Script("server 2 normal"));
    // The servers other than the second still hand out the archive of the last round, so a try may
    // end in an error. The loop stops early once the city is there.
    for (int tries = 0; tries < 3 && !IsThere(); ++tries) {
        AskForCity();
        ASSERT_TRUE(Until([] { return City().is_all_error() || IsThere(); }));
    }
    EXPECT_TRUE(IsThere() && IsWhole(kCityBundle));
}

TEST_F(BundleSets, ADownloaderThatFallsSilentFailsTheDownloadButOneThatIsSlowDoesNot) {
    const std::string answer = "answer createDownloadTaskWithOutputDir ";
    ASSERT_TRUE(Script("server all slow 0"));
    for (const char* silence : kSilences) {
        ASSERT_TRUE(Script(answer + silence));
        AskForCity();
        ASSERT_TRUE(City().is_all_downloading()) << silence;
        OutwaitSilence();
        // Waiting out the silence has to turn the whole set from downloading to error, which also
        // leaves it ready for the request of the next round.
        ASSERT_TRUE(City().is_all_error()) << silence;
    }

    ASSERT_TRUE(Script(answer + "normal\nserver all slow 1"));
    ZRBundleDownloader& city = *Updater().GetBundleDownloader(kCityBundle);
    // The loop above left this downloader in an error, so it is put back to the checked state
    // before it is started directly.
    city.ForceSetCheckDone();
    city.StartDownload(true);
    ASSERT_TRUE(Until([&] { return city.current_bytes() > 0; }));
    // Four thirds of the patience pass in total, more than a silence may last. Bytes arrive in
    // each third, so the download survives only if progress starts the watch anew.
    for (int third = 0; third < 4; ++third) {
        const int before = city.current_bytes();
        Skip(SilenceWatch::kPatienceSecs / 3);
        ASSERT_TRUE(Until([&] { return city.current_bytes() > before + 20000; }));
    }
    EXPECT_TRUE(city.is_downloading());
}

TEST_F(BundleSets, AnswersThatComeLateOrTwiceInstallTheCityOnce) {
    ASSERT_TRUE(GoToMap() && Script("answer createDownloadTaskWithOutputDir late 3"));
    ASSERT_TRUE(FetchAlone(kShared, true));
    // With the first server lacking the file, a failure is answered twice here as well as the
    // success that follows from another server.
    ASSERT_TRUE(Script("answer createDownloadTaskWithOutputDir twice\nserver 1 missing"));
    ASSERT_TRUE(FetchAlone(kCityBundle, true));
    // Leaves time for the second answers, and for a watch that was not stopped, to do harm before
    // the result is checked.
    OutwaitSilence();
    EXPECT_TRUE(City().is_all_done() && IsWhole(kCityBundle));
    EXPECT_EQ(completed, std::vector{kCity});
}

TEST_F(BundleSets, MobileDataIsUsedOnlyAfterAYes) {
    const auto ask = [] { Bundles().AskDownloaderStartDownloadWithChapterId(kCity, {}, true, false, false); };
    ASSERT_TRUE(GoToMap() && Script("network mobile"));
    ask();
    ASSERT_TRUE(Script("wait 1\ntap Button_no\nwait 1"));
    // A refusal leaves the downloaders merely checked, neither started nor failed, so the same
    // question can be asked again.
    EXPECT_TRUE(City().is_all_check_done());
    ask();
    ASSERT_TRUE(Script("tap Button_yes"));
    ASSERT_TRUE(Until(IsThere));
    EXPECT_EQ(completed, std::vector{kCity}) << "once, though two bundles came";
}

}  // namespace
