// The script line that times another. Without a window a frame is all but the driver's drawing; what the
// automatic player thinks in between counts too.
#include <unistd.h>

#include <ctime>
#include <fstream>

#include "engine/render/Painter.h"
#include "engine/run/ScriptLines.h"
#include "engine/run/Session.h"
#include "engine/run/Stage.h"
#include "engine/scene/Scheduler.h"

namespace {

double ThreadSecs() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return now.tv_sec + now.tv_nsec * 1e-9;
}

double ResidentMegabytes() {
    long all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return resident * (sysconf(_SC_PAGESIZE) / 1e6);
}

std::string Time(Session& session, const ScriptLine::Words& words) {
    std::string line;
    for (size_t i = 1; i < words.size(); ++i) line += words[i] + " ";
    double last = ThreadSecs(), sum = 0, worst = 0;
    int frames = 0;
    Scheduler::Get().Every(&frames, "stopwatch", {}, [&](float) {
        const double now = ThreadSecs(), share = (now - std::exchange(last, now)) / Stage::kInterval;
        sum += share;
        worst = std::max(worst, share);
        ++frames;
    });
    const std::string fault = session.Run(line);
    Scheduler::Get().Cancel(&frames, "stopwatch");
    session.Run("shot /dev/null");  // calls are counted only when they are made
    std::printf("%-28s mean %.3f, worst %5.2f of a frame; %3d draw calls; %.0f MB\n",
                ScriptLine::Unquoted(words[0]).c_str(), sum / std::max(frames, 1), worst,
                Painter::Get().DrawCalls(), ResidentMegabytes());
    return fault;
}

const bool registered = ScriptLines::Get().Add({"time", "time \"NAME\" LINE", 2, 9, Time});

}  // namespace
