// Events whose menu opens once more when their time is over. An event whose menu can't open just ends.
#include <algorithm>

#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/GameObject/Activity/Rules/TennisMatch.h"

namespace {

class LastWordRules : public EventRules {
public:
    using EventRules::EventRules;

    bool OnArrival(Arrival at, const Continuations& ways) const override {
        ActivityInfo* event = at == Arrival::Ends ? Event() : nullptr;
        if (!event) return false;
        if (ActivityMenus::Open({.reason = ActivityReason::Due, .activity = event, .then = ways}))
            return true;
        if (event->IsRunningTimeOut()) event->EndLife(true);
        return false;
    }
};

class TennisRules : public LastWordRules {
    using LastWordRules::LastWordRules;

    void OnStart() const override {
        if (Event()) TennisMatch(*Event()).CountLevel();
    }
};
REGISTER_EVENT_RULES(TennisRules, ActivityType::kTennisPK)

// Each order has two of the event's objectives: its time limit and its size.
class DriveInRules : public LastWordRules {
    using LastWordRules::LastWordRules;

    EventStanding StandingAt(const ActivityInfo& event, int) const override {
        const int orders = event.GetObjectiveSize() / 2;
        return {std::min(event.drive_in_orders(), orders), orders};
    }
};
REGISTER_EVENT_RULES(DriveInRules, ActivityType::kDriveIn)

}  // namespace
