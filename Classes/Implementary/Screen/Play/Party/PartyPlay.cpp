/*
 * Takes a snapshot of the level being played and its place in the party, and finds the gift its
 * group leads to.
 */
#include "Implementary/Screen/Play/Party/PartyPlay.h"

#include <algorithm>

#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"

PartyPlay PartyPlay::Now() {
    const LevelInfo* played = Level().level_info();
    PartyPlay play{.party = ActivityManager::GetCurPlayParty(),
                   .chapter = Level().chapter_info(),
                   .is_won = Level().is_level_state_success(),
                   .is_endless = Level().IsZillionaireEndless(),
                   .is_extra = ActivityManager::IsCurPlayPartyExtraChance()};
    // The empty result has a null `party`, so callers need just that one check for both "no party"
    // and "no level".
    if (!played || !play.chapter) return {};
    play.level = played->GetChapterLevelIndex();
    // An index below 0 counts as the first group, so `first` and `size` are asked for a valid one.
    play.group = std::max(play.chapter->GetSinglePartyChapterGiftIndex(play.level), 0);
    play.first = play.chapter->GetChapterGroupLevelsStartLevelIndex(play.group);
    play.size = play.chapter->GetChapterGroupLevelsNum(play.group);
    return play;
}

// Needs a `party`, as does Gift(): callers check for null first.
bool PartyPlay::IsInBranch() const { return party->IsBranchPartySubChapter(chapter); }

RewardInfo* PartyPlay::Gift() const {
    if (IsInBranch()) return chapter->is_reward_got ? nullptr : chapter->GetRewardInfo();
    return party->IsRewardGot(group) ? nullptr : party->GetRewardInfo(group);
}
