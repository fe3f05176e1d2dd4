// The updater and its downloaders without the game, on small bundles and a server of the test's own.
#include <gtest/gtest.h>

#include <mutex>

#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "HotUpdate/ZRBundleZipDownloader.h"
#include "HotUpdate/ZRHotUpdater.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "HotUpdate/ZRKVStore.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/System/ConfigBundleTbl.h"
#include "engine/base/Settings.h"
#include "tests/MainThread.h"
#include "tests/TempRoot.h"
#include "tests/engine/net/LoopbackServer.h"
#include "tests/game/HotUpdate/Zip.h"

namespace {

using Events = ZREventDispatcher;
using State = ZRBundleDownloader::State;

// Publishes small bundles and lets the real updater fetch them. Offer makes the manifest entry and
// serves the files, Launch writes all entries into the package's manifest and starts the updater
// over, Download brings a bundle to Pending, and Shift installs it. An Offer therefore takes
// effect in the updater only at the next Launch. Events are collected in heard in the order they
// come, and the remotes that were asked in asked.
class BundleUpdater : public testing::Test {
protected:
    BundleUpdater() {
        Files::Get().SetWritablePath(disk.Path());
        Settings::Get().Open(disk / "settings.db");
        // The three remotes are one server under different first letters. Answer reads that
        // letter, so a test can break each remote separately and see from "aab" which were asked,
        // and in what order.
        SetRemotes({server / "a/", server / "b/", server / "c/"});
        for (const char* event :
             {Events::BUNDLE_DOWNLOAD_START, Events::BUNDLE_DOWNLOAD_SUCCESS, Events::BUNDLE_DOWNLOAD_FAILED,
              Events::BUNDLE_DOWNLOAD_FAILURE_FATAL, Events::BUNDLE_INSTALL_START,
              Events::BUNDLE_UNCOMPRESS_SUCC, Events::BUNDLE_UNCOMPRESS_FAIL, Events::BUNDLE_DELETE_FILE,
              Events::BUNDLE_INSTALL_DONE})
            listeners.push_back(
                Events::AddEventListener(event, [this, event](void*) { heard.push_back(event); }));
    }
    // Downloads stop first, and events still in the queue are delivered while their listeners
    // exist. Only then are the listeners, the table, the settings and the paths put back.
    ~BundleUpdater() override {
        End();
        RunMainThreadQueue();
        for (const auto& listener : listeners) Events::RemoveEventListener(listener);
        ConfigBundleTbl::SharedConfigBundleTbl()->Clear();
        Settings::Get().Close();
        Files::Get().SetSearchPaths(old_search_paths);
        Files::Get().SetWritablePath(old_writable);
    }

    static void SetRows(TableLoader& table, const std::string& json) {
        rapidjson::Document rows;
        table.LoadTblFunc(rows.Parse(json.c_str()), false);
    }
    // The addresses are joined by commas into one row for the channel "cn". Launch writes the same
    // channel into the manifest, and Answer expects it as the first folder of a bundle's path.
    static void SetRemotes(const std::vector<std::string>& remotes) {
        std::string list;
        for (const std::string& remote : remotes) list += (list.empty() ? "" : ",") + remote;
        ConfigBundleTbl::SharedConfigBundleTbl()->Clear();
        SetRows(*ConfigBundleTbl::SharedConfigBundleTbl(),
                R"([{"ID": 1, "Channel": "cn", "Names": "{A,B}", "Remotes": "{)" + list + R"(}"}])");
    }

    // Puts a bundle into the manifest and onto every remote. `keys` end in a comma.
    void Offer(int id, const std::string& keys = "", ZipEntries files = {}) {
        const std::string number = std::to_string(id);
        // Without files, bundle 1 gets the single file map/1 with the bytes "content".
        if (files.empty()) files = {{"map/" + number, "content"}};
        const std::string archive = Zipped(files);
        std::string listed, contents;
        // Each file is also served on its own, because bundles with "isCompress": false are
        // fetched file by file. The map yields the names in sorted order, and the contents are
        // joined in that order for the sum.
        for (const auto& [path, bytes] : files) {
            listed += (listed.empty() ? "\"" : ",\"") + path + R"(": {"md5": ")" + Md5Hex(bytes) +
                      R"(", "size": )" + std::to_string(bytes.size()) + "}";
            contents += bytes;
            Serve(path, bytes);
        }
        // The archive's name carries the md5 of the joined contents, not that of the zip. The
        // manifest gives both, as sum_md5 and md5, so changed contents lead to a new name as well.
        archives[id] = "bundle_" + number + "_" + Md5Hex(contents) + ".zip";
        Serve(archives[id], archive);
        // `keys` come first: of two equal keys the first one counts.
        entries[id] = "\"" + number + "\": {" + keys + R"("isCompress": true, "id": )" + number +
                      R"(, "md5": ")" + Md5Hex(archive) + R"(", "sum_md5": ")" + Md5Hex(contents) +
                      R"(", "size": )" + std::to_string(archive.size()) + R"(, "files": {)" + listed + "}}";
    }
    void Serve(const std::string& name, const std::string& bytes) {  // no bytes: not found
        const std::lock_guard guard(lock);
        served[name] = bytes;
    }
    // The remote answers 404 from now on, but its requests are still noted in asked.
    void Break(char remote) {
        const std::lock_guard guard(lock);
        broken += remote;
    }
    std::string TakeAsked() {  // the remote of each request since the last call
        const std::lock_guard guard(lock);
        return std::exchange(asked, {});
    }

    // Starts the updater anew, as a new process would.
    ZRHotUpdater& Launch() {
        // Only the objects in memory are thrown away. Downloads, installed files and stored values
        // stay in disk, and the tests rely on the new updater finding them there.
        End();
        std::string bundles;
        for (const auto& [id, entry] : entries) bundles += (bundles.empty() ? "" : ",") + entry;
        package.Put("manifest.json", R"({"channel": "cn", "bundles": {)" + bundles + "}}");
        Updater().Init();
        Updater().Check();
        for (ZRBundleDownloader* downloader : Updater().GetBundleDownloaders())
            if (auto* zip = dynamic_cast<ZRBundleZipDownloader*>(downloader)) zip->prefers_pool = true;
        return Updater();
    }
    static void End() {
        ZRHotUpdater::StopDownloads();
        ZRHotUpdater::Purge();
        ZRKVStore::purge();
    }
    static ZRHotUpdater& Updater() { return *ZRHotUpdater::SharedUpdater(); }
    static ZRBundleDownloader& Bundle(int id) { return *Updater().GetBundleDownloader(id); }
    // Waits until the bundle is in this state and its events have come.
    static bool Reaches(int id, State state) {
        // Waits between tries run on the scheduler, so each round that hasn't reached the state
        // moves it on by 0.1 seconds. The state is looked at first, so a bundle that is already
        // there costs no time.
        const bool reached = RunQueueUntil([&] {
            if (Bundle(id).state() == state) return true;
            Scheduler::Get().Tick(0.1f);
            return false;
        });
        RunMainThreadQueue();
        return reached;
    }
    // Setting the bundle back to check-done lets a test call this again after an error. Pending
    // means downloaded but not yet installed. Tests that expect a failure pass Error as the end.
    static bool Download(int id, State end = State::Pending) {
        Bundle(id).ForceSetCheckDone();
        Bundle(id).StartDownload(true);
        return Reaches(id, end);
    }
    static bool Shift(int id) {
        Bundle(id).StartShift();
        return Reaches(id, State::Done);
    }
    bool IsEmpty(const char* folder) const { return std::filesystem::is_empty(disk / folder); }

    // Both are read before the constructor body redirects Files, since members are initialised
    // first. The destructor needs them to restore the process-wide settings.
    const std::string old_writable = Files::Get().WritablePath();
    const std::vector<std::string> old_search_paths = Files::Get().SearchPaths();
    TempRoot package;
    TempFolder disk;
    std::map<int, std::string> entries, archives;
    std::vector<EventDispatcher::Handle> listeners;
    std::vector<std::string> heard;

private:
    std::string Answer(const std::string& request) {
        const std::lock_guard guard(lock);
        // In "GET /a/cn/x.zip HTTP/1.1" the remote is the character at 5 and the name starts at 7,
        // which gives 'a' and "cn/x.zip". Only the first %20 is turned back into a blank, so a
        // served name can hold one at most.
        std::string name = request.substr(7, request.find(" HTTP") - 7);  // behind "GET /a/"
        if (const size_t blank = name.find("%20"); blank != name.npos) name.replace(blank, 3, " ");
        const char remote = request[5];
        asked += remote;
        // The index page is answered outside the channel's folder and needs no Offer. A name that
        // was never served yields an empty string from the map and so ends as a 404, just like one
        // served without bytes.
        const std::string body = name.starts_with("cn/") ? served[name.substr(3)]
                                 : name == "index.html"  ? "ok"
                                                         : "";
        if (body.empty() || broken.find(remote) != broken.npos)
            return "HTTP/1.1 404 No\r\nContent-Length: 1\r\n\r\nx";
        return LoopbackServer::Ok(body);
    }

    // Guards served, asked and broken, which the test changes while the server's handler may be
    // using them.
    std::mutex lock;
    std::map<std::string, std::string> served;
    std::string asked, broken;

protected:
    // Declared last and so destroyed first, because its handler uses the lock and the maps above.
    LoopbackServer server{[this](const std::string& request) { return Answer(request); }};
};

TEST_F(BundleUpdater, WithoutAManifestAllIsPresentAndOldDownloadsGo) {
    disk.Put("QNResources/map/1", "old");
    Updater().Init();
    Updater().Check();
    // With no manifest there is nothing to wait for, so a bundle counts as present although the
    // updater doesn't know it.
    EXPECT_TRUE(Updater().ExistBundle(1, false));
    EXPECT_FALSE(Updater().HasBundle(1));
    EXPECT_FALSE(std::filesystem::exists(disk / "QNResources"));
}

TEST_F(BundleUpdater, AnInstalledBundleComesBeforeThePackageAndStays) {
    package.Put("map/1", "packaged");
    Offer(1);
    Offer(2, R"("isRetain": true,)");
    // Bundle 2 is marked isRetain. It gets no downloader and counts as present without being
    // fetched, which leaves bundle 1 alone in the list.
    EXPECT_EQ(Launch().GetBundleDownloaders().size(), 1u);
    EXPECT_TRUE(Updater().ExistBundle(2, false));
    ASSERT_TRUE(Download(1));
    // A finished download changes nothing for readers. The packaged file is found until Shift has
    // installed the bundle.
    EXPECT_FALSE(Updater().ExistBundle(1, true));
    EXPECT_EQ(Files::Get().Read("map/1"), "packaged");
    ASSERT_TRUE(Shift(1));
    EXPECT_EQ(Files::Get().Read("map/1"), "content");
    EXPECT_TRUE(IsEmpty("QNResources_tmp"));
    EXPECT_EQ(heard, (std::vector<std::string>{Events::BUNDLE_DOWNLOAD_START, Events::BUNDLE_DOWNLOAD_SUCCESS,
                                               Events::BUNDLE_INSTALL_START, Events::BUNDLE_UNCOMPRESS_SUCC,
                                               Events::BUNDLE_DELETE_FILE, Events::BUNDLE_INSTALL_DONE}));

    // The bundle is already recorded as installed, so the next launch has no use for this archive
    // and must clear it away.
    disk.Put("QNResources_tmp/bundle_1.zip", "killed before it was deleted");
    EXPECT_TRUE(Launch().ExistBundle(1, false));
    EXPECT_TRUE(IsEmpty("QNResources_tmp"));
    EXPECT_TRUE(Updater().GetBundleDownloaders().empty());
    // Counted after two launches, so search paths that a launch added a second time would show up
    // here.
    EXPECT_EQ(Files::Get().SearchPaths().size(), old_search_paths.size() + 4);
}

TEST_F(BundleUpdater, ABundleIsFetchedAgainWhenItsRecordsNoLongerVouchForIt) {
    // The causes run one after another on the same bundle. Each round ends with a fresh install,
    // so the next cause again meets an intact one. The last cause offers other contents, which the
    // final read must return.
    const std::pair<const char*, Callback> causes[] = {
        {"the repair", [] { Updater().ClearRecords(); }},
        {"a broken record", [&] { disk.Put("QNResources/bundle_1.json", "{"); }},
        {"a newer package",
         [&] {
             Offer(1, "", {{"map/1", "newer"}});
         }},
    };
    Offer(1);
    Launch();
    ASSERT_TRUE(Download(1) && Shift(1));
    for (const auto& [what, cause] : causes) {
        cause();
        ASSERT_FALSE(Launch().ExistBundle(1, false)) << what;
        EXPECT_TRUE(Bundle(1).is_check_done()) << what;
        ASSERT_TRUE(Download(1) && Shift(1)) << what;
        EXPECT_TRUE(Updater().ExistBundle(1, false)) << what;
    }
    EXPECT_EQ(Files::Get().Read("map/1"), "newer");
}

TEST_F(BundleUpdater, OnlyFilesThatANewerEditionDroppedAreDeleted) {
    Offer(1, "", {{"kept", "1"}, {"dropped", "2"}});
    Launch();
    ASSERT_TRUE(Download(1) && Shift(1));
    // The new edition repeats "kept" and lacks "dropped". Nothing is downloaded after it, so the
    // deletion must work from the new manifest and what the first install left behind.
    Offer(1, "", {{"kept", "1"}, {"added", "3"}});
    Launch();
    Bundle(1).CheckDeleteFile();
    Bundle(1).StartDelete();
    EXPECT_TRUE(Files::Get().FileExists("kept"));
    EXPECT_FALSE(Files::Get().FileExists("dropped"));
}

TEST_F(BundleUpdater, ASilentBundleLeftPendingIsInstalledAtTheNextLaunchAndTheRestStarts) {
    for (int id : {1, 2}) Offer(id, R"("isSilent": true,)");
    Offer(3);
    Launch();
    // Bundles 1 and 3 are now pending, while the silent bundle 2 hasn't been started.
    ASSERT_TRUE(Download(1) && Download(3));
    // Killed in the middle of the install: unpacked and moved, but not recorded.
    disk.Put("QNResources/map/1", "content");
    disk.Put("QNResources_tmp/bundle_1.zip.unpacked/map/half", "con");
    // Forgets the requests of the first launch, so that the later check sees only those of the
    // second.
    TakeAsked();

    // Only bundle 1 counts: 2 is silent but not downloaded, and 3 is downloaded but not silent.
    EXPECT_EQ(Launch().GetSilentBundlesPendingBytes(), Bundle(1).bundle().size);
    Updater().CheckSilentBundlesAutoDownload();
    EXPECT_EQ(Updater().GetSilentBundlesPendingBytes(), 0);
    ASSERT_TRUE(Reaches(1, State::Done) && Reaches(2, State::Pending));
    EXPECT_TRUE(Updater().ExistBundle(1, false));
    EXPECT_TRUE(Bundle(2).is_auto_shift);
    EXPECT_TRUE(Bundle(3).is_pending());
    // The single request is for bundle 2. Bundle 1 was installed from the archive that was already
    // on disk.
    EXPECT_EQ(TakeAsked(), "a");

    Updater().ShiftAllPendingBundles();
    ASSERT_TRUE(RunQueueUntil([] { return Updater().CheckAllBundlesInstalled(); }));
    EXPECT_TRUE(IsEmpty("QNResources_tmp"));
}

TEST_F(BundleUpdater, OnlyARunningDownloadHoldsUpALessUrgentOne) {
    Offer(1, R"("priority": 3,)");
    for (int id : {2, 3}) Offer(id, R"("priority": 2,)");
    for (int id : {4, 5}) Offer(id, R"("priority": 1,)");
    Serve(archives[1], "");
    Launch();
    ASSERT_TRUE(Download(5));

    // A higher priority number is more urgent. Bundle 1 has no archive on the server, yet it holds
    // up the others until its last try has failed. Then 2 and 3, being equal, run side by side,
    // and 4 goes on waiting for them although it was started before them and once more after.
    for (int id : {1, 4, 2, 3, 4}) Bundle(id).StartDownload(true);
    ASSERT_TRUE(RunQueueUntil([] {
        Scheduler::Get().Tick(0.1f);
        return !Bundle(2).is_check_done();
    }));
    EXPECT_TRUE(Bundle(1).is_error()) << "they wait through all its tries";
    EXPECT_TRUE(Bundle(3).is_downloading());
    EXPECT_TRUE(Bundle(4).is_check_done());
    EXPECT_TRUE(Reaches(4, State::Pending));
}

TEST_F(BundleUpdater, ADeadServerGivesWayToTheNext) {
    Offer(1);
    Break('a');
    Launch();
    ASSERT_TRUE(Download(1));
    // Remote a is tried twice before b gets its turn. The change is stored, so the next launch
    // begins with b.
    EXPECT_EQ(TakeAsked(), "aab");
    EXPECT_FALSE(Bundle(1).is_new_start());
    EXPECT_EQ(Launch().GetRemoteUrl(), server / "b/");
}

TEST_F(BundleUpdater, AfterFourFailuresOfOneKindTheDownloadRestartsByItself) {
    Offer(1);
    Serve(archives[1], "");
    Launch();
    ASSERT_TRUE(Download(1, State::Error));
    // Each failure stands for two requests to one remote and moves on to the next one, with a
    // following c: aa, bb, cc, aa. The first three are reported as failed and the fourth as fatal.
    EXPECT_EQ(TakeAsked(), "aabbccaa");
    EXPECT_EQ(std::ranges::count(heard, Events::BUNDLE_DOWNLOAD_FAILED), 3);
    EXPECT_EQ(heard.back(), Events::BUNDLE_DOWNLOAD_FAILURE_FATAL);
    // The bundle must still be in error after 19 seconds and be downloading again after 22, so the
    // restart falls between the two.
    for (int second = 0; second < 19; ++second) Scheduler::Get().Tick(1);
    EXPECT_TRUE(Bundle(1).is_error());
    for (int second = 0; second < 3; ++second) Scheduler::Get().Tick(1);
    EXPECT_TRUE(Bundle(1).is_downloading());
}

TEST_F(BundleUpdater, AnotherArchiveFailsTheDownloadAndLeavesNothing) {
    Offer(1);
    // The archive's bytes differ from those whose md5 the manifest gives. It also holds files the
    // manifest doesn't list, and from a folder directly under disk "../settings.db" is the
    // settings file that the fixture opened. That file is compared before and after.
    Serve(archives[1],
          Zipped({{"map/1", "content"}, {"data/constant_tbl.json", "[]"}, {"../settings.db", "x"}}));
    Launch();
    const std::string saves = disk.Get("settings.db");
    ASSERT_TRUE(Download(1, State::Error));
    EXPECT_TRUE(IsEmpty("QNResources") && IsEmpty("QNResources_tmp"));
    EXPECT_EQ(disk.Get("settings.db"), saves);
    // Thirty seconds is longer than a bundle waits for its restart after network failures, which
    // is at most 22.
    for (int second = 0; second < 30; ++second) Scheduler::Get().Tick(1);
    EXPECT_TRUE(Bundle(1).is_error()) << "the network isn't to blame, so waiting won't help";
}

TEST_F(BundleUpdater, AnArchiveThatLacksAListedFileFailsTheInstall) {
    // These "files" stand before those that Offer writes and so replace them. The archive still
    // matches its md5, so the download succeeds and the missing file shows only during the
    // install.
    Offer(1, R"("files": {"absent": {"md5": "1"}},)");
    Launch();
    ASSERT_TRUE(Download(1));
    Bundle(1).StartShift();
    ASSERT_TRUE(Reaches(1, State::FatalError));
    EXPECT_EQ(heard.back(), Events::BUNDLE_UNCOMPRESS_FAIL);
    EXPECT_EQ(Bundle(1).error_code(), 1);
    EXPECT_TRUE(IsEmpty("QNResources"));

    TakeAsked();
    // The archive is still on disk and fits the manifest, so the bundle becomes pending again
    // without a request.
    ASSERT_TRUE(Download(1));
    EXPECT_TRUE(Launch().GetBundleDownloader(1)->is_pending());
    EXPECT_EQ(TakeAsked(), "") << "the same archive would come again";

    // The manifest now describes another archive. The old one no longer fits it and has to go at
    // the launch.
    Offer(1, "", {{"map/1", "newer"}});
    EXPECT_TRUE(Launch().GetBundleDownloader(1)->is_check_done());
    EXPECT_TRUE(IsEmpty("QNResources_tmp")) << "a full device needs the room for the new archive";

    // These 40 bytes are only the beginning of an archive. Such a part is kept, unlike the
    // outdated archive above, but the bundle isn't pending because of it.
    disk.Put("QNResources_tmp/bundle_1.zip", Zipped({{"map/1", "newer"}}).substr(0, 40));
    EXPECT_TRUE(Launch().GetBundleDownloader(1)->is_check_done());
    EXPECT_FALSE(IsEmpty("QNResources_tmp")) << "the publisher's downloader may go on from there";
}

TEST_F(BundleUpdater, ADamagedFileFailsItsBundleAndIsAllThatANewTryFetches) {
    // With "isCompress": false the two files are fetched singly. The blank in the second name also
    // tests how addresses are escaped.
    Offer(1, R"("isCompress": false,)", {{"map/a", "one"}, {"map/b c", "two"}});
    Serve("map/b c", "junk");
    Launch();
    EXPECT_TRUE(Bundle(1).is_check_done());
    ASSERT_TRUE(Download(1, State::Error));
    Bundle(1).StartShift();
    EXPECT_TRUE(IsEmpty("QNResources"));
    // One request fetched map/a, and two brought the damaged file. The failure moves the updater
    // on to b, and since map/a is kept, the new try needs one request only.
    EXPECT_EQ(TakeAsked(), "aaa");

    Serve("map/b c", "two");
    ASSERT_TRUE(Download(1));
    EXPECT_EQ(TakeAsked(), "b");
    // The launch between download and install shows that files fetched singly are recognised again
    // from disk.
    Launch();
    ASSERT_TRUE(Shift(1));
    EXPECT_EQ(Files::Get().Read("map/b c"), "two");
    EXPECT_TRUE(Updater().ExistBundle(1, false));
}

TEST_F(BundleUpdater, BrokenDependenciesAndMissingRowsFailOnlyTheDownload) {
    // Bundle 1 depends on one that isn't in the manifest, and 2 and 3 depend on each other. All
    // three must end in an error before anything is requested.
    Offer(1, R"("dependOn": "{99}",)");
    Offer(2, R"("dependOn": "{3}",)");
    Offer(3, R"("dependOn": "{2}",)");
    Offer(4);
    Offer(5, R"("isCompress": false,)");
    Launch();
    for (int id : {1, 2, 3}) EXPECT_TRUE(Download(id, State::Error)) << id;
    EXPECT_EQ(TakeAsked(), "");
    // Without the table there are no remotes to ask. Bundle 4 covers the way by archive and 5 the
    // one by single files.
    ConfigBundleTbl::SharedConfigBundleTbl()->Clear();
    for (int id : {4, 5}) EXPECT_TRUE(Download(id, State::Error)) << id;
}

TEST_F(BundleUpdater, TheFirstLaunchOfADayLooksForAServerThatAnswers) {
    Break('a');
    Break('c');
    std::multiset<std::pair<int, int>> pings;
    listeners.push_back(Events::AddEventListener(Events::BUNDLE_PING, [&](void* data) {
        // The event hands over an object on the heap, and the listener has to free it.
        const std::unique_ptr<Events::InternalPingParam> ping(static_cast<Events::InternalPingParam*>(data));
        pings.insert({ping->cdn_index, ping->failed});
    }));
    Launch().DetectRemoteOrigin();
    ASSERT_TRUE(RunQueueUntil([&] { return Updater().GetRemoteBundleUrl(1) == server / "b/cn/"; }));
    // Results are held back until ReleasePendingPings, even though the remote has been chosen by
    // then.
    EXPECT_TRUE(pings.empty());
    Updater().ReleasePendingPings();
    ASSERT_TRUE(RunQueueUntil([&] { return pings.size() == 6; }));
    // Every remote reports twice, once with 2 and once with 0 or 1. The 0 comes only from index 1,
    // the one remote that isn't broken.
    EXPECT_EQ(pings, (decltype(pings){{0, 1}, {0, 2}, {1, 0}, {1, 2}, {2, 1}, {2, 2}}));

    EXPECT_EQ(Launch().remote_url_index(), 1);
    // The stored index 1 was taken up by the launch, but a second detection on the same day
    // returns to the first remote at once, without waiting for an answer.
    Updater().DetectRemoteOrigin();
    EXPECT_EQ(Updater().GetRemoteUrl(), server / "a/");
}

TEST_F(BundleUpdater, AnyStoredIndexAndAnyRemotesGiveAnAddress) {
    // The first address is the beginning of the second, so comparing only the start of an address
    // couldn't tell them apart.
    SetRemotes({"http://a/", "http://a/b/"});
    // An index below the range, one above it and a text that is no number all lead to the first
    // remote.
    for (const char* stored : {"-1", "7", "x"}) {
        ZRKVStore::GetInstance()->SetValue("ZRHotUpdater::RemoteUrlIndex", stored, true);
        EXPECT_EQ(Launch().GetRemoteBundleZipUrl(12, "abc", false), "http://a/cn/bundle_12_abc.zip")
            << stored;
    }
    Updater().ChangeRemoteUrl();
    EXPECT_EQ(Updater().GetRemoteRootUrl(), "http://a/b/cn/");
    Updater().ChangeRemoteUrl();
    EXPECT_EQ(Updater().GetRemoteRootUrl(), "http://a/cn/");
    // With the names {A,B}, index 1 gives B, while 2 and -1 lie outside the list and give A.
    EXPECT_EQ(Updater().get_cdn_name(1) + Updater().get_cdn_name(2) + Updater().get_cdn_name(-1), "BAA");
}

TEST_F(BundleUpdater, AChannelThatWasSetSinceTheStartIsTakenUpOnce) {
    SetRows(*ConfigBundleTbl::SharedConfigBundleTbl(),
            R"([{"ID": 2, "Channel": "eu", "Remotes": "{http://eu/}"}])");
    EXPECT_EQ(Launch().GetRemoteUrl(), server / "a/");
    Updater().SetCurrentChannel("eu");
    EXPECT_EQ(Updater().GetRemoteUrl(), server / "a/");
    // Setting a channel has no effect until ResetRemoteRootUrl. The first reset moves to "eu", and
    // the second keeps it although the channel is "cn" by then.
    for (const char* channel : {"eu", "cn"}) {
        Updater().SetCurrentChannel(channel);
        Updater().ResetRemoteRootUrl();
        EXPECT_EQ(Updater().GetRemoteUrl(), "http://eu/") << channel;
    }
}

TEST_F(BundleUpdater, AFetchIsAnnouncedOnlyBeforeTheCheckAndItsCallbacksRunOnce) {
    int announced = 0;
    std::string answers;
    listeners.push_back(Events::AddEventListener(Events::BUNDLE_DOWNLOAD_BUNDLES_MANIFEST_SUCCESS,
                                                 [&](void*) { ++announced; }));
    const auto fetch = [&](const std::string& when) {
        Updater().Fetch([&, when](bool ok) { answers += when + (ok ? " yes " : " no "); });
        RunMainThreadQueue();
    };
    // Before Init the callback is dropped: "disabled" never appears in answers, not even when the
    // callbacks are run again at the end.
    fetch("disabled");
    package.Put("manifest.json", "{}");
    Updater().Init();
    fetch("ready");
    Updater().Check();
    fetch("checked");
    EXPECT_EQ(announced, 1);
    // Both callbacks have already run and been forgotten, so neither call adds to answers.
    for (const bool ok : {false, true}) Updater().RunFetchSuccessCallbacks(ok);
    EXPECT_EQ(answers, "ready no checked no ");
}

TEST_F(BundleUpdater, ParamsNameACityWithItsAreasOrSeveralCities) {
    // The first number tells how to read the rest. After 1 come a city and its areas, so 4 is a
    // city and 7 and 8 are areas; after 2 come cities only; after 3 the 9 is found as neither.
    // That these numbers equal the bundles' ids is a coincidence.
    Offer(1, R"("params": "{1,4,7,8}", "dependOn": "{2}",)");
    Offer(2, R"("params": "{2,5,6}",)");
    Offer(3, R"("params": "{3,9}",)");
    Launch();
    ZRHotUpdaterController bundles;
    const struct {
        int number, as_city, as_area;
    } kCases[] = {{4, 1, kNoBundle}, {6, 2, kNoBundle}, {8, kNoBundle, 1}, {9, kNoBundle, kNoBundle}};
    for (const auto& [number, as_city, as_area] : kCases) {
        EXPECT_EQ(bundles.GetBundleIdWithChapterId(number), as_city) << number;
        EXPECT_EQ(bundles.GetBundleIdWithAreaId(number), as_area) << number;
    }
    EXPECT_TRUE(bundles.ExistArea(9)) << "no bundle holds it";
    // Area 7 is in bundle 1, which depends on bundle 2. It is still missing when only bundle 1 is
    // installed and exists once both are.
    for (const int id : {1, 2}) {
        EXPECT_FALSE(bundles.ExistArea(7)) << id;
        ASSERT_TRUE(Download(id) && Shift(id));
    }
    EXPECT_TRUE(bundles.ExistArea(7));
}

TEST_F(BundleUpdater, LaterAttemptsGetTheLastTimeOut) {
    SetRows(Constants(), R"([{"Type": 1, "Value": "{5,10,20}", "ID": )" +
                             std::to_string(ConstantId::kBundleConnectTimeouts) + "}]");
    // Attempts count from 0. Those outside the list take its last value, and that includes
    // negative ones: 7 and -1 both give 20.
    for (const auto& [attempt, secs] : {std::pair{0, 5}, {1, 10}, {7, 20}, {-1, 20}})
        EXPECT_EQ(ZRHotUpdater::get_connect_timeout(attempt), secs);
}

}  // namespace
