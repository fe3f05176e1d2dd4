// Chapters of party events. The event's progress counts positions: the levels of a group, then the group's
// gift.
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Shared/Tools/UtilsSort.h"

// Finds the group of a position, with the positions and the levels that come before that group.
// With groups of 3 and 2 levels, positions 0 to 2 are levels, 3 is a gift, 4 and 5 are levels and
// 6 is a gift. Position 5 gives group 1, before 4 and levels_before 3. Past the end, the group is
// negative.
ChapterInfo::Spot ChapterInfo::SpotOfPosition(int position) const {
    Spot spot{.group = 0};
    for (; spot.group < static_chapter_->open_levels_num_size(); ++spot.group) {
        const int levels = static_chapter_->open_levels_num(spot.group);
        // Equality belongs to the group as well: the position right after its levels is its gift.
        if (position <= spot.before + levels) return spot;
        // The 1 is the gift, which takes up a position but is not a level.
        spot.before += levels + 1;
        spot.levels_before += levels;
    }
    return {};
}

ChapterInfo::Spot ChapterInfo::SpotOfLevel(int level_index) const {
    if (level_index < 0) return {};
    Spot spot{.group = 0};
    for (; spot.group < static_chapter_->open_levels_num_size(); ++spot.group) {
        const int levels = static_chapter_->open_levels_num(spot.group);
        // Strictly less, unlike in SpotOfPosition, because level indices have no place for gifts.
        if (level_index < spot.levels_before + levels) return spot;
        spot.before += levels + 1;
        spot.levels_before += levels;
    }
    return {};
}

// One position for each objective of the party and one for each level.
int ChapterInfo::GetPartyChapterProgressSize(const ActivityInfo* party) const {
    return party->GetObjectiveSize() + GetLevelSize();
}

int ChapterInfo::GetPartyChapterLevelIndex(const ActivityInfo* party, int position) const {
    const Spot spot = SpotOfPosition(position);
    if (spot.group < 0 || GetPartyChapterGiftIndex(party, position) >= 0) return -1;
    // Removes the gifts passed so far. With groups of 3 and 2, position 5 becomes 3 + 5 - 4 =
    // level 4.
    return spot.levels_before + position - spot.before;
}

LevelInfo* ChapterInfo::GetPartyChapterLevelInfo(const ActivityInfo* party, int position) const {
    return GetLevel(GetPartyChapterLevelIndex(party, position));
}

// The reverse of GetPartyChapterLevelIndex: with groups of 3 and 2, level 4 becomes 4 + 4 - 3 =
// position 5. An index outside the groups gives -1.
int ChapterInfo::GetPartyChapterLevelProgressIndex(const ActivityInfo*, int level_index) const {
    const Spot spot = SpotOfLevel(level_index);
    return spot.group < 0 ? -1 : spot.before + level_index - spot.levels_before;
}

// Each group has one gift, so the gift's index is the group's index. Positions of levels give -1.
int ChapterInfo::GetPartyChapterGiftIndex(const ActivityInfo*, int position) const {
    const Spot spot = SpotOfPosition(position);
    return spot.group >= 0 && position == spot.before + static_chapter_->open_levels_num(spot.group)
               ? spot.group
               : -1;
}

RewardInfo* ChapterInfo::GetPartyChapterGiftReward(const ActivityInfo* party, int position) const {
    const int gift = GetPartyChapterGiftIndex(party, position);
    return gift < 0 ? nullptr : party->GetRewardInfo(gift);
}

// The position must be a gift whose objective is fulfilled and whose reward has not been taken
// yet.
bool ChapterInfo::CanPartyChapterGetGift(const ActivityInfo* party, int position) const {
    const int gift = GetPartyChapterGiftIndex(party, position);
    return gift >= 0 && party->IsProgressFulfilIndex(gift) && !party->IsRewardGot(gift);
}

LevelInfo* ChapterInfo::GetPartyChapterProgressLevel(const ActivityInfo* party) const {
    // Here the party's progress is used directly as a level index. Sub-chapters of a branch party
    // follow their own current level instead, and other chapters of it have none.
    if (!party->IsBranchParty() || party->IsBranchPartyMainChapter(this)) return GetLevel(party->progress());
    return party->IsBranchPartySubChapter(this) ? GetCurLevel() : nullptr;
}

int ChapterInfo::GetPartyChapterCurLevelIndex(const ActivityInfo* party) const {
    const LevelInfo* level = GetPartyChapterProgressLevel(party);
    return level ? GetLevelIndexForID(level->GetLevelId()) : -1;
}

bool ChapterInfo::IsPartyChapterProgressLevel(const ActivityInfo* party, const LevelInfo* level) const {
    return level->id() == GetLevelClsId(party->progress());
}

// --- Single parties: their progress counts only levels

int ChapterInfo::GetSinglePartyChapterGiftIndex(int level_index) const {
    return SpotOfLevel(level_index).group;
}

// Counts the given level too: with groups of 3 and 2, level 1 has 3 - 1 = 2 levels to go. Past the
// last group it is 0.
int ChapterInfo::GetSinglePartyChapterGiftRemainingLevels(int level_index) const {
    const Spot spot = SpotOfLevel(level_index);
    return spot.group < 0 ? 0 : static_chapter_->GetOpenLevelsAllNum(spot.group) - level_index;
}

// --- Photo parties: groups in pairs, with the gift between the two

int ChapterInfo::GetSinglePhotoPartyGiftLevels(int level_index) const {
    const Spot spot = SpotOfLevel(level_index);
    if (spot.group < 0) return -1;
    const bool is_last = spot.group == static_chapter_->open_levels_num_size() - 1;
    // The gift comes after the first group of a pair, so the second group looks back to its own
    // start. A last group without a partner does so too. With three groups of 5, levels 2 and 7
    // give 5, and level 12 gives 10.
    return spot.group % 2 == 0 && !is_last ? static_chapter_->GetOpenLevelsAllNum(spot.group)
                                           : spot.levels_before;
}

int ChapterInfo::GetSinglePhotoPartyLevelsPercent(int level_index) const {
    const Spot spot = SpotOfLevel(level_index);
    if (spot.group < 0) return -1;
    // Rounding the group down to an even number finds the start of its pair. The result counts
    // levels and is not a percentage.
    const int in_pair = level_index - static_chapter_->GetOpenLevelsAllNum(spot.group / 2 * 2 - 1);
    const bool is_unpaired = spot.group % 2 == 0 && spot.group == static_chapter_->open_levels_num_size() - 1;
    // A last group without a partner is moved up by 5. With three groups of 5, level 12 gives 2 +
    // 5 = 7, the same as level 7 in the first pair.
    return in_pair + (is_unpaired ? 5 : 0);
}

// --- Resets

void ChapterInfo::CheckPartyChapterLevelsInfo(const ActivityInfo* party, bool full_reset) {
    if (!party->IsParty()) return;
    for (int i = 0; i < GetLevelSize(); ++i) {
        LevelInfo* level = GetLevel(i);
        if (!level) continue;
        level->progress = LevelInfo::kOpen;
        if (full_reset) level->branch_key_got = 0;
    }
    // The levels are saved in both cases; the chapter's own fields change and are saved only in a
    // full reset.
    SaveLevels();
    if (!full_reset) return;
    is_open = is_reward_got = false;
    cur_level_index = 0;
    Save();
}

void ChapterInfo::ResetChapterLevelsCustomData(int) {
    for (int i = 0; i < GetLevelSize(); ++i)
        if (LevelInfo* level = GetLevel(i)) level->branch_key_got = 0;
    SaveLevels();
}

// --- A party level is played with the foods and machines that it names, whatever the player has.

void ChapterInfo::CheckPartyChapterSrc(std::vector<int>& shop_items) {
    // Each object gets party level 1, whether or not an item names it. Items that are found leave
    // the caller's list, so one item is not taken by two objects, and what remains matched
    // nothing.
    const auto take = [&shop_items](auto* object) {
        object->SetCurPartyLevel(1);
        if (const int item = object->FindShopItemID(shop_items, true); item != 0)
            Utils::RemoveVectorElement(shop_items, item);
    };
    std::vector<BaseFoodInfo*> foods;
    PlayerLists::GetBaseFoodList()->GetChapterBaseFoods(id(), foods, false, true);
    for (BaseFoodInfo* food : foods) take(food);
    for (MachineInfo* machine : Machines()) take(machine);
}

// Takes back the party levels that CheckPartyChapterSrc set, so that the player's own levels count
// again.
void ChapterInfo::ResetPartyChapterSrc() {
    for (BaseFoodInfo* food : BaseFoods()) food->ResetCurPartyLevel();
    for (MachineInfo* machine : Machines()) machine->ResetCurPartyLevel();
}
