// Boosters that are lent for levels won in a row: see PropStreak.
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Activity/EventRules.h"

namespace {

class PropLevelsRules : public EventRules {
    using EventRules::EventRules;

    // Replaces the base class's lookup, so that the rules below work on the running event of this
    // kind.
    ActivityInfo* Event() const override { return Events().GetRunningPropLevelsActivity(); }
    bool LendsBoosters(const LevelInfo& level, bool) const override {
        return ActivityManager::HasActivity(kind_) && level.IsActivityPropLevel();
    }
    bool OnArrival(Arrival at, const Continuations& ways) const override {
        // The reference is held, not just borrowed, because the continuation below uses the event
        // after this method has returned.
        const Ref<ActivityInfo> event = at == Arrival::Ends ? Event() : nullptr;
        if (!event || !event->IsPropLevelsActivityPropsChanged()) return false;
        // The lent boosters are adjusted only when the menu hands over, and before the next step
        // runs, so that the next step finds them up to date.
        const auto seen = [event, close = ways.next] {
            event->AdjustPropLevelsActivityPropsProgress();
            Run(close);
        };
        // A progress of 0 means that the streak broke; any other progress is shown as a win.
        return ActivityMenus::Open(
            {.reason = event->progress() == 0 ? ActivityReason::Lost : ActivityReason::Won,
             .activity = event,
             .then = {seen}});
    }
};
REGISTER_EVENT_RULES(PropLevelsRules, ActivityType::kPropLevels)

}  // namespace
