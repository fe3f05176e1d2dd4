/*
 * Checks the timers of a Scheduler, the queue of work for the main thread, and the timers that
 * nodes keep. A timer is known by its target's address together with a key, so plain ints serve as
 * targets. Tick runs the updates by priority and then the timers in the order of arming; a timer
 * that a callback cancels before its turn doesn't run, and one that it arms waits for the next
 * tick.
 */
#include "engine/scene/Scheduler.h"

#include <thread>

#include "tests/engine/scene/OnStage.h"

namespace {

TEST(Scheduler, RunsByIntervalDelayAndCount) {
    // An interval of 1 falls due in every second frame, and one of 0.25 twice in a frame. The
    // count of repeats leaves out the first run, so 1 gives two runs and 0 gives one.
    const struct {
        const char* name;
        Scheduler::Timing timing;
        const char* frames;  // runs in each frame of 0.5 s
    } cases[] = {
        {"every frame", {}, "1111111"},
        {"every second", {.interval = 1}, "0101010"},
        {"first after 2 s, then every second", {.interval = 1, .delay = 2}, "0001010"},
        {"every second, one repeat", {.interval = 1, .repeats = 1}, "0101000"},
        {"once, next frame", {.repeats = 0}, "1000000"},
        {"faster than the frames", {.interval = 0.25f}, "2222222"},
        {"paused", {.paused = true}, "0000000"},
    };
    for (const auto& [name, timing, frames] : cases) {
        Scheduler scheduler;
        int runs = 0;
        scheduler.Every(&scheduler, "x", timing, [&](float) { ++runs; });
        std::string seen;
        for (int frame = 0; frame < 7; ++frame) {
            runs = 0;
            scheduler.Tick(0.5f);
            seen += std::to_string(runs);
        }
        EXPECT_EQ(seen, frames) << name;
    }
}

TEST(Scheduler, UpdatesRunFirstByPriorityThenTimersInOrder) {
    Scheduler scheduler;
    std::string ran;
    const int a = 0, b = 0, c = 0;
    scheduler.EveryFrame(&b, "x", [&](float) { ran += 'b'; });
    scheduler.EveryFrame(&a, "x", [&](float) { ran += 'a'; });
    scheduler.SetUpdate(&a, 5, [&](float) { ran += '5'; });
    scheduler.SetUpdate(&b, -1, [&](float) { ran += '-'; });
    scheduler.SetUpdate(&c, 5, [&](float) { ran += 'c'; });
    scheduler.Tick(1);
    // The lower priority goes first, and the two updates of priority 5 keep the order of setting.
    // The timers follow, b before a, as they were armed.
    EXPECT_EQ(ran, "-5cba");
}

TEST(Scheduler, CallbacksCancelAndArmTimers) {
    Scheduler scheduler;
    std::string ran;
    const int a = 0, b = 0;
    scheduler.EveryFrame(&a, "x", [&](float) {
        ran += 'a';
        scheduler.Cancel(&a, "x");
        scheduler.Cancel(&b, "x");
        // Takes the key that was just given up. It is a new timer that lines up behind y, hence
        // the yA of the second tick.
        scheduler.EveryFrame(&a, "x", [&](float) { ran += 'A'; });
        ran += '.';  // the cancelled callback's captures are still alive
    });
    scheduler.EveryFrame(&b, "x", [&](float) { ran += 'b'; });
    scheduler.EveryFrame(&b, "y", [&](float) { ran += 'y'; });
    scheduler.Tick(1);
    EXPECT_EQ(ran, "a.y");
    scheduler.Tick(1);
    EXPECT_EQ(ran, "a.yyA");
    scheduler.CancelAll(&b);
    EXPECT_FALSE(scheduler.Has(&b, "y"));
    EXPECT_TRUE(scheduler.Has(&a, "x")) << "the same key on two targets is two timers";
}

TEST(Scheduler, TimersArmedOnAPausedTargetWait) {
    Scheduler scheduler;
    int runs = 0;
    const int target = 0;
    scheduler.EveryFrame(&target, "first", [&](float) { ++runs; });
    scheduler.Pause(&target);
    // The pause belongs to the target and not to the timers it had, so this one is held as well.
    scheduler.EveryFrame(&target, "second", [&](float) { ++runs; });
    scheduler.Tick(1);
    EXPECT_EQ(runs, 0);
    scheduler.Resume(&target);
    scheduler.Tick(1);
    EXPECT_EQ(runs, 2);
}

TEST(MainThread, WorkPostedByWorkWaitsForTheNextTurn) {
    std::string ran;
    // The join makes sure that a is queued before b. The thread itself doesn't touch ran, so the
    // string needs no lock.
    std::thread([&] {
        EXPECT_FALSE(IsMainThread());
        RunOnMainThread([&] {
            ran += 'a';
            RunOnMainThread([&] { ran += 'c'; });
        });
    }).join();
    RunOnMainThread([&] { ran += 'b'; });
    EXPECT_EQ(ran, "") << "never inside the call that posts it";
    RunMainThreadQueue();
    EXPECT_EQ(ran, "ab");
    RunMainThreadQueue();
    EXPECT_EQ(ran, "abc");
}

using NodeTimers = OnStage;

TEST_F(NodeTimers, StopAllActionsLeavesThemAndPausesAreTheNodesOwn) {
    const Ref<Node> child = Make<Node>();
    node->AddChild(child);
    node->EveryFrame("bar", [this](float) { said += 't'; });
    node->Run(RepeatForever(Call(Say("a"))));
    child->Run(RepeatForever(Call(Say("c"))));

    const auto frame = [this] {
        said.clear();
        Frames(1);
        return said;
    };
    EXPECT_EQ(frame(), "tac");
    // Stops the node's own timer and actions, while those of its child go on.
    node->Pause();
    node->Run(RepeatForever(Call(Say("b"))));
    EXPECT_EQ(frame(), "c") << "what starts on a paused node waits";
    node->Resume();
    EXPECT_EQ(frame(), "tacb");
    node->PauseActions();
    EXPECT_EQ(frame(), "tc");
    // Resumed first, so that the silence that follows comes from the stop and not from the pause.
    node->ResumeActions();
    node->StopAllActions();
    EXPECT_EQ(frame(), "tc");
}

TEST_F(NodeTimers, ACallbackMayRemoveItsNode) {
    Weak<Node> weak;
    {
        const Ref<Node> inner = Make<Node>();
        weak = inner;
        scene->AddChild(inner);
        inner->EveryFrame("x", [&](float) {
            weak->Remove();
            said += weak ? "kept" : "gone";
        });
    }
    // The second frame shows that the removal ended the timer, as kept is said once.
    Frames(2);
    EXPECT_EQ(said, "kept");
    EXPECT_FALSE(weak);
}

}  // namespace
