/*
 * Checks how the stage goes from scene to scene, in what order a frame does its work, how it
 * measures time and how it fits the design into the surface. A scene given to Show takes over at
 * the end of the next frame, and during a fade the old scene runs on until the fade is over.
 */
#include "engine/run/Stage.h"

#include "tests/engine/scene/OnStage.h"

namespace {

TEST_F(OnStage, BothScenesActDuringAFade) {
    const Weak<Scene> old = scene;
    scene->on_exit = Say("exit ");
    node->Run(RepeatForever(MoveBy({1, 0}, Stage::kInterval)));
    // Leaves the old scene to the stage; held here as well, it could not be gone at the end.
    scene = nullptr;
    Ref<Scene> next = Make<Scene>();
    next->on_enter = Say("enter ");
    Stage::Get().Show(next, 0.5f);
    // The new scene first acts in the second frame, so its 0.5 s are up in frame 31, where the
    // fade ends too. The old scene must still be there for this callback.
    next->Run(Sequence({Wait(0.5f), Call([&] { old->RemoveAllChildren(); })}));

    Frames(1);
    EXPECT_EQ(said, "enter ");
    EXPECT_EQ(Stage::Get().Current(), next.get());
    EXPECT_TRUE(Stage::Get().Fading());
    Frames(29);
    EXPECT_EQ(said, "enter ");
    EXPECT_NEAR(node->Position().x, 30, 1e-3) << "the old scene goes on";
    Frames(1);
    EXPECT_EQ(said, "enter exit ") << "whoever else let go of the old scene";
    EXPECT_FALSE(Stage::Get().Fading());
    EXPECT_FALSE(old);
}

TEST_F(OnStage, AnotherSceneDuringAFadeEndsIt) {
    scene->on_exit = Say("first out ");
    const Ref<Scene> second = Make<Scene>(), third = Make<Scene>();
    second->on_exit = Say("second out ");
    Stage::Get().Show(second, 1);
    Frames(5);
    Stage::Get().Show(third, 0.1f);
    // One frame is enough to end the first fade, though it had most of its second left. The next
    // one takes 0.1 s, or six frames.
    Frames(1);
    EXPECT_EQ(said, "first out ");
    Frames(6);
    EXPECT_EQ(said, "first out second out ");
    EXPECT_EQ(Stage::Get().Current(), third.get());
    Stage::Get().Show(third);
    Frames(2);
    EXPECT_TRUE(third->Running()) << "shown again, it stays";
}

TEST_F(OnStage, AFrameKeepsItsOrder) {
    int target = 0;
    Scheduler::Get().SetUpdate(&target, 0, [&](float) { said += "update "; });
    node->Run(Call(Say("action ")));
    node->Once("x", 0, [&](float) {
        said += "timer ";
        RunOnMainThread(Say("queue "));
        Pooled(Make<Node>())->on_exit = [] {};
    });
    const Ref<Scene> next = Make<Scene>();
    next->on_enter = Say("scene ");
    Stage::Get().Show(next);
    const long before = Stage::Get().Frames();
    Frames(1);
    // The scheduler outlives this test, and the callback refers to the test's own data.
    Scheduler::Get().CancelAll(&target);
    EXPECT_EQ(said, "update timer action queue scene ");
    EXPECT_EQ(Stage::Get().Frames(), before + 1);
}

TEST_F(OnStage, LongFramesAreCutAndAResumeStartsAfresh) {
    Stage& stage = Stage::Get();
    stage.Frame(3);
    EXPECT_EQ(stage.LastFrame(), 0.1f);
    stage.Pause();
    node->Run(Call(Say("x")));
    stage.Frame(1);
    EXPECT_EQ(said, "");
    stage.Resume();
    stage.Frame(3);
    // The 3 s are not even cut to 0.1 but count as one plain frame, so time spent away doesn't
    // reach the actions.
    EXPECT_EQ(stage.LastFrame(), Stage::kInterval);
    EXPECT_EQ(said, "x");
}

TEST_F(OnStage, FitsTheWholeDesignIntoTheSurface) {
    Stage& stage = Stage::Get();
    stage.SetFitRule([](Vec2) { return Vec2{1000, 500}; });
    stage.SetSurface({2000, 1200});
    // The width allows 2000 / 1000 = 2 and the height 1200 / 500 = 2.4, and the smaller one
    // counts. The design is then 1000 high, which leaves 100 above and below.
    EXPECT_EQ(stage.ViewScale(), 2);
    EXPECT_EQ(stage.ViewOffset(), (Vec2{0, 100}));
    EXPECT_EQ(stage.FromPixels({0, 1100}), (Vec2{0, 0})) << "the strip below belongs to nobody";
    EXPECT_EQ(stage.FromPixels({2000, 100}), (Vec2{1000, 500}));
    EXPECT_EQ(scene->Size(), (Vec2{1000, 500}));
    stage.SetSurface({0, 0});
    EXPECT_EQ(stage.SurfaceSize(), (Vec2{2000, 1200})) << "as of a minimised window";
}

}  // namespace
