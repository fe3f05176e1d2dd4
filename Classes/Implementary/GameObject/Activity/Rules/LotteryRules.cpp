/*
 * At the end of an event's way, opens the lottery's menu for one of two reasons: Reward once the
 * lottery's life is over, Tips while it is alive. A flag in LotteryList for each reason keeps the
 * menu shut once that part has been shown.
 */
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/LotteryList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Activity/EventRules.h"

namespace {

class LotteryRules : public EventRules {
    using EventRules::EventRules;

    bool OnArrival(Arrival at, const Continuations& ways) const override {
        ActivityInfo* event = at == Arrival::Ends ? Showable() : nullptr;
        const LotteryList& lottery = Lottery();
        if (!event) return false;
        const auto open = [&](ActivityReason reason) {
            return ActivityMenus::Open({.reason = reason, .activity = event, .then = {ways.next}});
        };
        // If the life is over and the reward was shown, the next line finds the lottery no longer
        // alive or its tip shown, or else still offers the tip.
        if (lottery.IsEndLife() && !lottery.is_show_end_life_reward()) return open(ActivityReason::Reward);
        return lottery.IsAlive() && !lottery.is_show_start_end_tip() && open(ActivityReason::Tips);
    }
};
REGISTER_EVENT_RULES(LotteryRules, ActivityType::kLottery)

}  // namespace
