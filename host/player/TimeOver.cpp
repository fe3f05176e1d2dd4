// The script line that lets events end while the player is in their menus or on the map.
#include <algorithm>
#include <cstdio>
#include <set>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/ScreenManager.h"
#include "engine/run/ScriptLines.h"
#include "engine/run/Session.h"
#include "engine/run/Sight.h"
#include "host/player/Traveller.h"

namespace {

// Starts an event, lets it end, and checks that it leaves the map.
class TimeOver {
public:
    TimeOver(Session& session, int event)
        : session_(session), id_(std::to_string(event)), event_(*Events().activity(event)) {}

    // Where the player is when the time runs out.
    enum Place { kInMenu, kAway, kOnMap };  // kAway: the event's menu is open, the game in the background
    std::string With(int progress, Place place) {
        if (event_.IsAlive()) event_.EndLife(true);
        if (std::string fault = Line(" "); !fault.empty()) return fault;
        if (progress > 0) Line(" progress " + std::to_string(progress));
        if (std::string fault = Traveller(session_).Settle(); !fault.empty()) return fault;
        if (!event_.IsRunning()) return {};  // its reward came by itself and ended the event
        if (std::string fault = place == kOnMap ? "" : session_.Run("tap " + Button()); !fault.empty())
            return fault;
        session_.Pass(2);
        Line(" over");
        place == kAway ? (void)session_.Run("background 5000") : (void)session_.Pass(place == kOnMap ? 8 : 4);
        if (std::string fault = Traveller(session_).Settle(); !fault.empty()) return fault;
        if (event_.Is(ActivityType::kLottery)) {  // the lottery stays for one more day
            session_.Run("background 90000");
            if (std::string fault = Traveller(session_).Settle(); !fault.empty()) return fault;
        }
        if (CurrentScreen()->IsLock()) return "the screen stays locked";
        if (event_.IsAlive() || !FindVisible(Button()).empty()) return "the event stays on the map";
        return {};
    }

private:
    std::string Button() const {
        return event_.Is(ActivityKinds::kLongCollects) ? "Node_long_collect_activity/Image_progress"
               : event_.Is(ActivityType::kCityTea)     ? "Panel_city_tea"
                                                       : "activity_" + id_;
    }
    std::string Line(const std::string& rest) { return session_.Run("event " + id_ + rest); }

    Session& session_;
    const std::string id_;
    ActivityInfo& event_;
};

std::string Outlast(Session& session, const ScriptLine::Words& words) {
    for (const std::string& word : words) {
        const int id = std::atoi(word.c_str());
        const ActivityInfo* event = Events().activity(id);
        if (!event) return "there is no event " + word;
        const StaticActivity& row = *event->static_activity();
        // A match has progress only while rivals take part.
        const std::set<int> states = row.kind().takes == ActivityKind::kInAMatch
                                         ? std::set{0}
                                         : std::set{0, row.objective(0), row.objective_final()};
        const auto let = [&](int progress, TimeOver::Place place, const char* name) {
            const std::string fault = TimeOver(session, id).With(progress, place);
            return fault.empty() ? fault
                                 : "event " + word + " with progress " + std::to_string(progress) + ", " +
                                       name + ": " + fault;
        };
        std::string fault = let(0, TimeOver::kOnMap, "on the map");
        for (const int progress : states) {
            if (fault.empty()) fault = let(progress, TimeOver::kInMenu, "in its menu");
            if (fault.empty()) fault = let(progress, TimeOver::kAway, "in the background");
        }
        if (!fault.empty()) return fault;
    }
    return {};
}

const bool outlast_lines = ScriptLines::Get().Add({"outlast", "outlast EVENT...", 1, 60, Outlast});

}  // namespace
