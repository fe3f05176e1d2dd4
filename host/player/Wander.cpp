// The script line that does whatever can be done, at random, and then finds its way back into a level.
#include <algorithm>
#include <random>
#include <string_view>

#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "engine/base/Random.h"
#include "engine/run/ScriptLines.h"
#include "engine/run/Session.h"
#include "engine/run/Stage.h"
#include "engine/widgets/Button.h"
#include "host/player/Hand.h"
#include "host/player/PlayLevel.h"
#include "host/player/Traveller.h"

namespace {

constexpr const char* kTimeOver = "over";  // ends an event that runs
constexpr const char* kMishaps[] = {"background 3",
                                    "background 90",
                                    "background 4000",
                                    "background 20000",
                                    "background 260000",
                                    "resize 960 720",
                                    "resize 1280 720",
                                    "resize 1580 720",
                                    "answer * late 5",
                                    "answer * late 35",  // longer than the game waits
                                    "answer * twice",
                                    "answer * never",
                                    "answer * fail 4000",
                                    "answer * wrong json",
                                    "answer * wrong values",
                                    "answer * normal",
                                    "network off",
                                    "network on",
                                    "ads none",
                                    "ads ready",
                                    kTimeOver,
                                    kTimeOver};
// Never tapped: they would end the game, forget the device, open cities that the player has no way to, or win
// levels before they run.
constexpr std::string_view kSpared[] = {
    "Sheet_leave",   "Panel_test_crash", "CheckBox_dev_online_params", "Image_aihelp_icon",
    "CheckBox_open", "CheckBox_auto",    "Panel_privacy_policy"};
constexpr const char* kRepairs[] = {"answer * normal", "network on", "ads ready"};

class Wanderer {
public:
    explicit Wanderer(Session& session) : session_(session), dice_(Random::Get().Int(0, 1 << 30)) {}

    std::string Stretch(float secs) {
        deeds_.clear();
        for (const double end = Stage::Get().Time() + secs;
             Stage::Get().Time() < end && !Stage::Get().Quitting();)
            Step();
        for (const char* line : kRepairs) session_.Run(line);
        // If a level runs now, finishes it first: what counts is the way to the next one.
        std::string fault = Traveller::LevelRuns() ? Finish() : "";
        if (fault.empty()) fault = Traveller(session_).GoToLevel(nullptr);
        return fault.empty() ? fault : fault + "; before that:" + deeds_;
    }

private:
    int Roll(size_t sides) { return static_cast<int>(dice_() % sides); }

    std::string Finish() {
        std::string fault = PlayLevel(session_, {}, 0);
        // Panels may have been left open over the kitchen.
        constexpr int kMostTries = 24;
        for (int tries = 0; tries < kMostTries && !fault.empty() && Traveller::LevelRuns(); ++tries) {
            Traveller(session_).ClearTheWay(tries);
            fault = PlayLevel(session_, {}, 0);
        }
        return Traveller::LevelRuns() ? fault : "";
    }

    void Step() {
        const int roll = Roll(100);
        if (Traveller::LevelRuns() && roll < 12) {
            deeds_ += " cook,";
            PlayLevel(session_, {}, 1 + Roll(40));
        } else if (roll >= 95) {
            Do(kMishaps[Roll(std::size(kMishaps))]);
        } else if (roll >= 89) {
            Do("back");
        } else {
            TapAnything();
        }
        session_.Pass(Roll(4) == 0 ? 0.02 * Roll(10) : 0.1 * Roll(12));
    }

    void Do(std::string line) {
        if (line == kTimeOver) {
            const std::vector<ActivityInfo*> running = Events().GetRunningActivities();
            if (running.empty()) return;
            line = "event " + std::to_string(running[Roll(running.size())]->GetActivityID()) + " over";
        }
        deeds_ += " " + line + ",";
        session_.Run(line);
    }

    // Chooses another target if the first is no button: otherwise a kitchen's many tiles would get most taps.
    void TapAnything() {
        const std::vector<Node*> reachable = Hand::Reachable();
        const std::optional<Vec2> hole = Hand::TapOfTutorial();
        if (hole && Roll(2) == 0) return (void)session_.Stroke(*hole, *hole, Hand::kPressSecs);
        if (reachable.empty()) return;
        Node* target = reachable[Roll(reachable.size())];
        if (!dynamic_cast<Button*>(target)) target = reachable[Roll(reachable.size())];
        for (const Node* node = target; node; node = node->Parent())
            if (std::ranges::count(kSpared, node->Name())) return;
        deeds_ += " " + Hand::PathOf(target) + ",";
        const Vec2 point = *Hand::FreePoint(target);
        const bool drags = Roll(12) == 0;
        session_.Stroke(point, drags ? point + Vec2{Roll(600) - 300.f, Roll(400) - 200.f} : point,
                        drags ? 0.3 : Hand::kPressSecs);
    }

    Session& session_;
    std::mt19937 dice_;  // the wanderer's own: the game's random numbers don't steer it
    std::string deeds_;
};

std::string Wander(Session& session, const ScriptLine::Words& words) {
    constexpr float kStretchSecs = 100;
    Wanderer wanderer(session);
    for (float left = std::strtof(words[0].c_str(), nullptr); left > 0; left -= kStretchSecs)
        if (const std::string fault = wanderer.Stretch(std::min(left, kStretchSecs)); !fault.empty())
            return fault;
    return {};
}

const bool wander_lines = ScriptLines::Get().Add({"wander", "wander SECONDS", 1, 1, Wander});

}  // namespace
