// How the game chooses the servers from which the publisher's downloader fetches files.
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "HotUpdate/OstrelDownloaderManager.h"
#include "HotUpdate/ZRHotUpdater.h"
#include "HotUpdate/ZRKVStore.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Static/Growth/GrowthParamTbl.h"
#include "Implementary/Data/Static/System/ConfigBundleTbl.h"
#include "tests/game/WholeGame.h"

namespace {

constexpr char kIndexKey[] = "OstrelDownloaderManager::CDNIndex";

class ServerChoice : public WholeGame {
protected:
    // A store left from an earlier test is dropped once the path points to this test's own folder,
    // so no old index is read.
    ServerChoice() {
        Files::Get().SetWritablePath(disk.Path());
        ZRKVStore::purge();
    }
    ~ServerChoice() override {
        // The handler refers to this fixture, so it must be gone before the fixture is.
        FeatureList::on_event = {};
        OstrelDownloaderManager::Purge();
        ZRHotUpdater::Purge();
        ZRKVStore::purge();
    }

    static OstrelDownloaderManager& Manager() { return *OstrelDownloaderManager::GetInstance(); }
    static std::string StoredIndex() { return ZRKVStore::GetInstance()->GetValue(kIndexKey); }

    // The package is whole, so that the game downloads no bundles by itself.
    void Begin(const char* stored_index = "") {
        ASSERT_TRUE(StartToMap());
        // The index has to be in the store before Init, which takes the order of the servers from
        // it.
        ZRKVStore::GetInstance()->SetValue(kIndexKey, stored_index, true);
        Manager().Init();
        FeatureList::on_event = [this](int feature, const GrowthTexts& values) {
            // The reports are picked by a range of IDs, so a new download feature has to lie
            // between these two to be seen.
            if (feature < FeatureId::kCdnTask || feature > FeatureId::kCdnQuality) return;
            reports[feature].push_back(values);
        };
    }
    // The servers in their present order, as letters for their places in the table's row: "cab".
    static std::string Order() {
        std::string order;
        for (const auto& server : Manager().GetCurrentCDNList())
            order += static_cast<char>('a' + Manager().GetCDNServerGrowthParamIndex(server.cdn));
        // A server without a place in the row has the index -1 and would show as "`", the
        // character before "a".
        return order;
    }
    void Download() {
        // The callbacks are set on the listener that DownloadFile returns, so the end of a
        // download must not be reported before that call is back.
        auto* listener = Manager().DownloadFile("index.html", disk / "bundle_7.zip", "12");
        listener->on_success = [this](auto&&) { ends += "success "; };
        listener->on_failure = [this](auto&&) { ends += "failure "; };
    }
    void AwaitEnd() {
        // A download is over when its path has no listener any more. The short play afterwards
        // lets the game handle what came with the end.
        Session(*runner).Until(100,
                               [this] { return !Manager().GetDownloaderListener(disk / "bundle_7.zip"); });
        Play(0.1f);
    }
    // Joins one parameter of each report in the order they came, so "0 1 " means two reports.
    std::string Reported(int feature, int param) {
        std::string all;
        for (GrowthTexts& values : reports[feature]) all += values[param] + " ";
        return all;
    }

    std::map<int, std::vector<GrowthTexts>> reports;
    std::string ends;
};

TEST_F(ServerChoice, OneFailedServerKeepsTheOrderAndAFailedGroupMovesIt) {
    // Index 2 starts with the third server and wraps around: c, a, b.
    Begin("2");
    EXPECT_EQ(ZRHotUpdater::SharedUpdater()->GetCurrentChannel(), "eu");
    EXPECT_EQ(ZRHotUpdater::SharedUpdater()->GetRemoteRootName(), "cn");
    EXPECT_EQ(Order(), "cab");

    TellHost("server 3 down");
    Download();
    AwaitEnd();
    EXPECT_EQ(ends, "success ");
    // The third server fails and the first one takes over, the second start being reported as
    // resumed. A single failure doesn't touch the index, so the next download begins with the
    // third server again.
    EXPECT_EQ(Reported(FeatureId::kCdnServerFailure, ParamId::kCdn), "third ");
    EXPECT_EQ(Reported(FeatureId::kCdnSuccess, ParamId::kCdn), "first ");
    EXPECT_EQ(Reported(FeatureId::kCdnDownload, ParamId::kDownloadResumed), "0 1 ");
    EXPECT_EQ(Order(), "cab");
    EXPECT_EQ(StoredIndex(), "2");

    TellHost("server all missing");
    Download();
    // Stops between the first lost round and the final failure to see the order in that moment.
    // The round moves the index from 2 to 0, so "cab" becomes "abc", and the final failure moves
    // it once more to "bca".
    ASSERT_TRUE(
        Session(*runner).Until(100, [this] { return !reports[FeatureId::kCdnGroupFailure].empty(); }));
    EXPECT_EQ(Order(), "abc");
    EXPECT_EQ(StoredIndex(), "0");
    EXPECT_EQ(ends, "success ") << "the downloader goes on by itself";

    AwaitEnd();
    EXPECT_EQ(ends, "success failure ");
    EXPECT_EQ(Order(), "bca");
    EXPECT_EQ(Reported(FeatureId::kCdnFinalFailure, ParamId::kBundle), "12 ");
    // The caller's "12" is what was reported above, but it went with the listener; the 7 is read
    // from "bundle_7.zip".
    EXPECT_EQ(Manager().GetBundleID(disk / "bundle_7.zip"), 7) << "without a listener its name tells";
}

TEST_F(ServerChoice, AFileIsFetchedOnceAndMayBeAskedForAgainWhenItFails) {
    Begin("5");
    // The row has three servers, so a stored 5 is out of range and is replaced by 0.
    EXPECT_EQ(StoredIndex(), "0");

    TellHost("answer createDownloadTaskWithOutputDir fail 500");
    Download();
    // A second request for the same path joins the running task and gets the same listener. Its
    // on_failure therefore replaces the one set by Download, and "failure " never appears in the
    // ends.
    Manager().DownloadFile("index.html", disk / "bundle_7.zip", "12")->on_failure = [this](auto&&) {
        TellHost("answer createDownloadTaskWithOutputDir twice");
        Download();
    };
    AwaitEnd();
    EXPECT_EQ(ends, "success ");
    // One task serves the first two requests and one the retry. The retry is asked for from within
    // the failure callback, so the old task must no longer block its path by then.
    EXPECT_EQ(TellHost("called createDownloadTaskWithOutputDir 2 times"), "");
}

TEST_F(ServerChoice, TheLiveTeamSwitchesTheChannelAndChangesItsServers) {
    Begin();
    // Answers "current_channel" with a name and other keys with the list of rows. The 7 in the
    // list is no row and is skipped, and the row for "new" adds nothing, because only channels
    // that the table has can be changed.
    HostCalls::Get().Register("com/orvane/tessmoor/bridge/sdk/firebase/AndroidBridgeFirebaseRemoteConfig",
                              "configValueForKey", [](const Value::List& arguments) -> Value {
                                  if (arguments[0].AsText() == "current_channel") return "cn";
                                  return R"([7, {"ID": 9, "Channel": "new"}, {"ID": 2, "Names": "{west}"},
                       {"ID": 1, "Channel": "cn", "Remotes": "{w/,x/,y/,z/}", "RetryCounts": "", "CDNNames": "{near,far}"}])";
                              });
    Manager().FetchOnlineCDNList();
    // The fetched values take effect while the game runs, so it needs a moment before the checks.
    Play(0.5f);

    EXPECT_EQ(ZRHotUpdater::SharedUpdater()->GetCurrentChannel(), "cn");
    std::string servers;
    for (const auto& [cdn, count] : Manager().GetCurrentCDNList())
        servers += cdn + std::to_string(count) + ":" +
                   std::to_string(Manager().GetCDNServerGrowthParamIndex(cdn)) + " ";
    // Four remotes but two names: the first two servers get the places 0 and 1, the others -1,
    // since there is no name to report them by.
    EXPECT_EQ(servers, "w/2:0 x/1:1 y/1:-1 z/1:-1 ");
    EXPECT_EQ(GrowthParamTbl::SharedGrowthParamTbl()->growth_param(ParamId::kCdn)->value(1), "far");
    EXPECT_EQ(ConfigBundleTbl::SharedConfigBundleTbl()->config_bundle("eu")->names(), TextList{"west"});
    EXPECT_FALSE(ConfigBundleTbl::SharedConfigBundleTbl()->config_bundle("new"));
}

TEST_F(ServerChoice, WithoutARowADownloadFailsAndTheGameGoesOn) {
    ASSERT_TRUE(StartToMap());
    // With no rows there are no servers to try. The failure must still reach the listener, or
    // whoever waits for the file would wait forever.
    ConfigBundleTbl::SharedConfigBundleTbl()->Clear();
    Download();
    AwaitEnd();
    EXPECT_EQ(ends, "failure ");
}

}  // namespace
