// The winning streak: an event that counts levels of the newest chapter won in a row. A loss after half of
// these levels only leads back to the middle.
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/GameObject/Activity/EventRules.h"

namespace {

class WinningStreakRules : public EventRules {
    using EventRules::EventRules;

    bool IsAtStake() const override { return LosesProgress(); }
    void GiveUp() const override {
        ActivityInfo* streak = Event();
        if (!streak) return;
        streak->progress_before = streak->progress();
        streak->GiveUpProgress();
    }
    void OnGain(ActivityInfo& streak, int amount) const override { streak.progress_add += amount; }
    void OnLoss(ActivityInfo& streak, int) const override { streak.progress_add = 0; }
    bool OffersReward(bool) const override { return true; }
    bool OnArrival(Arrival at, const Continuations& ways) const override {
        ActivityInfo* streak = at == Arrival::Progress ? Showable() : nullptr;
        return streak && streak->progress() < streak->progress_before &&
               ActivityMenus::Open({.reason = ActivityReason::Info, .activity = streak, .then = ways});
    }
};
REGISTER_EVENT_RULES(WinningStreakRules, ActivityType::kWinningStreak)

}  // namespace
