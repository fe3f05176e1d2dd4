// An idle frame of the game's schedule: 200 state machines, the audio and ad policies, the worker threads'
// poll and its events. The last line is its share of a frame of 1/60 s; it may be 1 % at the most.
#include <cstdio>

#include "Core/FsmScheduler.h"
#include "Core/GlobalSchedule.h"
#include "Core/ThreadPoolManager.h"
#include "bench/Timing.h"
#include "engine/scene/Scheduler.h"

namespace {

constexpr int kMachines = 200, kFrames = 2000, kRounds = 5;
constexpr float kDt = 1 / 60.f;

// A state machine like a guest's, with callbacks of its own and of its running state.
void AddMachine(long& calls) {
    Fsm* fsm = FsmScheduler::SharedFsmScheduler()->AddFsm();
    const auto count = [&calls](float, BaseState*) { ++calls; };
    fsm->state_info()->AddUpdateInfo(&calls, count);
    for (int id = 0; id < 6; ++id) fsm->AddNativeState(id)->state_info()->AddUpdateInfo(&calls, count);
    fsm->GoState(3);
}

}  // namespace

int main() {
    long calls = 0;
    for (int i = 0; i < kMachines; ++i) AddMachine(calls);
    ThreadPoolManager::SharedManager()->Init(true, 7);
    GlobalSchedule::Start(0, 0);

    const double secs = BestSecondsOf(kRounds, [] {
        for (int frame = 0; frame < kFrames; ++frame) Scheduler::Get().Tick(kDt);
    });
    GlobalSchedule::Stop();
    const double frame = secs / kFrames, share = frame / kDt;
    std::printf("%ld callbacks a frame, %.1f us\n", calls / (kRounds * kFrames), frame * 1e6);
    std::printf("share of a frame: %.2f %%\n", share * 100);
    return share <= 0.01 ? 0 : 1;
}
