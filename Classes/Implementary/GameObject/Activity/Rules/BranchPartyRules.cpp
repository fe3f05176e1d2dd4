/*
 * Asks before a branch party's level is left if that would lose something, and otherwise leaves at
 * once, so OnLeaving always returns true.
 */
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/GameObject/Activity/Rules/PartyRules.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"

namespace {

class BranchPartyRules : public PartyRules {
    using PartyRules::PartyRules;

    bool OnLeaving(const Leaving& leaving) const override {
        ActivityInfo* party = Played();
        const ChapterInfo* chapter = Level().chapter_info();
        // In a sub-chapter, index 0 has nothing to lose; from index 1 on, a gift must also be in
        // reach. The main chapter goes by its groups instead.
        const bool loses = party->IsBranchPartySubChapter(chapter)
                               ? chapter->GetPartyChapterCurLevelIndex(party) >= 1 && IsGiftInReach()
                               : party->IsBranchPartyMainChapter(chapter) && IsInsideGroup();
        return (loses && leaving.Ask(ActivityReason::Quit, party, ActivityMenu::kBranchPartyInLevel)) ||
               leaving.Leave();
    }
};
REGISTER_EVENT_RULES(BranchPartyRules, ActivityType::kBranchParty)

}  // namespace
