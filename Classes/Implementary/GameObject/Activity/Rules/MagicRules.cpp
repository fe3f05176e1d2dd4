/*
 * Brings the player back to the event's menu after the game was closed during a round. Outside of
 * a round, or at another arrival, it opens nothing and returns false.
 */
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/GameObject/Activity/EventRules.h"

namespace {

class MagicRules : public EventRules {
    using EventRules::EventRules;

    bool OnArrival(Arrival at, const Continuations& ways) const override {
        ActivityInfo* event = at == Arrival::CutOff ? Showable() : nullptr;  // the game was closed in a round
        return event && event->is_in_magic_round() &&
               ActivityMenus::Open({.reason = ActivityReason::Info, .activity = event, .then = {ways.next}});
    }
};
REGISTER_EVENT_RULES(MagicRules, ActivityType::kMagic)

}  // namespace
