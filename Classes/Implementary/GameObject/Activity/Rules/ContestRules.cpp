// The three contests that rank players by the goods they collect.
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Rank/Ranking.h"
#include "Implementary/GameObject/Activity/EventRules.h"

namespace {

class ContestRules : public EventRules {
    using EventRules::EventRules;

    bool OnArrival(Arrival at, const Continuations& ways) const override {
        ActivityInfo* contest = Event();
        // Without a ranking there are neither standings nor a rise to show.
        Ranking* ranking = contest ? contest->GetRanking() : nullptr;
        if (!ranking) return false;
        if (at == Arrival::Ends) return ShowStandings(contest, *ranking, ways.next);
        if (at != Arrival::Contests) return false;
        // The user's rank is checked first, so that the questions about a change below see its
        // result.
        ranking->CheckUserRanking();
        return ranking->IsUserRankChange(false) && ranking->IsUserInRanking() &&
               ActivityMenus::Open({.reason = ActivityReason::Rank, .activity = contest, .then = ways});
    }
    // Opens the final standings if the player has an entry in them. Without an entry there is
    // nothing to show, so the local rank data is cleared and the contest ended here; false then
    // lets the arrival go on.
    static bool ShowStandings(ActivityInfo* contest, Ranking& ranking, const Callback& close) {
        if (!ActivityMenus::Has(contest) || !contest->IsRunningTimeOut()) return false;
        if (ranking.GetRankingUserInfo())
            return ActivityMenus::Open(
                {.reason = ActivityReason::Rank, .activity = contest, .then = {close}});
        ranking.ClearLocalPrevenientRankInfo();
        contest->EndLife(true);
        return false;
    }
};
REGISTER_EVENT_RULES(ContestRules, ActivityKinds::kCommonRanks)

}  // namespace
