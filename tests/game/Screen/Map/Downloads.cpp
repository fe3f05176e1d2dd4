// Cities and chapters whose content is missing.
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Screen/Menu/Map/Endless/LevelsEndlessMenuView.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentFetch.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentServices.h"
#include "Implementary/Screen/Menu/Map/Shared/LevelStart.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/Values.h"
#include "tests/game/Screen/Map/InTheCity.h"

namespace {

// Has no content, and notes what the game asks for.
struct EmptyShelves : ContentServices {
    // Both overloads say no, so a caller that looks for content first has to go on to one of the
    // fetches below.
    bool IsPresent(const ChapterInfo&) const override { return false; }
    bool IsPresent(const MapInfo&) const override { return false; }
    bool HasBundles() const override { return bundles; }
    bool IsBundleInstalled(int) const override { return false; }
    bool FetchBundle(int city, bool) override { return Note("bundle", city); }
    // Note returns true, so this answers false: the bundle is not there, and the request is on
    // record.
    bool HaveBundleOrFetch(int chapter, bool) override { return !Note("level", chapter); }
    // With `store` false the && stops before Note, so a store that is switched off leaves no trace
    // in `asked`.
    bool FetchAssetPack(int, int city) override { return store && Note("store", city); }
    bool HasHotContent() const override { return true; }
    std::optional<PackProgress> FindPack(ContentPack pack) const override { return PackProgress{pack}; }
    // The callback is dropped without a call, so a download stays under way for as long as the
    // test runs.
    void FetchPack(ContentPack pack, bool, bool, std::function<void(bool)>) override {
        Note(pack.kind == ContentPack::kCity ? "city" : "chapter", pack.id);
    }
    // Adds to the record in the order of the calls, as in "chapter 2;chapter 1;". It returns true
    // so that the fetches can pass the result on as "started".
    bool Note(const std::string& what, int id) {
        asked += what + " " + std::to_string(id) + ";";
        return true;
    }

    // With both off, as they are by default, a city can only be asked for through FetchPack, which
    // gives "city 1;" in the test of the endless menu.
    bool bundles = false, store = false;
    std::string asked;
};

class Downloads : public InTheCity {
protected:
    void SetUp() override {
        InTheCity::SetUp();
        // The game starts and reaches the map before the services are swapped, so nothing from the
        // start gets into `asked`.
        ContentServices::StandIn(&services);
    }
    void TearDown() override { ContentServices::StandIn(nullptr); }

    EmptyShelves services;
};

TEST_F(Downloads, OnlyTheFirstServiceThatCanBringsACity) {
    // The order is bundle, store, pack. In the first row both could bring the city, yet only
    // "bundle 2;" may be noted; with both off the request ends in FetchPack as "city 2;".
    const struct {
        bool bundles, store;
        const char* asked;
    } kCases[] = {{true, true, "bundle 2;"}, {false, true, "store 2;"}, {false, false, "city 2;"}};
    for (const auto& expected : kCases) {
        // Note only appends, so without this the second case would still hold the first one's
        // request.
        services.asked.clear();
        services.bundles = expected.bundles;
        services.store = expected.store;
        EXPECT_FALSE(HaveCityOrFetch(*CityShown()->GetNextMap(), CityDoor::Bus));
        EXPECT_EQ(services.asked, expected.asked);
    }
}

TEST_F(Downloads, ARestaurantShowsItsDownloadAtMostTenTimesASecond) {
    Map().RefreshChapters();
    EXPECT_FALSE(OpenOrFetchChapter(Diner()));
    EXPECT_EQ(services.asked, "chapter 2;chapter 1;") << "the next one to open is fetched ahead";

    // One number serves for all three percentages, and only 100 counts as done.
    const auto report = [](int percent, bool force) {
        Map().LoadingEffect({.pack = {ContentPack::kChapter, 1},
                             .downloaded = percent,
                             .unpacked = percent,
                             .shown = percent,
                             .done = percent == 100},
                            force);
    };
    const LoadingBar* bar =
        Find<LoadingBar>(Map().GetChapterWidget(1), "layout_hot_update/Image_progress/LoadingBar_progress");
    // The first report is shown at once. The second comes in the same moment and is dropped, so
    // the bar stays at 20; after 0.2 seconds, more than the tenth that has to pass, 40 gets
    // through.
    report(20, false);
    report(30, false);
    EXPECT_EQ(bar->Percent(), 20);
    ASSERT_TRUE(Script("wait 0.2"));
    report(40, false);
    EXPECT_EQ(bar->Percent(), 40);
    // This follows straight on the report of 40, so it needs `force` to be shown. The bar then
    // goes away, but the restaurant must not open by itself.
    report(100, true);
    EXPECT_TRUE(Script("expect no Image_chapter1/layout_hot_update\nexpect no Panel_store"));
}

TEST_F(Downloads, ALevelsContentComesBeforeTheVideoForItsBooster) {
    // HaveBundleOrFetch answers false here, so the video's Sheet must not appear: a player would
    // watch it for a level that cannot start yet. The 1 in "level 1;" is the chapter's id.
    PlayWithVideoBooster(&LevelNo(1));
    EXPECT_TRUE(Script("wait 1\nexpect no Sheet"));
    EXPECT_EQ(services.asked, "level 1;");
}

TEST_F(Downloads, TheEndlessMenuGoesOnAsItWasWhileItsContentComes) {
    ASSERT_TRUE(Views().GetLevelsEndlessMenuView()->EnterInfo());
    ASSERT_TRUE(Script("wait 1\ntap Panel_info/Button_start\nwait 1"));
    EXPECT_EQ(services.asked, "city 1;");
    // The start was refused for want of content, so the run must not be marked as an endless one.
    // The panel also has to take taps still, which closing it shows.
    EXPECT_FALSE(Endless().IsCurPlayLevelsEndless());
    EXPECT_TRUE(Script("tap Panel_info/Image_close\nwait for no Panel_info"));
}

}  // namespace
