/*
 * Runs screens frame by frame and checks what reaches their views: getting ready, opening,
 * closing, the back key, ticks and new sizes. Probe replaces the view classes and writes its calls
 * into the shared string `calls`, which tests clear just before the part they compare. The tests
 * after these take single pieces without a running screen: the classes and layers of views, the
 * message for a missing widget, the order of sub-panels and the reading of cached data.
 */
#include "Core/FsmScheduler.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/base/HostCalls.h"
#include "engine/base/Log.h"
#include "engine/input/Keys.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/Button.h"
#include "tests/game/Screen/GameFixture.h"

namespace {

std::string calls;  // the functions called on any Probe, in order
// Counted apart from `calls`, so that ticks don't get between the entries that tests compare.
int ticks = 0;

// Stands in for any view, and notes which of its functions are called.
class Probe : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    void RefreshTexts() override { Say("texts"); }
    void RefreshData() override { Say("data"); }
    void AdjustUI() override { Say("adjust"); }
    void AddListeners() override { Say("listeners"); }
    void Open() override { Say("open"); }
    float ActionEnter() override {
        Say("enter");
        return 0;
    }
    void Tick(float) override { ++ticks; }
    void Close() override { Say("close"); }
    void Dispose() override { Say("dispose"); }
    void RefreshDataOnScreenSizeChanged(Vec2 old_size) override {
        // Only the old width is noted, cut to a whole number.
        Say("size " + std::to_string(static_cast<int>(old_size.x)));
    }
    bool OnBackKeyPressed() override {
        Say("back");
        // False passes the question on to the next view, which lets a test see the whole order.
        return takes_back;
    }
    bool takes_back = false;

private:
    // Each entry ends with a space, as in "1:open ", so strings compared with the end of `calls`
    // need it too.
    void Say(const std::string& what) const { calls += std::to_string(id()) + ":" + what + " "; }
};

class Screens : public GameFixture {
protected:
    Screens() {
        calls.clear();
        for (const char* name :
             {"LogoView", "HomepageView", "MsgBoxView", "RecordMenuView", "NoticeMenuView"})
            StandFor<Probe>(name);
        for (EViewId id : {1, 8, 5, 67, 162}) AddView(id, "");
        // View 3 gets named panels instead of an empty layout. It isn't a Probe, so nothing of it
        // shows up in `calls`.
        AddView(3, R"({"name": "Panel_lock"}, {"name": "Panel_touch"},
                      {"name": "Panel_purchase_lock", "children": [{"name": "Image_loading"}, {"name": "Text_tips"}]})");
    }
};

TEST_F(Screens, AViewIsReadyAtOnceOpensAFrameLaterAndMovesInHalfWayThroughTheFade) {
    ScreenManager::SharedSceneManager()->GoToLogoScreen();
    // One frame brings the four preparing calls and no more. Comparing the whole string also
    // proves that the view hasn't opened yet.
    Frames(1);
    EXPECT_EQ(calls, "1:texts 1:data 1:adjust 1:listeners ");
    Frames(2);
    EXPECT_THAT(calls, testing::EndsWith("1:open "));
    Secs(1);
    EXPECT_THAT(calls, testing::EndsWith("1:enter "));
}

TEST_F(Screens, ALeavingScreenClosesItsOwnViewsAndLetsGoOfThoseTheNextOneTook) {
    ScreenManager::SharedSceneManager()->GoToLogoScreen();
    Secs(0.5f);
    Screen()->AddDynamicLayer(5);  // the message box, which the title screen opens as well
    Secs(0.5f);
    calls.clear();
    ScreenManager::SharedSceneManager()->GoToHomepageScreen();
    Secs(2);
    // View 1 belongs to the old screen alone and is closed, then disposed with nothing in between.
    // View 5 is wanted by both screens, so it passes to the new one without being closed.
    EXPECT_THAT(calls, testing::HasSubstr("1:close 1:dispose"));
    EXPECT_THAT(calls, testing::Not(testing::HasSubstr("5:close")));
    EXPECT_TRUE(ViewManager::SharedSceneBuilder()->ExistMsgBoxView());
    EXPECT_FALSE(ViewManager::SharedViewManager()->ExsitLayout(1));
}

TEST_F(Screens, AViewAskedForWhileItLeavesStays) {
    ScreenManager::SharedSceneManager()->GoToLogoScreen();
    Frames(2);
    SceneBuilder* views = ViewManager::SharedSceneBuilder();
    // Kept to compare addresses: the view must be the same object later, not a new one with the
    // same id.
    const ViewLogic* box = views->GetViewForce(5);
    Frames(3);
    EXPECT_TRUE(Screen()->RemoveDynamicLayer(5, false));
    // Removal takes some time, and asking for the view within that time calls it off.
    EXPECT_EQ(views->GetViewForce(5), box);
    calls.clear();
    // Long enough for the removal to have finished if it were still under way.
    Secs(1);
    EXPECT_EQ(views->GetViewNow(5), box);
    EXPECT_THAT(calls, testing::Not(testing::HasSubstr("close")));
    // With nobody asking this time, the same call does remove the view, so the earlier request
    // cancelled one removal and didn't pin the view for good.
    EXPECT_TRUE(Screen()->RemoveDynamicLayer(5, false));
    Secs(1);
    EXPECT_FALSE(views->ExistViewNow(5));
}

TEST_F(Screens, TheBackKeyAsksTheHighestViewFirstAndRestsWhileTheScreenIsLockedOrWaits) {
    ScreenManager::SharedSceneManager()->GoToHomepageScreen();
    Secs(1);
    calls.clear();
    // No Probe takes the key, so the question runs through all four views and the result is false.
    // The order is that of the layers, not of the ids.
    EXPECT_FALSE(Screen()->OnBackKeyPressed());
    EXPECT_EQ(calls, "5:back 67:back 162:back 8:back ");

    calls.clear();
    Screen()->LockUi("test");
    // From here on the key is released through Keys instead of calling the screen directly.
    Keys::Get().Release(Key::Back);
    EXPECT_EQ(calls, "");
    Screen()->LockUi("test");
    Screen()->UnlockUi("test");
    EXPECT_FALSE(Screen()->IsLock()) << "the lock is no counter";
    Keys::Get().Release(Key::Back);
    EXPECT_THAT(calls, testing::StartsWith("5:back"));

    calls.clear();
    // The lock is already off, so it is the waiting alone that holds the key back.
    Screen()->ShowWaiting(0, false);
    Keys::Get().Release(Key::Back);
    EXPECT_EQ(calls, "");
    Screen()->HideWaiting();
    Keys::Get().Release(Key::Back);
    EXPECT_THAT(calls, testing::StartsWith("5:back"));
}

TEST_F(Screens, OnlyTheMapsBackKeyLeadsOutOfTheGame) {
    int asked = 0;
    // The function refers to the local `asked`, so it has to be removed before the test ends.
    HostCalls::Get().Register("AdsManager", "exitAD", [&](const auto&) {
        ++asked;
        return Value();
    });
    // The map comes last: the count stays 0 on the two screens before it and becomes 1 there. The
    // map then stays on for the pop-up checks below.
    for (const EGameScreenID id : {EGameScreenID_Loading, EGameScreenID_GamePlay, EGameScreenID_GameMap}) {
        ScreenManager::SharedSceneManager()->Build(id, {3});
        Secs(1);
        Keys::Get().Release(Key::Back);
        EXPECT_EQ(asked, id == EGameScreenID_GameMap) << id;
    }
    MenuPopManager& pops = *RuntimeManagers::SharedMenuPopManager();
    // With pop-ups still arriving the key does nothing and the count stays at 1; once they have
    // stopped it rises to 2.
    for (const bool arrives : {true, false}) {
        pops.SetPopState(arrives);
        Keys::Get().Release(Key::Back);
        EXPECT_EQ(asked, arrives ? 1 : 2) << "pop-ups may still come";
    }
    HostCalls::Get().Remove("AdsManager", "exitAD");
}

TEST_F(Screens, TheGamesFrameReachesEachViewOnceHoweverOftenTheGameStarts) {
    ScreenManager::SharedSceneManager()->GoToLogoScreen();
    Frames(2);
    RuntimeInfo* runtime = RuntimeInfo::SharedRuntimeInfo();
    // Sends one tick through the scheduler and returns how many reached a Probe. Only view 1 is
    // up, so 1 is right and 2 would mean a double hook.
    const auto tick = [] {
        ticks = 0;
        FsmScheduler::SharedFsmScheduler()->Tick(0.1f);
        return ticks;
    };
    runtime->Initialize();
    runtime->Initialize();
    EXPECT_EQ(tick(), 1);
    // A single Clear undoes both calls of Initialize.
    runtime->Clear();
    EXPECT_EQ(tick(), 0);
    runtime->Initialize();
    EXPECT_EQ(tick(), 1);
    // Unhooks the runtime again, so that it doesn't go on ticking in later tests.
    runtime->Clear();
}

TEST_F(Screens, ANewSizeReachesLayoutsAndViews) {
    ScreenManager::SharedSceneManager()->GoToLogoScreen();
    Secs(1);
    calls.clear();
    // The stage must have its new size before the screen is told. The view is handed the old
    // width, 1580, while its layout already has the new visible size.
    Stage::Get().SetSurface({960, 720});
    Screen()->RefreshLayoutOnScreenSizeChanged(960, 720);
    EXPECT_EQ(calls, "1:size 1580 ");
    EXPECT_EQ(ViewManager::SharedViewManager()->GetLayout(1, true)->ui()->Size(), Stage::Get().VisibleSize());
}

using SceneBuilders = RunningGame;

TEST_F(SceneBuilders, KnowsTheClassAndLayerOfEveryView) {
    struct Case {
        EViewId id;
        int zorder;
    };
    SceneBuilder builder;
    for (const char* name : {"GameContent", "ChefRoadActivityMenuView", "GamePlayMenu", "FireworksView"})
        StandFor<Probe>(name);
    for (const Case& c : {Case{24, 4}, {1008, 4}, {247, 11}, {120, 12}, {96, 17}}) {
        // No expected layer is -1, so a builder that failed to set the value would be noticed.
        int zorder = -1;
        const Ref<ViewLogic> view = builder.CreateViewLogic(c.id, zorder);
        ASSERT_TRUE(view) << c.id;
        EXPECT_EQ(view->id(), c.id);
        EXPECT_EQ(zorder, c.zorder) << c.id;
    }
    // Unknown ids give no view and must leave the caller's value alone, which the 77 shows.
    for (EViewId id : {0, -1, 999999}) {
        int zorder = 77;
        EXPECT_FALSE(builder.CreateViewLogic(id, zorder)) << id;
        EXPECT_EQ(zorder, 77) << "untouched";
    }
}

TEST(WidgetLookup, AMissingWidgetIsNamedWithTheFileThatLacksIt) {
    std::string log;
    SetLogSink([&](std::string_view line) { log.append(line); });
    const Ref<Node> root = BuildLayoutFrom(R"({"children": [{"name": "Panel_a"}]})", "layout/a.json");
    // The panel exists but has no such child. The message joins the path inside the layout to the
    // file name given when it was built.
    Find<Button>(root->Child("Panel_a"), "Button_ok");
    // The sink refers to the local `log` and must be gone before that is.
    SetLogSink({});
    EXPECT_THAT(log, testing::StartsWith("layout/a.json: no widget \"Panel_a/Button_ok\""));
}

TEST(SubPanels, TheLastPanelClosesTheMenu) {
    class Menu : public SubPanels {
        void EnterViewAction(EView panel) override { calls += "+" + std::to_string(panel); }
        void ExitViewAction(EView panel, Callback done) override {
            calls += "-" + std::to_string(panel);
            // Finishing at once completes every exit inside ExitView, so the order can be compared
            // without running frames.
            done();
        }
    } menu;
    calls.clear();
    menu.EnterMenu(4, {}, [] { calls += " closed"; });
    menu.EnterView(7);
    // Entering the current panel again repeats its action but doesn't stack it twice: the close
    // below returns to 4, which is why the switch then leaves 4 and not 7.
    menu.EnterView(7);
    menu.ExitView(-1, SubPanels::EViewAction_Close);
    EXPECT_EQ(calls, "+4+7+7-7");
    // A switch replaces the current panel, so 9 is the only one left and closing it closes the
    // menu.
    menu.ExitView(9, SubPanels::EViewAction_Switch);
    EXPECT_EQ(menu.GetCurLayoutId(), 9);
    menu.ExitView(-1, SubPanels::EViewAction_Close);
    EXPECT_EQ(calls, "+4+7+7-7-4+9-9 closed");
}

TEST(DataCache, ReadsWhatWasLeftAsWhatIsAskedFor) {
    DataCache cache;
    cache.PushDataCache("flag", true);
    // The second argument says whether the read also removes the entry; here it stays for the next
    // line.
    EXPECT_TRUE(cache.GetBoolDataCache("flag", false));
    EXPECT_EQ(cache.GetIntDataCache("flag", true), 0) << "flags are stored the other way round";
    EXPECT_FALSE(cache.GetBoolDataCache("flag", false)) << "taken away by the read before";
    cache.PushDataCache("share", 2.5f);
    EXPECT_EQ(cache.GetStringDataCache("share", false), "2.5");
    cache.PushDataCache("count", 3);
    // Since 0 stands for true, a count of 3 reads as false.
    EXPECT_FALSE(cache.GetBoolDataCache("count", false));
}

}  // namespace
