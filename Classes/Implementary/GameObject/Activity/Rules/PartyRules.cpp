/*
 * Decides what leaving or losing a level costs in the party being played, and shows the ranking
 * when a party is over. IsGiftInReach is the basis for two other answers: whether playing on is
 * worthwhile, and whether leaving deserves a question. The costs are booked on the party itself,
 * by BookLoss after a loss and by BookLeaving on the way out.
 */
#include "Implementary/GameObject/Activity/Rules/PartyRules.h"

#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "engine/base/Settings.h"

REGISTER_EVENT_RULES(PartyRules, ActivityType::kDiningParty, ActivityType::kHeartParty)

ActivityInfo* PartyRules::Played() { return Events().GetCurPlayParty(); }

// Needs a party being played, as it doesn't check for null. IsWorthPlayingOn makes that check
// first.
bool PartyRules::IsGiftInReach() {
    const ActivityInfo* party = Played();
    if (!party->IsTimeOut()) return true;
    const ChapterInfo* chapter = Level().chapter_info();
    // In a branch party's chapter the gift comes with the last level: of 5 levels, only index 4
    // passes.
    if (party->IsBranchPartySubChapter(chapter))
        return chapter->GetPartyChapterCurLevelIndex(party) + 1 == chapter->GetLevelSize();
    // This level can add one. With an objective of 10, a progress of 9 passes and 8 doesn't; a
    // negative index means that no gift is left.
    const int next = party->GetNextRewardIndex();
    return next >= 0 && party->progress() + 1 >= party->static_activity()->objective(next);
}

bool PartyRules::IsWorthPlayingOn() {
    return !Played() || Played()->Is(ActivityKinds::kSingleRanks) || IsGiftInReach();
}

bool PartyRules::IsInsideGroup() {
    return Played()->CanAddProgress() && Played()->progress() != 0 &&
           !Played()->IsActivityProgressNewGroup() && IsGiftInReach();
}

// If the question isn't needed or can't be asked, the level is left at once.
bool PartyRules::OnLeaving(const Leaving& leaving) const {
    return (IsInsideGroup() &&
            leaving.Ask(ActivityReason::Quit, Played(), ActivityMenu::kSinglePartyInLevel)) ||
           leaving.Leave();
}

void PartyRules::BookLeaving(bool has_failed) {
    ActivityInfo* party = Played();
    if (!party) return;
    const Settings::Batch one_write;
    // Read before a heart is taken, since taking one can change the answer. A failed level with a
    // spare heart then costs nothing more here; an unfailed one costs a heart; without a spare,
    // the progress goes too.
    const bool keeps_way = party->CheckHasLoveChangance();
    if (!has_failed || !keeps_way) party->ReduceLovePrograss();
    if (!keeps_way) party->GiveUpBranchPartyProgress(Level().chapter_info());
}

void PartyRules::BookLoss() {
    if (ActivityInfo* party = Played()) party->ReduceLovePrograss();
}

bool PartyRules::ShowRankAtEnd(const Continuations& ways, bool before_its_end) const {
    ActivityInfo* party = Showable(ActivityMenu::kSubsidiary);
    if (!party || (!party->IsTimeOut() && !before_its_end)) return false;
    if (party->IsCanShowSubsidiaryRank() || party->CanGetReward())
        return ActivityMenus::Open({.reason = ActivityReason::Rank,
                                    .activity = party,
                                    .then = ways,
                                    .menu = ActivityMenu::kSubsidiary});
    // With before_its_end a party can get here while it still runs, and such a party must not be
    // ended.
    if (party->IsTimeOut()) party->EndActivity();
    return false;
}
