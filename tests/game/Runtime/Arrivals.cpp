// What happens when the player comes to a map, and the ways there.
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/GameObject/Runtime/ChapterActivityButtonComponent.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "engine/layout/Layout.h"
#include "tests/game/Screen/Play/LevelScreen.h"

namespace {

class Arrival : public LevelScreen {
protected:
    static MenuPopManager& Pops() { return *RuntimeManagers::SharedMenuPopManager(); }
    static ChapterInfo* Chapter(int id) { return PlayerLists::GetChapterList()->chapter(id); }
};

// The callback only counts, so a chain that never ends gives 0 and one that ends twice gives 2.
// The count is read after Play(5), so that a late second call shows as well.
TEST_F(Arrival, TheChainOfAPlainArrivalRunsToItsEndOnce) {
    int ends = 0;
    Pops().HandleMapEnter([&] { ++ends; });
    Play(5);
    EXPECT_EQ(ends, 1);
}

TEST_F(Arrival, UpgradingAfterALossOpensTheTabOfWhatWasAdvised) {
    for (const auto& [kind, tab] : {std::pair{GameObject::kBaseFood, EChapterInfoSubType_BaseFood},
                                    {GameObject::kMachine, EChapterInfoSubType_Machine}}) {
        Runtime().SelectLevel(&First());
        // Set in each pass, since the arrival uses the flag up, as the check below shows.
        Runtime().upgrade_tips_on_return_ = true;
        Screens().SetScreenAppointState(EScreenAppointStateType_LostPromotion, kind, 1);
        Screens().LoadingAndGoToScreen(EGameScreenID_GameMap, false);
        // The script first waits for Loading to appear, since a wait for its absence alone could
        // succeed before it had begun.
        ASSERT_TRUE(Script("wait for Loading\nwait for no Loading\nwait for Panel_store\nwait 1"));
        EXPECT_EQ(Views().GetExistGameChapterView()->tab(), tab);
        EXPECT_FALSE(Runtime().upgrade_tips_on_return_);
        ASSERT_TRUE(Script("back\nwait for no Panel_store"));
    }
}

TEST_F(Arrival, TheNextRestaurantIsOfferedUnlessThePlayerComesFromALevel) {
    // Skipping to this level already brings up the offer, which is closed here so that the loop
    // starts without it.
    ASSERT_TRUE(Script("skip to 1 15\ntap Panel_lock_info/Image_close\nwait 1"));
    for (const auto& [arrival, shown] : {std::pair{EScreenAppointStateType_WonContinue, "Panel_store"},
                                         {EScreenAppointStateType_PausedQuit, "Panel_store"},
                                         {EScreenAppointStateType_Normal, "Panel_lock_info"}}) {
        Screens().SetScreenAppointState(arrival);
        Screens().LoadingAndGoToScreen(EGameScreenID_GameMap, false);
        EXPECT_TRUE(Script("wait for Loading\nwait for no Loading\nwait for " + std::string(shown)))
            << arrival;
        // The plain arrival comes last and shows the offer instead of the store, so the steps
        // below, which first close the store, don't fit it.
        if (arrival == EScreenAppointStateType_Normal) continue;
        EXPECT_TRUE(
            Script("wait 2\nback\nwait for no Panel_store\ntap Image_chapter3\ntap Button_find\n"
                   "wait for Button_open\ntap Panel_lock_info/Image_close\nwait 1"))
            << "a player who looks for keys is shown the next restaurant";
    }
}

TEST_F(Arrival, APlaceInAnotherCityIsTravelledTo) {
    MapList& maps = *PlayerLists::GetMapList();
    const int home = maps.GetCurMap()->id();
    maps.GoMap(home + 1);
    Screens().LoadingAndGoToScreen(EGameScreenID_GameMap);
    ASSERT_TRUE(Script("wait for Loading\nwait for no Loading\nwait 2"));
    // Without this check the test could pass although the player had never left home.
    ASSERT_NE(maps.GetCurMap()->id(), home);

    // This one call has to change the map, load the screen and open the chapter at the tab of
    // place 2, so the script waits for a second Loading.
    Runtime().GoChapterPlace(Chapter(1), 2, RuntimeInfo::kAnyLevel);
    ASSERT_TRUE(Script("wait for Loading\nwait for no Loading\nwait for Panel_store\nwait 1"));
    EXPECT_EQ(maps.GetCurMap()->id(), home);
    EXPECT_EQ(Runtime().select_chapter_id_, 1);
    EXPECT_EQ(Views().GetExistGameChapterView()->tab(), EChapterInfoSubType_Machine);
}

TEST_F(Arrival, ANightInTheBackgroundBeginsANewDay) {
    // 86400 seconds are one day, so a count that starts at 1 must come to 2. A run of days taken
    // for broken would not get there.
    User().continuous_login_days_ = 1;
    ASSERT_TRUE(Script("background 86400\nwait 0.2"));
    EXPECT_EQ(User().continuous_login_days_, 2);
    User().CheckUsrGameInfo();
    EXPECT_TRUE(User().IsToday1stLogin()) << "the next start still counts as the day's first";
}

TEST_F(Arrival, PurchasesThatTheStoreBeganAreEachGrantedOnce) {
    PurchaseList& purchases = Purchases();
    int expected = Gems();
    for (int id : {1, 2}) {
        const PurchaseInfo* pack = purchases.GetPurchaseInfo(id);
        // The rewards are summed before the delivery, so a pack that is granted twice or not at
        // all makes the gems differ.
        expected += pack->GetRewardInfo()->GetRewardGem();
        purchases.AddStorPromotePurchaseID("larderfell.p00" + std::to_string(id),
                                           "order " + std::to_string(id));
    }
    int ends = 0;
    MenuPopManager::DeliverPromotedPurchases([&] { ++ends; });
    // One tap for each purchase. The callback belongs to the whole delivery, so it comes once and
    // not once per pack.
    ASSERT_TRUE(Script("tap Button_get\nwait 3\ntap Button_get\nwait 3"));
    EXPECT_EQ(Gems(), expected);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(purchases.HasStorPromotePurchaseIds());
}

TEST_F(Arrival, AChaptersDownloadShowsItsStateAndMakesWayOnce) {
    const Ref<Node> owner = BuildLayout("layout/level/download.json"), other = Make<Node>();
    CurrentScreen()->AddChild(owner);
    ChapterDownload download{.is_done = false, .percent = 12.34f};
    int ends = 0;
    // The component gets a function that makes the getter, and both refer to the test's own
    // download, so a later change to that struct is what the component reads next.
    owner->AddComponent(Make<ChapterActivityButtonComponent>([&] { return [&] { return download; }; },
                                                             other.get(), [&] { ++ends; }));
    EXPECT_TRUE(Script("wait for \"12.3%\""));
    EXPECT_FALSE(other->Visible());

    download.has_failed = true;
    Play(0.1f);
    EXPECT_EQ(owner->Child("Image_progress")->Child("LoadingBar_progress")->Tint(), (Color{255, 0, 0, 255}));
    // The default state must count as finished: the owner hides, the other node takes its place,
    // and the callback must not run again in the rest of Play(1).
    download = {};
    Play(1);
    EXPECT_TRUE(other->Visible() && !owner->Visible());
    EXPECT_EQ(ends, 1);
}

TEST_F(Arrival, TheHelpDeskLearnsWhoAsks) {
    Runtime().EnterAiHelpView();
    EXPECT_TRUE(Script("called showFAQs \"game_days\""));
}

}  // namespace
