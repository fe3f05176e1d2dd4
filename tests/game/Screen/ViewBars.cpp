// A loading bar runs from one value to another in a given time.
#include "Implementary/Screen/ViewLogic.h"
#include "engine/render/Effects.h"
#include "engine/widgets/Values.h"
#include "tests/engine/scene/OnStage.h"

namespace {

class ViewBarsTest : public OnStage {
protected:
    ViewBarsTest() { scene->AddChild(bar); }

    // Runs the bar, and returns the number of frames until it stops.
    int Run(float from, float to, float secs) {
        bool done = false;
        told = 0;
        ViewLogic::RunFromToLoadingBarTimer(
            bar, from, to, secs, [&] { done = true; }, [&](float) { ++told; });
        int frames = 0;
        for (; !done && frames < 200; ++frames) Frames(1);
        EXPECT_FALSE(ViewLogic::IsLoadingBarRunningTimer(bar));
        EXPECT_EQ(bar->Percent(), to);
        return frames;
    }
    Ref<LoadingBar> bar = Make<LoadingBar>();
    int told = 0;
};

TEST_F(ViewBarsTest, RunsEndAtTheirTarget) {
    EXPECT_NEAR(Run(0, 100, 1), 60, 1);
    EXPECT_NEAR(told, 60, 1);
    EXPECT_EQ(Run(40, 40, 1), 0);
    EXPECT_EQ(told, 0);
    EXPECT_EQ(Run(0, 33.3f, 0), 1);
    EXPECT_EQ(Run(80.3f, 20.1f, 0), 1);
    EXPECT_NEAR(Run(80, 20, 1), 60, 1);
}

TEST_F(ViewBarsTest, ASecondRunEndsTheFirstWithoutItsCallbacks) {
    bool first = false;
    bar->SetPercent(0);
    ViewLogic::RunLoadingBarTimer(bar, 50, 1, [&] { first = true; });
    Run(0, 100, 0.5f);
    Frames(60);
    EXPECT_FALSE(first);
}

}  // namespace
