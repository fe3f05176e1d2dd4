// Queries for parties, the party being played, and how main-line parties take turns.
#include <algorithm>

#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Shared/Tools/UtilsSort.h"

using namespace ActivityKinds;
using Activities = ActivityList::Activities;

namespace {

// Finds parties by map, chapter or state, remembers which one is being played, and keeps the turns
// of main-line parties. The queries are filters over First and All. The current party is held as
// an id plus a flag and looked up again on each request. For the turns, the ids of played parties
// are collected and saved until a cycle is complete, and then that cycle is dropped from the list
// so that it can start again.
constexpr KindSet kWithContentPack{kBigSingleParties, kDiningCarParty, kBranchParty};
constexpr KindSet kWithMainChapter{kSingleParties, kBranchParty};

// Two parties share a cycle if they have the same kind and the same first date number. A main-line
// party therefore needs at least one date number. The test also holds for a main-line party
// compared with itself.
bool IsOfCycle(const ActivityInfo& party, const ActivityInfo& of) {
    return party.Is(of.GetActivityType()) && party.IsMainLineParty() &&
           party.static_activity()->date_numbers()[0] == of.static_activity()->date_numbers()[0];
}

}  // namespace

// The order of the kinds decides, not the id; the id counts only between parties of one kind.
ActivityInfo* ActivityList::GetProgressSingleParty() const {
    return FirstInProgress({kDiningParty, kLostEnergyParty, kHeartParty, kPhotoParty, kDiningCarParty,
                            kPhotoResetParty, kDiceParty, kAdventureParty, kCatParty});
}

ActivityInfo* ActivityList::GetPartyOfMap(int map, KindSet kinds) const {
    return First(kinds,
                 [map](const ActivityInfo& party) { return party.static_activity()->sub_type() == map; });
}

ActivityInfo* ActivityList::GetChapterParty(const ChapterInfo* chapter) const {
    // Without the null check, a null chapter would match a party that has no chapter itself.
    return First(kWithMainChapter, [chapter](const ActivityInfo& party) {
        return chapter && party.GetSinglePartyChapter() == chapter;
    });
}

ActivityInfo* ActivityList::GetRunningChapterParty(const ChapterInfo* chapter) const {
    return First(kWithMainChapter, [chapter](const ActivityInfo& party) {
        return chapter && party.IsRunning() && party.GetSinglePartyChapter() == chapter;
    });
}

ActivityInfo* ActivityList::GetLoadingSingleParty() const {
    return FirstInProgress({kDiceParty, kAdventureParty});
}

ActivityInfo* ActivityList::GetBigPartyAlive() const {
    return First(kParties, [](const ActivityInfo& party) { return party.IsAlive() && party.IsBigParty(); });
}

ActivityInfo* ActivityList::GetComingBigParty(int hours, int levels) const {
    // First stops at the first match, so parties with higher ids are not checked in that call.
    return First(kParties, [=](ActivityInfo& party) { return party.CheckBigPartyComing(hours, levels); });
}

Activities ActivityList::GetRunningPartys() const { return All(kParties, &ActivityInfo::IsRunning); }

Activities ActivityList::GetAllPartyActivities() const { return GetActivities(kWithContentPack); }

Activities ActivityList::GetRunningPartyActivities() const {
    return All(kWithContentPack, [](const ActivityInfo& party) { return !party.CheckLifeLimit(false); });
}

// --- The party being played

void ActivityList::SetCurPlayParty(int id, bool extra_chance) {
    // An id of 0 means that no party is being played. Both values are set together so that the
    // flag of an earlier party cannot carry over.
    cur_play_party_id_ = id;
    cur_play_party_extra_chance_ = extra_chance;
}

ActivityInfo* ActivityList::GetCurPlayParty(KindSet kinds) const {
    // The result can be null although IsCurPlayParty() is true, if the id is not in the list or
    // the party is of another kind.
    ActivityInfo* party = IsCurPlayParty() ? activity(cur_play_party_id_) : nullptr;
    return party && party->Is(kinds) ? party : nullptr;
}

LevelInfo* ActivityList::GetCurPlayPartyProgressLevel(const ChapterInfo* chapter) const {
    const ActivityInfo* party = GetCurPlayParty();
    if (!party || !chapter) return nullptr;
    return cur_play_party_extra_chance_ ? chapter->GetPhotoChipsNumLevel()
                                        : party->GetPartyProgressLevel(chapter);
}

// --- Turns

Activities ActivityList::GetMainLineSingleParties(const ActivityInfo* others_like) const {
    return All(kParties, [others_like](const ActivityInfo& party) {
        if (!others_like) return party.IsMainLineParty();
        // Leaves out the party itself and also asks for the same date type, which makes this
        // narrower than GetMainLineSimilarSingleParties.
        return &party != others_like && IsOfCycle(party, *others_like) &&
               party.static_activity()->date_type() == others_like->static_activity()->date_type();
    });
}

Activities ActivityList::GetMainLineSimilarSingleParties(const ActivityInfo* party) const {
    return All(kParties, [party](const ActivityInfo& other) { return IsOfCycle(other, *party); });
}

bool ActivityList::ExistPlayedMainLineSingleParty(int id) const {
    return Utils::ExistVectorElement(played_main_line_single_parties_, id);
}

ActivityInfo* ActivityList::GetNotPlayedMainLineSingleParty(const ActivityInfo* party) const {
    for (ActivityInfo* other : GetMainLineSingleParties(party))
        if (!ExistPlayedMainLineSingleParty(other->GetActivityID())) return other;
    return nullptr;
}

bool ActivityList::HasNotPlayedMainLineSingleParty(const ActivityInfo* party) const {
    return std::ranges::any_of(GetMainLineSimilarSingleParties(party), [this](const ActivityInfo* other) {
        return !ExistPlayedMainLineSingleParty(other->GetActivityID());
    });
}

void ActivityList::AddPlayedMainLineSingleParty(const ActivityInfo* party) {
    if (!party->IsMainLineParty() || ExistPlayedMainLineSingleParty(party->GetActivityID())) return;
    played_main_line_single_parties_.push_back(party->GetActivityID());
    // The id must be added before this test, or the party itself would count as not yet played.
    // With a cycle of 11, 12 and 13, playing 11 and 12 just saves them; playing 13 leaves none
    // open, so all three are removed and a new round begins.
    if (HasNotPlayedMainLineSingleParty(party))
        SavePlayedMainLineSingleParty();
    else
        RemovePlayedMainLineSingleParty(party);
}

void ActivityList::RemovePlayedMainLineSingleParty(const ActivityInfo* party) {
    // Besides the cycle, this drops ids that no longer lead to a main-line event. The list is
    // saved even if nothing was removed.
    std::erase_if(played_main_line_single_parties_, [&](int id) {
        const ActivityInfo* played = activity(id);
        return !played || !played->IsMainLineParty() || IsOfCycle(*played, *party);
    });
    SavePlayedMainLineSingleParty();
}

void ActivityList::ResetPlayedMainLineSingleParty() {
    played_main_line_single_parties_.clear();
    SavePlayedMainLineSingleParty();
}
