// An idle frame of the game's schedule: 200 state machines, the audio and ad policies, the worker threads'
// poll and its events. The last line is its share of a frame of 1/60 s; it may be 1 % at the most.
#include <algorithm>
#include <chrono>
#include <cstdio>

#include "Core/FsmScheduler.h"
#include "Core/GlobalSchedule.h"
#include "Core/ThreadPoolManager.h"
#include "engine/scene/Scheduler.h"

namespace {

constexpr int kMachines = 200, kFrames = 2000;
constexpr float kDt = 1 / 60.f;

// As a guest has: callbacks of the machine itself and of its running state.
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

    using Time = std::chrono::steady_clock;
    double best = 1;
    for (int run = 0; run < 5; ++run) {
        const auto start = Time::now();
        for (int frame = 0; frame < kFrames; ++frame) Scheduler::Get().Tick(kDt);
        best = std::min(best, std::chrono::duration<double>(Time::now() - start).count() / kFrames);
    }
    GlobalSchedule::Stop();
    const double share = best / kDt;
    std::printf("%ld callbacks a frame, %.1f us\n", calls / (5 * kFrames), best * 1e6);
    std::printf("share of a frame: %.2f %%\n", share * 100);
    return share <= 0.01 ? 0 : 1;
}
