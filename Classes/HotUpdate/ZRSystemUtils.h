// The clock, worker threads, the platform, the process and random numbers, for the downloads.
#pragma once

#include <string>

#include "Core/Callback.h"

namespace ZRSystemUtils {

int GetTimestamp();  // Unix seconds
std::string GetTimestampString();
float RunFuncWithCalcElapse(const Callback& run);  // the seconds that it took
int MillisecondsSince(double steady_secs);
// Without worker threads, `work` and `done` run inside this call.
void RunOnWorker(const Callback& work, const Callback& done);

}  // namespace ZRSystemUtils

namespace ZRPlatform {

constexpr bool IsWin() { return false; }
constexpr bool IsIOS() { return false; }
constexpr bool IsAndroid() { return true; }
constexpr const char* GetSys() { return "android"; }

}  // namespace ZRPlatform

namespace ZRGameUtils {

[[noreturn]] void Shutdown();  // at once: nothing is saved

}

// The C library's generator, seeded by the clock; `r` seeds it anew each time.
namespace ZRMath {

void init_srand();
int r();

}  // namespace ZRMath
namespace VKMath = ZRMath;
