// Warnings before a level is left with something at stake.
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/GameObject/Activity/ActivityFlow.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/RuntimeManagers.h"

using namespace ActivityFlow;
using namespace ActivityKinds;

namespace {

ChapterInfo* PlayedChapter() {
    return Level().level_info() ? Level().level_info()->GetChapterInfo() : nullptr;
}

// Here `next` stays in the level, and `finish` leaves it.
class QuitWarning {
public:
    QuitWarning(const Callback& stay, const Callback& quit, bool has_failed, bool from_pause)
        : then_{stay, quit}, has_failed_(has_failed), from_pause_(from_pause) {}

    bool ForBranchParty(ActivityInfo* party) const {
        const ChapterInfo* chapter = PlayedChapter();
        const bool loses = party->IsBranchPartySubChapter(chapter)
                               ? chapter->GetPartyChapterCurLevelIndex(party) >= 1
                               : party->IsBranchPartyMainChapter(chapter) && IsInsideGroup(*party);
        return (loses && Warn(ActivityReason::Quit, party, ActivityMenu::kBranchPartyInLevel)) || Quit();
    }

    bool ForSingleParty(ActivityInfo* party) const {
        if (party->Is(kLostEnergyParty)) {
            if (has_failed_) return false;
            return PlayerLists::GetPlayerInfo()->IsEnergyNoLimit()
                       ? Quit()
                       : Warn(ActivityReason::QuitLosesEnergy, party);
        }
        const ChapterInfo* chapter = party->GetSinglePartyChapter();
        const int level_index = chapter ? chapter->GetPartyChapterCurLevelIndex(party) : -1;
        if (party->Is(kPhotoResetParty))
            return level_index >= 1 &&
                   Warn(ActivityReason::QuitLosesParty, party, ActivityMenu::kSinglePartyInLevel);
        if (party->Is(kAdventureParty) && party->IsGotAllReward()) return Quit();
        if (party->Is({kAdventureParty, kCatParty}))
            return level_index >= 0 && Warn(ActivityReason::QuitLosesParty, party);
        if (!IsInsideGroup(*party)) return Quit();
        if (party->Is(kDiningCarParty)) return Warn(ActivityReason::QuitLosesParty, party);
        return Warn(ActivityReason::Quit, party, ActivityMenu::kSinglePartyInLevel) || Quit();
    }

    bool ForEvents() const { return ForStreaks() || ForCookingSkill() || ForFlowerMaster() || ForGoods(); }

    bool Quit() const {
        Run(then_.finish);
        return true;
    }

private:
    static bool HasStake(const ActivityInfo* event) {
        return event && event->CanAddProgress() && event->progress() != 0;
    }
    static bool IsInsideGroup(const ActivityInfo& party) {
        return HasStake(&party) && !party.IsActivityProgressNewGroup();
    }
    // Half way there is a place to fall back to.
    static bool IsPastSafety(const ActivityInfo* event) {
        return HasStake(event) && !event->IsActivityProgressMid() && !event->IsGotFinalReward();
    }

    bool Warn(ActivityReason reason, ActivityInfo* event, EViewId menu = ActivityMenu::kDetainment) const {
        return ActivityMenus::Open(
            {.reason = reason, .activity = event, .then = then_, .menu = menu, .flag = has_failed_});
    }

    bool ForStreaks() const {
        const ChapterInfo* chapter = PlayedChapter();
        const bool in_newest_chapter = chapter && chapter->activity_level &&
                                       chapter == PlayerLists::GetChapterList()->GetCurProgressChapter();
        ActivityList::Activities streaks;
        for (const EActivityType kind : {kWinningStreak, kPondTreasure, kLevels, kPerfectColoring}) {
            ActivityInfo* streak = Events().GetProgressActivity(kind);
            if (!(kind == kWinningStreak ? IsPastSafety(streak) : HasStake(streak))) continue;
            if (streak->Is(kOneRewardOnly) ? Level().IsActivityLevel() : in_newest_chapter)
                streaks.push_back(streak);
        }
        return !streaks.empty() && ActivityMenus::Open({.reason = ActivityReason::QuitLosesProgress,
                                                        .then = then_,
                                                        .menu = ActivityMenu::kDetainment,
                                                        .activities = streaks});
    }

    bool ForCookingSkill() const {
        ActivityInfo* contest = Events().GetProgressActivity(kCookingSkill);
        return IsPastSafety(contest) && Level().IsActivityLevel() &&
               ActivityMenus::Open({.reason = ActivityReason::Quit,
                                    .activity = contest,
                                    .then = then_,
                                    .menu = ActivityMenu::kResultInLevel,
                                    .flag = from_pause_,
                                    .value = Level().level_info()->cur_grade_failed_num});
    }

    bool ForFlowerMaster() const {
        ActivityInfo* streak = Events().GetRunningFlowerMasterActivity();
        return streak && streak->progress() != 0 && Level().IsActivityLevel() &&
               Show(ActivityReason::Quit, streak, then_);
    }

    bool ForGoods() const {
        for (ActivityInfo* event : Events().GetProgressActivities(kAny))
            if (Level().GetCurActivityGoodsNum(event->GetActivityType()) >= 1)
                return Warn(ActivityReason::QuitLosesGoods, event);
        return false;
    }

    const Continuations then_;
    const bool has_failed_, from_pause_;
};

}  // namespace

bool ActivityManager::CheckActivityQuit(const Callback& stay, const Callback& quit, bool has_failed,
                                        bool from_pause) {
    const QuitWarning warning(stay, quit, has_failed, from_pause);
    if (ActivityInfo* party = GetCurPlayParty(kBranchParty)) return warning.ForBranchParty(party);
    ActivityInfo* party = GetCurPlayParty(kSingleParties);
    if (party && party->GetActivityID() == ActivityInfo::kPartyOfEnergyType2) return warning.Quit();
    return party && !party->Is({kPhotoParty, kDiceParty}) ? warning.ForSingleParty(party)
                                                          : warning.ForEvents();
}

bool ActivityManager::CheckLevelsActivityStartover(const Callback& close) {
    ActivityInfo* streak = Events().GetProgressActivity(kLevels);
    return streak && streak->IsGiveUpProgress() && Show(ActivityReason::Startover, streak, {close});
}
