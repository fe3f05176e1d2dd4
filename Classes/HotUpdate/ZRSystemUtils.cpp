/*
 * Serves the download code with time, background work, process exit and random numbers. Timestamps
 * and MillisecondsSince() follow the game's Clock, while the timing of a callback uses the C++
 * steady clock.
 */
#include "HotUpdate/ZRSystemUtils.h"

#include <chrono>
#include <cstdlib>

#include "Core/ThreadPoolManager.h"
#include "engine/base/Clock.h"

int ZRSystemUtils::GetTimestamp() { return static_cast<int>(Clock::Get().Seconds()); }

// Widened before abs(), which would overflow on the lowest int.
std::string ZRSystemUtils::GetTimestampString() { return std::to_string(std::abs(int64_t{GetTimestamp()})); }

float ZRSystemUtils::RunFuncWithCalcElapse(const Callback& run) {
    if (!run) return 0;
    // Not the game's clock, which a script moves on the main thread while workers run this.
    const auto start = std::chrono::steady_clock::now();
    run();
    return std::chrono::duration<float>(std::chrono::steady_clock::now() - start).count();
}

// `steady_secs` must come from the same Clock's Steady(). Fractions of a millisecond are cut off:
// 1.2345 s gives 1234.
int ZRSystemUtils::MillisecondsSince(double steady_secs) {
    return static_cast<int>((Clock::Get().Steady() - steady_secs) * 1000);
}

void ZRSystemUtils::RunOnWorker(const Callback& work, const Callback& done) {
    const auto run = [work]() -> void* {
        work();
        return nullptr;
    };
    // If the pool doesn't take the work, it runs on the calling thread, still with `done` after
    // `work`.
    if (ThreadPoolManager::SharedManager()->Emplace(run, [done](void*) { Run(done); })) return;
    work();
    Run(done);
}

// _Exit() runs no atexit handlers and no destructors of static objects.
void ZRGameUtils::Shutdown() { std::_Exit(0); }

void ZRMath::init_srand() { std::srand(ZRSystemUtils::GetTimestamp()); }

int ZRMath::r() {
    init_srand();
    return std::rand();
}
