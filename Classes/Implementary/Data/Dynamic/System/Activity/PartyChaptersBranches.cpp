// The sub-chapters of a branch party: their bar, their keys and their gifts.
#include <algorithm>

#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "engine/base/Settings.h"

namespace {

// The index alone isn't enough: a closed sub-chapter never counts as finished, whatever index it
// holds.
bool IsFinished(const ChapterInfo* chapter) { return chapter->is_open && chapter->cur_level_index == -1; }

// The same number is the threshold for opening a sub-chapter and the price taken for it.
int KeysFor(const ChapterInfo* chapter) { return chapter->static_chapter()->open_limit(); }

}  // namespace

// The main chapter comes first in the map and is removed, so sub-chapter 0 is map chapter 1.
// Erasing from an empty list would be undefined behaviour, hence the test.
PartyChapters::Chapters PartyChapters::GetBranchPartySubChapters() const {
    Chapters chapters = Event().IsBranchParty() ? MapChapters() : Chapters();
    if (!chapters.empty()) chapters.erase(chapters.begin());
    return chapters;
}

// Without the test, index -1 would become map index 0 and return the main chapter.
ChapterInfo* PartyChapters::GetBranchPartySubChapter(int index) const {
    return index >= 0 ? PartyChapter(index + 1) : nullptr;
}

int PartyChapters::GetBranchPartySubChapterIndex(const ChapterInfo* chapter) const {
    const Chapters branches = GetBranchPartySubChapters();
    const auto found = std::ranges::find(branches, chapter);
    return found == branches.end() ? -1 : static_cast<int>(found - branches.begin());
}

bool PartyChapters::IsBranchPartySubChapter(const ChapterInfo* chapter) const {
    return GetBranchPartySubChapterIndex(chapter) >= 0;
}

bool PartyChapters::IsBranchPartyChapter(const ChapterInfo* chapter) const {
    return IsBranchPartyMainChapter(chapter) || IsBranchPartySubChapter(chapter);
}

// Also true when there are no sub-chapters, as none_of is for an empty list.
bool PartyChapters::IsBranchPartyAllSubChapterClosed() const {
    return std::ranges::none_of(GetBranchPartySubChapters(), &ChapterInfo::is_open);
}

int PartyChapters::GetBranchPartySubChaptersLevelsNum() const {
    int levels = 0;
    for (const ChapterInfo* branch : GetBranchPartySubChapters()) levels += branch->GetLevelSize();
    return levels;
}

int PartyChapters::GetBranchPartySubChaptersProgressCount() const {
    int levels = 0;
    for (const ChapterInfo* branch : GetBranchPartySubChapters())
        if (branch->is_open) levels += IsFinished(branch) ? branch->GetLevelSize() : branch->cur_level_index;
    return levels;
}

int PartyChapters::GetBranchPartyCurProgressRunningIndex(const ChapterInfo* chapter) const {
    if (IsBranchPartyMainChapter(chapter)) return Event().GetCurProgressRunningIndex();
    return IsBranchPartySubChapter(chapter) ? 0 : -1;
}

// --- The bar

int PartyChapters::GetBrachPartySubChapterProgressNum(int index, bool closed_as_one) const {
    const ChapterInfo* branch = GetBranchPartySubChapter(index);
    if (!branch) return 0;
    // The extra slot is the gift: an open sub-chapter with 5 levels takes 6 slots.
    return closed_as_one && !branch->is_open ? 1 : branch->GetLevelSize() + 1;
}

// Adds up the slots that each sub-chapter really has: one open with 5 levels and one closed give 6
// + 1 = 7. SlotAt numbers its slots differently, giving every sub-chapter as many turns as the
// longest one.
int PartyChapters::GetBrachPartySubChaptersCurProgressNum() const {
    int slots = 0;
    for (int index = 0; index < GetBranchPartySubChapterNum(); ++index)
        slots += GetBrachPartySubChapterProgressNum(index, true);
    return slots;
}

int PartyChapters::GetBrachPartySubChapterProgressMaxNum(bool closed_as_one) const {
    int slots = 0;
    for (int index = 0; index < GetBranchPartySubChapterNum(); ++index)
        slots = std::max(slots, GetBrachPartySubChapterProgressNum(index, closed_as_one));
    return slots;
}

// Slots run across the sub-chapters first and then on to the next turn. With 3 open sub-chapters
// of 5 levels there are 3 * 6 = 18 slots: slot 7 is level 2 of sub-chapter 1, and slot 15 is turn
// 5 of sub-chapter 0, its gift.
PartyChapters::Slot PartyChapters::SlotAt(int slot, bool closed_as_one) const {
    const int branches = GetBranchPartySubChapterNum();
    // Without sub-chapters the product is 0, so every slot returns here, before the division by
    // `branches`.
    if (slot < 0 || slot >= branches * GetBrachPartySubChapterProgressMaxNum(closed_as_one)) return {};
    ChapterInfo* branch = GetBranchPartySubChapter(slot % branches);
    // The other fields keep their defaults, level_index -1 and no gift, so the slot names its
    // sub-chapter but neither a level nor a reward.
    if (closed_as_one && !branch->is_open) return {branch};
    const int turn = slot / branches;  // a short branch may end before this turn
    return turn == branch->GetLevelSize() ? Slot{branch, -1, true} : Slot{branch, turn};
}

ChapterInfo* PartyChapters::GetBranchPartySubChapterForSubProgressIndex(int slot, bool closed_as_one) const {
    return SlotAt(slot, closed_as_one).chapter;
}

RewardInfo* PartyChapters::GetBranchPartySubChapterRewardForSubProgressIndex(int slot,
                                                                             bool closed_as_one) const {
    const Slot found = SlotAt(slot, closed_as_one);
    // is_gift is set only together with a chapter, so the pointer needs no test.
    return found.is_gift ? found.chapter->GetRewardInfo() : nullptr;
}

int PartyChapters::GetBranchPartySubChapterLevelIndexForProgressIndex(int slot, bool closed_as_one) const {
    return SlotAt(slot, closed_as_one).level_index;
}

// Finds the slot of a level by reversing SlotAt: level 2 of sub-chapter 1 out of 3 gives 2 * 3 + 1
// = 7. SlotAt is then asked about that slot, which turns levels of a closed sub-chapter into -1
// when `closed_as_one` is set.
int PartyChapters::GetBranchPartySubChapterLevelProgressIndex(const LevelInfo* level,
                                                              bool closed_as_one) const {
    const int branch = level ? GetBranchPartySubChapterIndex(level->GetChapterInfo()) : -1;
    if (branch < 0) return -1;
    const int slot = level->GetChapterLevelIndex() * GetBranchPartySubChapterNum() + branch;
    return SlotAt(slot, closed_as_one).level_index < 0 ? -1 : slot;
}

// --- Keys

bool PartyChapters::CanCollectBranchPartyLevelKey(const LevelInfo* level) const {
    return Event().IsBranchParty() && level && level->branch_key_got == 0;
}

// Doesn't look at branch_key_got, so ask CanCollectBranchPartyLevelKey first; a second call for
// the same level would count a second key. In a branch party the level must not be null.
void PartyChapters::CollectBranchPartyLevelKey(LevelInfo* level) {
    if (!Event().IsBranchParty()) return;
    ++Event().custom_data_;
    level->branch_key_got = 1;
    level->key_got = true;  // until the menu has shown the key
    PlayerLists::GetLevelList()->SaveLeveslInfo();
}

// True while keys are lacking: with a limit of 3, 2 keys give true and 3 give false.
bool PartyChapters::IsBranchPartySubChapterOpenLimit(const ChapterInfo* chapter) const {
    return Event().branch_keys() < KeysFor(chapter);
}

std::string PartyChapters::GetBranchPartySubChapterOpenLimitStr(const ChapterInfo* chapter) const {
    return std::to_string(Event().branch_keys()) + " / " + std::to_string(KeysFor(chapter));
}

bool PartyChapters::CanBranchPartySubChapterOpen() const {
    return std::ranges::any_of(GetBranchPartySubChapters(), [this](const ChapterInfo* branch) {
        return !branch->is_open && !IsBranchPartySubChapterOpenLimit(branch);
    });
}

bool PartyChapters::OpenBranchPartySubChpater(ChapterInfo* chapter) {
    if (!IsBranchPartySubChapter(chapter) || chapter->is_open || IsBranchPartySubChapterOpenLimit(chapter))
        return false;
    // The batch needs a name to live until the return, so that it spans both changes; a temporary
    // would end on this line.
    const Settings::Batch one_write;
    // The test above ensures that the count can't fall below 0: 5 keys and a price of 3 leave 2.
    Event().SetCustomData(Event().branch_keys() - KeysFor(chapter));
    chapter->OpenChapter(true);
    return true;
}

// Acts only when the event's own progress is complete and exactly one sub-chapter still has its
// gift, a closed one; with two left nothing is added. The max only ever raises the count: with a
// price of 3, 1 key becomes 3 and 4 keys stay 4, so repeated calls change nothing more. Nothing is
// saved here.
void PartyChapters::CheckBranchPartyLevelKeys() {
    if (!Event().IsRunning() || !Event().IsCurProgressFinalFulfil()) return;
    Chapters left = GetBranchPartySubChapters();
    std::erase_if(left, [](const ChapterInfo* branch) { return branch->is_reward_got; });
    if (left.size() == 1 && !left[0]->is_open)
        Event().custom_data_ = std::max(Event().custom_data_, KeysFor(left[0]));
}

// --- Gifts

bool PartyChapters::CanGetBranchPartySubChapterGift(const ChapterInfo* chapter) {
    return chapter && IsFinished(chapter) && !chapter->is_reward_got;
}

// With several gifts waiting, the first in map order is returned. Once its is_reward_got is set,
// the next call finds the following one.
ChapterInfo* PartyChapters::GetBranchPartyGiftSubChapter() const {
    for (ChapterInfo* branch : GetBranchPartySubChapters())
        if (CanGetBranchPartySubChapterGift(branch)) return branch;
    return nullptr;
}

int PartyChapters::GetBranchPartySubChapterGiftGotNum() const {
    int gifts = 0;
    for (const ChapterInfo* branch : GetBranchPartySubChapters())
        gifts += IsFinished(branch) && branch->is_reward_got;
    return gifts;
}

// True for an empty list too, so an event that isn't a branch party passes.
bool PartyChapters::IsBranchPartySubChapterGiftsAllGot() const {
    return std::ranges::all_of(GetBranchPartySubChapters(), &ChapterInfo::is_reward_got);
}

// Returns true only if this call ended the event, so the caller can tell that from an event that
// goes on.
bool PartyChapters::CheckBranchPartyEnd() {
    if (!Event().IsBranchParty() || !Event().IsGotAllReward()) return false;
    Event().EndActivity();
    return true;
}
