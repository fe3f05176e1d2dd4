// Won levels in a row, for one reward.
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/GameObject/Activity/EventRules.h"

namespace {

class LevelsRules : public EventRules {
    using EventRules::EventRules;

    bool IsAtStake() const override { return LosesProgress(); }
    void GiveUp() const override {
        if (LosesProgress()) Event()->GiveUpProgress();
    }
    bool OffersReward(bool) const override { return true; }
    bool OnArrival(Arrival at, const Continuations& ways) const override {
        ActivityInfo* event = at == Arrival::Ends ? Event() : nullptr;
        return event && (event->IsGiveUpProgress() || event->HasLostPrize()) &&
               ActivityMenus::Open(
                   {.reason = ActivityReason::Startover, .activity = event, .then = {ways.next}});
    }
};
REGISTER_EVENT_RULES(LevelsRules, ActivityType::kLevels)

}  // namespace
