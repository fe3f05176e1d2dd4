// What stays loaded between screens, and what the loading screen has to do.
#include "engine/base/Clock.h"
#include "tests/game/Screen/GameFixture.h"

namespace {

// Checks which views and files stay in memory when screens change. A view that takes 0.6 seconds
// to set up, on a clock that the test moves, is compared with a limit of 0.5 and must stay loaded
// after it leaves. The other test goes from one screen to another and reads the list of files to
// drop and to load.
class SlowView final : public ViewLogic {
public:
    using ViewLogic::ViewLogic;
    void InitView(Node*) override { Clock::Get().Advance(0.6); }
};

class LoadingTest : public GameFixture {
protected:
    // The clock and these tables are shared by the whole process, so rows and a fixed time would
    // leak into later tests.
    ~LoadingTest() override {
        Clock::Get().Release();
        StaticViewTbl::SharedStaticViewTbl()->Clear();
        LoadResTbl::SharedLoadResTbl()->Clear();
    }
};

TEST_F(LoadingTest, AViewThatLoadsSlowlyStaysLoadedWhenItLeaves) {
    Clock::Get().Fix("2026-12-26 10:00:00");
    StandFor<SlowView>("ShopView");
    world.Write("data/constants.json", R"([{"ID": 26, "Type": 0, "Value": 0.5}])");
    ConstantTbl::SharedConstantTbl()->Load("data/constants.json");
    constexpr EViewId kShop = 7;
    AddView(kShop, "", true);
    ScreenManager::SharedSceneManager()->Build(EGameScreenID_Logo, {});
    Frames(2);

    const ViewManager& views = *ViewManager::SharedViewManager();
    // Returns the address of the view, taken while it is on the screen. With true, GetLayout finds
    // nothing after the view has left; with false it still finds one that is kept loaded.
    const auto open_and_leave = [&] {
        Screen()->AddDynamicLayer(kShop);
        const View* view = views.GetLayout(kShop, true);
        Frames(3);
        EXPECT_TRUE(Screen()->RemoveDynamicLayer(kShop, false));
        Frames(5);
        EXPECT_FALSE(views.GetLayout(kShop, true));
        return view;
    };
    const View* view = open_and_leave();
    EXPECT_EQ(views.GetLayout(kShop, false), view);
    // The same address means that the second opening used the kept view and did not build another.
    EXPECT_EQ(open_and_leave(), view);
    // Forgets the measured time. The next opening reuses the kept view, so no new time is
    // measured, and the view is dropped when it leaves.
    ViewManager::SharedViewManager()->ResetLayoutLoadSec(kShop);
    open_and_leave();
    EXPECT_FALSE(views.ExsitLayout(kShop));
}

TEST_F(LoadingTest, WhatBothScreensNeedStaysAndGroupsCountEachOfTheirs) {
    world.Write("data/views.json",
                R"([{"ID": 13, "Edit": 1, "Load": "{2}"}, {"ID": 48, "Edit": 4, "Load": "{2,3}"}])");
    world.Write("data/files.json",
                R"([{"ID": 1, "Type": 0, "File": "a.png"}, {"ID": 2, "Type": 5, "File": "{1,2,3}"},
        {"ID": 3, "Type": 1, "File": "b.json"}, {"ID": 4, "Type": 4, "File": "{7,8}"}])");
    StaticViewTbl::SharedStaticViewTbl()->Load("data/views.json");
    LoadResTbl::SharedLoadResTbl()->Load("data/files.json");

    ScreenManager* screens = ScreenManager::SharedSceneManager();
    screens->LoadingAndGoToScreen(EGameScreenID_EditorLevel);
    screens->LoadingAndGoToScreen(EGameScreenID_GameMapSelect);
    const ScreenManager::LoadingMsgs work = screens->GetScreenLoadMsgs();
    std::string order;
    for (const LoadingMsg& entry : work)
        order += (entry.is_load ? "+" : "-") + std::to_string(entry.res->id());
    // File 1 is needed by the first screen alone and is dropped. File 2 is needed by both, so
    // there is no -2, though it is still in the list to load.
    EXPECT_EQ(order, "-1+2+3+4");
    // Groups count with each file they name: 1 for file 1, 3 for group 2, 1 for file 3 and 2 for
    // group 4, which makes 7. The entry to drop counts as well.
    EXPECT_EQ(ScreenManager::GetScreenLoadMsgsTotalNum(work), 7);
}

}  // namespace
