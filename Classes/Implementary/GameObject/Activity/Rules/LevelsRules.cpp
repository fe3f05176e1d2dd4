// Levels won in a row lead to several prizes, of which the player gets one.
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/GameObject/Activity/EventRules.h"

namespace {

class LevelsRules : public EventRules {
    using EventRules::EventRules;

    bool IsAtStake() const override { return LosesProgress(); }
    void GiveUp() const override {
        if (LosesProgress()) Event()->GiveUpProgress();
    }
    void OnLoss(ActivityInfo& levels, int before) const override {
        constexpr int kLostPrize = 1;
        if (levels.static_activity()->objective_index(before) >= 0) levels.SetCustomData(kLostPrize);
    }
    bool OffersReward(bool) const override { return true; }
    // A prize that the player passed up is lost with the streak or the event. The menu tells them so.
    bool OnArrival(Arrival at, const Continuations& ways) const override {
        ActivityInfo* event = at == Arrival::Ends ? Event() : nullptr;
        if (!event || event->CanGetReward()) return false;
        const bool is_over = event->IsRunningTimeOut();
        if (!is_over && !event->IsGiveUpProgress() && !event->HasLostPrize()) return false;
        if (ActivityMenus::Open(
                {.reason = ActivityReason::Startover, .activity = event, .then = {ways.next}}))
            return true;
        if (is_over) event->EndActivity();
        return false;
    }
};
REGISTER_EVENT_RULES(LevelsRules, ActivityType::kLevels)

}  // namespace
