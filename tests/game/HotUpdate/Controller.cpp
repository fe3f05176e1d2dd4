// The game asks for its bundles, tells the player about the download, and reports each step.
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/ZREventDispatcher.h"
#include "HotUpdate/ZRHotUpdater.h"
#include "HotUpdate/ZRHotUpdaterCollect.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "HotUpdate/ZRKVStore.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Assets/LoadResTbl.h"
#include "Implementary/Data/Static/Assets/StaticViewTbl.h"
#include "Implementary/Screen/Menu/Player/Diary/ObjectiveMenuView.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "tests/game/Screen/Map/InTheCity.h"

namespace {

using State = ZRBundleDownloader::State;

constexpr int kSecondCity = 2, kSushi = 4, kParty = 3001;
constexpr int kSharedBundle = 5, kBundleOfCity = 12, kSilentBundle = 20;
// The quotation marks belong to the strings, because these are pasted into script commands as they
// are.
const std::string kQuestion = "\"This part of the game has to be downloaded first. Start now?\"",
                  kWait = "\"Still downloading. Please wait a moment.\"";

// A downloader that never leaves its first state.
struct Standing : ZRBundleDownloader {
    // Ending the download at once sets the wanted state directly, so a case can begin in any state
    // without a server or a file.
    explicit Standing(State state) : ZRBundleDownloader({}, "", "") { EndDownload(state, "unheard"); }
    int GetPendingBytes() const override { return 0; }
    void DumpInfo() const override {}
    bool Check() override { return false; }
    void Fetch() override {}
    bool Install() override { return false; }
    void OnShiftDone() override {}
};

// Starts offline, so that nothing is downloaded before a test asks for it.
class BundleController : public InTheCity {
protected:
    // Does not start the game, unlike the base class, whose SetUp runs later in GoOnlineOnTheMap.
    // That way a test can stay on the title first, and the network is off before the game first
    // looks for it.
    void SetUp() override {
        Deliver("bundles");
        ASSERT_EQ(TellHost("network off"), "");
        FeatureList::on_event = [this](int feature, const GrowthTexts& values) {
            reports.emplace_back(feature, values);
        };
    }
    // The hook is static and captures `this`, so it would outlive the fixture if it were not
    // emptied.
    void TearDown() override { FeatureList::on_event = {}; }
    void GoOnlineOnTheMap() {
        InTheCity::SetUp();
        // The three bundles have to fail while the network is still off, so that the tests begin
        // from known states. Going online earlier could let some of them come through.
        ASSERT_TRUE(Script("bundle 20 failed\nbundle 21 failed\nbundle 30 failed\nnetwork on"));
    }

    static ZRHotUpdaterController& Bundles() { return *ZRHotUpdaterController::SharedController(); }
    static ZRBundleDownloader& Download(int id) {
        return *ZRHotUpdater::SharedUpdater()->GetBundleDownloader(id);
    }
    // The note that a downloader keeps in the store: "1" while it downloads, "2" after a failure,
    // and empty once the bundle is installed.
    static std::string NoteOf(int id) {
        return ZRKVStore::GetInstance()->GetValue("downloader_" + std::to_string(id));
    }
    // Gives the reported features for one bundle in the order they came. Both ends of the range
    // belong to it, so callers rely on the numeric order of the feature ids.
    std::vector<int> ReportsOn(int bundle, int first_feature, int last_feature) {
        std::vector<int> features;
        for (auto& [feature, values] : reports)
            if (feature >= first_feature && feature <= last_feature &&
                values[ParamId::kBundle] == std::to_string(bundle))
                features.push_back(feature);
        return features;
    }

    std::vector<std::pair<int, GrowthTexts>> reports;
};

TEST_F(BundleController, TheMostPressingStateOfASetChoosesTheDialog) {
    GoOnlineOnTheMap();
    // A part that is not started asks the question, even beside one that downloads. Otherwise a
    // part that is under way says to wait, even beside an error: Error with Downloading waits,
    // Error with Done asks. Sets that are done or empty show nothing.
    const struct {
        std::vector<State> states;
        std::string shown;
    } kCases[] = {{{State::Error, State::Checking}, kWait},
                  {{State::Downloading, State::Idle}, kQuestion},
                  {{State::Downloading, State::CheckDone}, kQuestion},
                  {{State::Error, State::Downloading}, kWait},
                  {{State::Pending, State::Done}, kWait},
                  {{State::FatalError, State::Shifting}, kWait},
                  {{State::Done, State::Error}, kQuestion},
                  {{State::FatalError}, kQuestion},
                  {{State::Done}, ""},
                  {{}, ""}};
    for (const auto& expected : kCases) {
        // The distance from the start of the array is the index of the case, which names it in a
        // failure message.
        SCOPED_TRACE(&expected - kCases);
        DownloaderSet set;
        for (const State state : expected.states) set.downloaders.push_back(Make<Standing>(state));
        Bundles().ShowDownloadStatus(set, {});
        // The two dialogs are closed by different buttons. The question is declined, so that no
        // case goes on into a download.
        const std::string answer = expected.shown == kWait ? "Button_ok" : "Button_no";
        if (!expected.shown.empty()) {
            EXPECT_TRUE(Script("wait for " + expected.shown + "\ntap " + answer));
        }
        // Holds for the silent cases too, and catches a second dialog that opens after the first
        // was closed.
        EXPECT_TRUE(Script("wait 1\nexpect no " + kWait + "\nexpect no " + kQuestion));
    }
}

TEST_F(BundleController, ADownloadIsNotedUntilItIsInstalledAndEachStepIsReported) {
    GoOnlineOnTheMap();
    // Bundle 20 is let through first, so that its own traffic is over before the servers lose
    // their files.
    ASSERT_TRUE(Script("bundle 20 installed\nserver all missing"));
    int started = 0;
    Bundles().ShowDownloadStatusWithChapterId(kSecondCity, [&] { ++started; });
    // The first try fails for both bundles. After that the servers are slowed down, so that the
    // second try can be observed while it is still downloading.
    ASSERT_TRUE(Script("tap Button_yes\nbundle 5 failed\nbundle 12 failed\nwait 0.2\nserver all slow 0"));
    // Two bundles were started, but the callback belongs to the request and runs once.
    EXPECT_EQ(started, 1);
    EXPECT_EQ(NoteOf(kBundleOfCity), "2");

    Bundles().ShowDownloadStatusWithChapterId(kSecondCity, {});
    ASSERT_TRUE(Script("tap Button_yes\nwait 1"));
    EXPECT_EQ(NoteOf(kBundleOfCity), "1");
    std::vector<std::string> notes_while_installing;
    const auto listener =
        ZREventDispatcher::AddEventListener(ZREventDispatcher::BUNDLE_INSTALL_START, [&](void* it) {
            // Reads the note at the very moment an install begins. It must still be there, because
            // it may be removed only when the install is complete.
            notes_while_installing.push_back(NoteOf(static_cast<ZRBundleDownloader*>(it)->bundle().id));
        });
    ASSERT_TRUE(Script("server all normal\nbundle 5 installed\nbundle 12 installed\nwait 0.2"));
    // The lambda refers to local variables of this test, so it must not stay registered beyond it.
    ZREventDispatcher::RemoveEventListener(listener);
    EXPECT_EQ(std::ranges::count(notes_while_installing, ""), 0);
    // The two notes are joined, so the result is empty only if both are.
    EXPECT_EQ(NoteOf(kBundleOfCity) + NoteOf(kSharedBundle), "");

    using namespace FeatureId;
    std::vector<int> steps = ReportsOn(kBundleOfCity, kBundleDownloadStart, kBundleDownloadFatal);
    // Sorted by id, so the expected list says how often a step was reported and not when. The two
    // starts are the failed try and the good one; the other steps occur once.
    std::ranges::sort(steps);
    EXPECT_EQ(steps, (std::vector<int>{kBundleDownloadStart, kBundleDownloadStart, kBundleUncompress,
                                       kBundleDeleteFile, kBundleInstallDone, kBundleDownloadSuccess,
                                       kBundleDownloadFailure}));
}

TEST_F(BundleController, WhatFailedOnTheTitleIsReportedAndTriedAgainOnceTheGameBegins) {
    ASSERT_TRUE(StartToTitle());
    // The bundle fails with the network still off. It comes back on only then, so the failure is
    // certain to have happened on the title.
    ASSERT_TRUE(Script("bundle 20 failed\nwait 0.2\nnetwork on"));
    using namespace FeatureId;
    // On the title the failure is held back: nothing about this bundle is reported yet.
    EXPECT_TRUE(ReportsOn(kSilentBundle, kBundleDownloadStart, kCdnQuality).empty());
    SkipFirstLevel();
    ASSERT_TRUE(Script("tap Button_start\nbundle 20 installed"));
    const std::vector<int> steps = ReportsOn(kSilentBundle, kBundleDownloadStart, kBundleDownloadFatal);
    ASSERT_GE(steps.size(), 3u);
    // The start and the failure from the title come first, followed by the start of the new try.
    // Later steps depend on how far that try got, so they are not compared.
    EXPECT_EQ(std::vector(steps.begin(), steps.begin() + 3),
              (std::vector<int>{kBundleDownloadStart, kBundleDownloadFailure, kBundleDownloadStart}));
    // The failure of the whole round of servers is told once, although the bundle was tried twice.
    EXPECT_EQ(ReportsOn(kSilentBundle, kCdnFinalFailure, kCdnFinalFailure).size(), 1u);
    EXPECT_TRUE(std::ranges::any_of(reports, [](auto report) {
        return report.first == kBundlePing && report.second[ParamId::kCdn] == "third";
    }));
}

TEST_F(BundleController, TheDiarysPhotosAskForTheExtensionWhichTheNetworkAloneDoesNotBring) {
    GoOnlineOnTheMap();
    ASSERT_TRUE(Views().GetObjectiveMenuView()->EnterObjective(kDiaryMain, {}, true));
    // With the network back, bundle 20 arrives by itself while bundle 30 stays failed until the
    // player agrees. The tap that raised the question does not open the photo afterwards either;
    // it takes a second one.
    EXPECT_TRUE(Script("bundle 20 installed\nbundle 30 failed\ntap Image_photo\nwait for " + kQuestion +
                       "\ntap Button_yes\nbundle 30 installed\nexpect no Image_photo/Image_select\n"
                       "tap Image_photo\nwait for Image_photo/Image_select"));
}

TEST_F(BundleController, AChapterNeedsTheBundleOfItsCityOrOfItsLayoutsNumber) {
    GoOnlineOnTheMap();
    EXPECT_FALSE(Bundles().CheckChapterBundle(kSushi, false, false));
    // A chapter without a known bundle needs nothing, so it passes even with both flags set.
    EXPECT_TRUE(Bundles().CheckChapterBundle(9999, true, true));
    const int layout =
        StaticViewTbl::SharedStaticViewTbl()->static_view(Diner().static_chapter()->view_id())->edit();
    // The numbers 8 to 15 in the name of a `game_content` layout call for a bundle, shown here at
    // both edges: 8 and 15 lack theirs, 7 and 16 need none. A name without a number, without its
    // ending or with another beginning needs none either.
    const std::pair<std::string, bool> kLayouts[] = {
        {"ui/game_content_8.json", false}, {"ui/game_content_15.json", false},
        {"ui/game_content_7.json", true},  {"ui/game_content_16.json", true},
        {"ui/game_content_.json", true},   {"ui/game_content_8", true},
        {"ui/menu_content_8.json", true}};
    for (const auto& [file, is_there] : kLayouts) {
        // Swaps the file name behind the diner's layout and leaves the chapter itself alone, so
        // the answer can change only through the number in that name.
        Modify(*LoadResTbl::SharedLoadResTbl(),
               R"([{"ID": )" + std::to_string(layout) + R"(, "File": ")" + file + "\"}]");
        EXPECT_EQ(Bundles().CheckChapterBundle(Diner().id(), false, false), is_there) << file;
    }
    EXPECT_TRUE(Download(kBundleOfCity).is_check_done()) << "nobody wanted it fetched";
}

TEST_F(BundleController, APartyComesWithTheCityWhoseKitchenItUses) {
    GoOnlineOnTheMap();
    ActivityInfo& party = *Events().activity(kParty);
    // This check lets the party pass although its bundles are missing. Whether it can really be
    // shown is told by CheckActivityCsbFile, which still says no.
    EXPECT_TRUE(Bundles().CheckActivityBundle(&party, false, false)) << "whatever is missing";
    EXPECT_FALSE(party.CheckActivityCsbFile());
    // Bundles 5 and 12 are those of the second city. The party's file is found once they and
    // bundle 40 are installed.
    ASSERT_TRUE(Script("bundle 5 installed\nbundle 12 installed\nbundle 40 installed"));
    EXPECT_TRUE(party.CheckActivityCsbFile());
}

TEST_F(BundleController, OnlyDevelopersAreOfferedWhatWaitsToBeInstalled) {
    GoOnlineOnTheMap();
    // Keeps the bundle from installing itself after the download, so that it rests in the pending
    // state the test is about.
    Download(kSilentBundle).is_auto_shift = false;
    ASSERT_TRUE(Script("bundle 20 downloaded\nbundle 21 installed\nwait 0.2"));
    int closed = 0;
    Bundles().HandleHotUpdaterNeedShift([&] { ++closed; });
    // An ordinary player sees no dialog: the callback runs at once and the bundle goes on waiting.
    EXPECT_EQ(closed, 1);
    EXPECT_TRUE(Download(kSilentBundle).is_pending());

    User().is_dev_ = true;
    Bundles().HandleHotUpdaterNeedShift([&] { ++closed; });
    // For a developer the callback has to wait for the dialog. Its OK installs the pending bundle.
    ASSERT_TRUE(Script("tap Button_ok\nbundle 20 installed\ntap Image_chapter1"));
    EXPECT_EQ(closed, 2);
}

TEST_F(BundleController, ACheckAfterAFetchOfTheManifestGoesOnOnlyWithTheCity) {
    GoOnlineOnTheMap();
    std::vector<int> there;
    for (const int city : {1, kSecondCity})
        Bundles().CheckChapter(city, [&, city] { there.push_back(city); });
    // Neither check has answered so far; both wait for the manifest. City 1 then goes on at once,
    // while city 2 raises the question and, once that is declined, is not reported.
    ZRHotUpdater::SharedUpdater()->RunFetchSuccessCallbacks(true);
    EXPECT_TRUE(Script("wait for " + kQuestion + "\ntap Button_no"));
    EXPECT_EQ(there, std::vector{1});
}

}  // namespace
