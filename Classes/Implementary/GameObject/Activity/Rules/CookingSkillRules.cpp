// A contest in rounds: marked levels give points, and more if they are won at the first try.
#include "Core/Names/ConstantIds.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Rank/CookingSkillPlayerList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"

namespace {

class CookingSkillRules : public EventRules {
    using EventRules::EventRules;

    // The points depend on whether this grade has failed before, and the win resets the count of
    // failures. Counted in OnWin, a retry could pass for a first try.
    void BeforeWin() const override {
        ActivityInfo* contest = CountsLevel() ? Event() : nullptr;
        if (!contest || !contest->IsRankActive()) return;
        contest->AddProgress(
            ActivitySubType::kBadges,
            ConstantValue(Level().level_info()->IsCurGradeFailed() ? ConstantId::kCookingSkillRetry
                                                                   : ConstantId::kCookingSkillFirstTry),
            false);
    }
    void OnWin() const override {}  // BeforeWin has counted the win
    // Runs with each gain of points, so a win that BeforeWin turns down doesn't raise the count of
    // completed levels either.
    void OnGain(ActivityInfo&, int) const override { CookingRivals().AddCompleteLevelCounts(); }
    TimeShown TimeLeft(const ActivityInfo&) const override {  // each round has its own time
        const CookingSkillPlayerList& round = CookingRivals();
        return {round.GetCurLeftTimeStr(), round.GetActivityTimeUpdateDelta()};
    }
    // Only the first loss of a grade costs points, and leaving from the pause is no loss.
    bool OnLeaving(const Leaving& leaving) const override {
        // The question needs points to lose: with a progress of 0, a grade that has already failed
        // or the final reward in hand, it returns false and the player isn't held up. Event() is
        // tested before the calls on it, so this order must stay.
        return !leaving.from_pause && CountsLevel() && !Level().level_info()->IsCurGradeFailed() && Event() &&
               Event()->IsRankActive() && Event()->progress() != 0 && !Event()->IsGotFinalReward() &&
               ActivityMenus::Open({.reason = ActivityReason::Quit,
                                    .activity = Event(),
                                    .then = leaving.then,
                                    .menu = ActivityMenu::kResultInLevel});
    }
    bool OnArrival(Arrival at, const Continuations& ways) const override {
        ActivityInfo* event = at == Arrival::Progress ? Showable() : nullptr;
        if (!event) return false;
        CookingSkillPlayerList& contest = CookingRivals();
        // While no ranking is open there is no menu to show. An event whose time has run out is
        // ended here, and the arrival goes on.
        if (!contest.rank_opened()) {
            if (event->IsTimeOut()) event->EndLife(false);
            return false;
        }
        // Opens if the contest wants its menu shown or its ranking is over. Both continuations are
        // passed on, so the menu can use either.
        return (contest.IsPopCookingSkillMenu() || contest.IsOverRanking()) &&
               ActivityMenus::Open({.reason = ActivityReason::Info, .activity = event, .then = ways});
    }
};
REGISTER_EVENT_RULES(CookingSkillRules, ActivityType::kCookingSkill)

}  // namespace
