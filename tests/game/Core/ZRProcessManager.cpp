/*
 * Checks that a step manager reports back once its last step is resolved, and that a profiler adds
 * up time in whole milliseconds. In the first test the steps and the watcher write to one log
 * string, so each expectation shows the order of events. The second fixes the shared clock, so
 * that only Advance moves time.
 */
#include "Core/ZRProcessManager.h"

#include "Core/QNProfiler.h"
#include "engine/base/Clock.h"

TEST(ZRProcessManager, CallsBackWhenTheLastStepIsDone) {
    Ref<ZRProcessManager> steps = Make<ZRProcessManager>();
    std::string log;
    steps->Watch([&] {
        log += "done";
        steps = nullptr;  // as the logo does when it goes
    });
    EXPECT_TRUE(steps->IsAllDone());
    Ref<ZRProcess> later;
    steps->Schedule(
        [&](ZRProcess* step) {
            log += "1";
            later = step;
        },
        true);
    steps->Schedule(
        [&](ZRProcess* step) {
            log += "2";
            step->Resolve();
        },
        false);
    EXPECT_EQ(log, "1");
    steps->ExecuteAll();
    EXPECT_EQ(log, "12");
    // Step 2 has resolved already, so this resolves the last open one. The watcher then drops the
    // test's reference to the manager in the middle of the call.
    later->Resolve();
    EXPECT_EQ(log, "12done");
    later->Resolve();  // its manager is gone
    EXPECT_EQ(log, "12done");
}

TEST(QNProfiler, CountsWholeMilliseconds) {
    Clock::Get().Fix("2024-01-01 00:00:00");
    QNProfiler& profiler = *QNProfiler::SharedProfiler();
    EXPECT_EQ(profiler.EndSample("load"), nullptr);
    profiler.BeginSample("load");
    // 1.9 ms count as 1 ms. The second EndSample adds another whole one, and the later second
    // makes 1.002.
    Clock::Get().Advance(0.0019);
    EXPECT_FLOAT_EQ(profiler.EndSample("load")->total(), 0.001f);
    EXPECT_FLOAT_EQ(profiler.EndSample("load")->total(), 0.002f) << "the start stays";
    profiler.ResumeSample("load");
    Clock::Get().Advance(1);
    EXPECT_FLOAT_EQ(profiler.PauseSample("load")->total(), 1.002f);
    EXPECT_TRUE(profiler.RemoveSample("load"));
    EXPECT_FALSE(profiler.RemoveSample("load"));
    Clock::Get().Release();
}
