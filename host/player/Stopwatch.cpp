// The script lines "time", which measures how long the frames of another line take, and "script", which plays
// a file. Without a window a frame's time includes all but the graphics driver's drawing. The automatic
// player's own work counts too.
#include <unistd.h>

#include <chrono>
#include <fstream>
#include <map>
#include <set>

#include "engine/render/Painter.h"
#include "engine/run/ScriptLines.h"
#include "engine/run/Session.h"
#include "engine/run/Stage.h"
#include "engine/scene/Scheduler.h"
#include "host/player/Popups.h"

namespace {

// Real time, since a frame may wait for other threads: the machine should have nothing else to do.
double ClockFrames() {
    const std::chrono::duration<double> now = std::chrono::steady_clock::now().time_since_epoch();
    return now.count() / Stage::kInterval;
}

double ResidentMegabytes() {
    long all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return resident * (sysconf(_SC_PAGESIZE) / 1e6);
}

// All times are shares of a frame.
class Stopwatch {
public:
    void Lap() {
        const double share = ClockFrames() - lap_start_;
        sum_ += share;
        worst_ = std::max(worst_, share);
        ++frames_;
        most_calls_ = std::max(most_calls_, Painter::Get().DrawCalls());

        // A touch comes at the end of one lap, and what it opened is first drawn in the next.
        for (const std::string& name : just_opened_)
            openings_[name] = std::max(openings_[name], last_share_ + share);
        just_opened_.clear();
        const std::set<std::string> before = std::exchange(shown_, ShownPopups());
        std::ranges::set_difference(shown_, before, std::back_inserter(just_opened_));
        last_share_ = share;
        lap_start_ = ClockFrames();
    }

    void Print(const std::string& name) const {
        std::printf("%-24s mean %.3f, worst %5.2f of a frame; at most %3d draw calls; %.0f MB\n",
                    name.c_str(), sum_ / std::max(frames_, 1), worst_, most_calls_, ResidentMegabytes());
        std::multimap<double, std::string> slow;
        for (const auto& [popup, share] : openings_)
            if (share > 1) slow.emplace(share, popup);
        if (!openings_.empty())
            std::printf("    %zu pop-ups opened, %zu in more than a frame\n", openings_.size(), slow.size());
        for (const auto& [share, popup] : slow) std::printf("    %5.2f %s\n", share, popup.c_str());
    }

private:
    std::set<std::string> shown_ = ShownPopups();
    std::vector<std::string> just_opened_;
    std::map<std::string, double> openings_;  // the slowest opening of each pop-up
    double lap_start_ = ClockFrames(), last_share_ = 0, sum_ = 0, worst_ = 0;
    int frames_ = 0, most_calls_ = 0;
};

std::string Time(Session& session, const ScriptLine::Words& words) {
    std::string line;
    for (size_t i = 1; i < words.size(); ++i) line += words[i] + " ";
    Stopwatch watch;
    Scheduler::Get().Every(&watch, "stopwatch", {}, [&](float) { watch.Lap(); });
    const std::string fault = session.Run(line);
    Scheduler::Get().Cancel(&watch, "stopwatch");
    watch.Print(ScriptLine::Unquoted(words[0]));
    return fault;
}

std::string PlayScript(Session& session, const ScriptLine::Words& words) {
    return session.Play(words[0]) ? "" : "a line of it failed";
}

const bool stopwatch_lines = ScriptLines::Get().Add({"time", "time \"NAME\" LINE", 2, 9, Time}) &&
                             ScriptLines::Get().Add({"script", "script FILE", 1, 1, PlayScript});

}  // namespace
