// The treasure chest and the dial count the keys of main levels.
#include <algorithm>

#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"

namespace {

// The first argument of both rules' AddProgress calls, so the dial and the chest book their keys
// in the same way.
constexpr int kKeys = 7;

// The dial's objectives are the keys that each turn costs, not running totals.
class OvercomeDialRules : public EventRules {
    using EventRules::EventRules;

    // The step is clamped between the first and the last objective. With a last index of 4, a
    // level of 6 becomes 4, so the last turn's cost stays on display, and -1 becomes 0.
    // GetLastRewardIndex() must be 0 or more here, as std::clamp needs a range that isn't
    // reversed.
    EventStanding StandingAt(const ActivityInfo& event, int progress) const override {
        const StaticActivity& row = *event.static_activity();
        const int step = std::clamp(row.objective_award_level(progress), 0, event.GetLastRewardIndex());
        return {std::max(row.objective_cur_progress(progress, false), 0), row.objective(step)};
    }

    bool OnBegin(ActivityInfo& dial) const override {
        dial.ReportProgress(0);
        return true;
    }

    // Counts one key for a won main level, and only if the key was picked up in this very play.
    void OnWin() const override {
        const LevelInfo& level = *Level().level_info();
        if (level.IsMainlineLevel() && level.key_got_this_play && Event())
            Event()->AddProgress(kKeys, 1, false);
    }

    // Offers the last turn, if the time ran out before the player took it.
    bool OnArrival(Arrival at, const Continuations& ways) const override {
        // At other arrivals the dial stays null, which ends the check before any menu opens.
        ActivityInfo* dial = at == Arrival::Ends ? Showable() : nullptr;
        return dial && dial->IsTimeOut() && dial->HasDialTurn() &&
               ActivityMenus::Open({.reason = ActivityReason::Info, .activity = dial, .then = {ways.next}});
    }
};
REGISTER_EVENT_RULES(OvercomeDialRules, ActivityType::kOvercomeDial)

class TreasureChestRules : public EventRules {
    using EventRules::EventRules;

    // Asks for a key picked up in this play, whereas OnWin asks whether the level has a key at its
    // progress.
    bool CountsLevel() const override {
        return Event() && Event()->CanAddProgress() && Level().level_info()->key_got_this_play;
    }
    bool IsBesideResult() const override {
        const LevelInfo& level = *Level().level_info();
        return Event() && level.IsMainlineLevel() &&
               level.IsLevelExsitKey(Level().GetCurLevelPlayProgressType());
    }
    bool OffersReward(bool) const override { return true; }
    // The gain is already part of progress() here, so subtracting it gives the earlier value: 5
    // after a gain of 1 stores 4.
    void OnGain(ActivityInfo& chest, int amount) const override {
        chest.SetCustomData(chest.progress() - amount);  // the progress that its menu has shown
    }
    // A level whose progress is 0 adds nothing, and the key is looked up only for a progress above
    // 0.
    void OnWin() const override {
        const LevelInfo& level = *Level().level_info();
        if (level.IsMainlineLevel() && level.progress > 0 && level.IsLevelExsitKey(level.progress) && Event())
            Event()->AddProgress(kKeys, 1, false);
    }
};
REGISTER_EVENT_RULES(TreasureChestRules, ActivityType::kTreasureChest)

}  // namespace
