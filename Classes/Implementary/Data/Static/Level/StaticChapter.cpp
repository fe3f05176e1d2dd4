/*
 * Answers questions about a chapter from its columns: which group a level is in, how many levels
 * come before it, what a combo earns. Groups aren't stored with the levels; they follow from
 * adding up open_levels_num along level_ids, so changing one count moves the bounds of the later
 * groups too. GroupOf does that search, and the public lookups differ in the index they pass and
 * in how they treat its -1.
 */
#include "Implementary/Data/Static/Level/StaticChapter.h"

#include <algorithm>
#include <numeric>

#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"

namespace {

// Callers may try positions beyond the end: that's logged only for developers.
int Try(const IntList& list, int index, const char* accessor) {
    return DeveloperMode() ? EntryAt(list, index, accessor) : EntryOr0(list, index);
}

}  // namespace

std::string StaticChapter::open_date_start() const { return EntryOr0(open_tips_, 0); }
std::string StaticChapter::open_date_end() const { return EntryOr0(open_tips_, 1); }

int StaticChapter::GetPhotoChipsNum() const {
    // Clamped before the cast, so that a huge side can't overflow the int; fractions are cut, so
    // 3.9 gives 3 pieces.
    const auto pieces = [](float side) { return static_cast<int>(std::clamp(side, 0.f, 100.f)); };
    return photo_res_id_ == 0 ? 0 : pieces(photo_size_.x) * pieces(photo_size_.y);
}

int StaticChapter::trash_ani_id(EChapterTrashAniType kind) const {
    if (kind >= 3) LogFault("trash_ani_id: the bin has no animation %d", kind);
    return EntryOr0(trash_ani_ids_, kind);
}

int StaticChapter::level_cls_id(int index) const { return Try(level_ids_, index, "level_cls_id"); }
int StaticChapter::last_level_cls_id() const {
    return Try(level_ids_, level_size() - 1, "last_level_cls_id");
}

int StaticChapter::level_index(int level_id) const {
    const auto found = std::find(level_ids_.begin(), level_ids_.end(), level_id);
    return found == level_ids_.end() ? -1 : static_cast<int>(found - level_ids_.begin());
}

int StaticChapter::open_levels_limit(int group) const {
    return Try(open_levels_limit_, group, "open_levels_limit");
}
int StaticChapter::open_levels_num(int group) const {
    constexpr int kMost = 100000;  // so that the sum of all groups fits into an int
    return std::clamp(Try(open_levels_num_, group, "open_levels_num"), 0, kMost);
}

int StaticChapter::GetOpenLevelsAllNum(int group) const {
    int levels = 0;
    // Group -1 gives 0, which GetChapterGroupSequenceLevels relies on for the start of the first
    // group.
    for (int at = 0; at <= group; ++at) levels += open_levels_num(at);
    return levels;
}

// With groups of 5, 4 and 6 levels, index 4 is in group 0, index 5 in group 1 and index 15 in
// none. An index of -1, from a level that isn't in the chapter, ends in group 0.
int StaticChapter::GroupOf(int level_index) const {
    for (int group = 0, levels = 0; group < open_levels_size(); ++group) {
        levels += open_levels_num(group);
        if (levels > level_index) return group;
    }
    return -1;
}

// A count is one more than the index of its last level: with a first group of 5, count 5 is still
// group 0 and count 6 is group 1.
int StaticChapter::GetOpenLevelsIndex(int count) const { return std::max(0, GroupOf(count - 1)); }
int StaticChapter::GetPlayLevelsIndex(int level_index) const { return std::max(0, GroupOf(level_index)); }
int StaticChapter::GetLevelsGroupIndex(int level_id) const { return GroupOf(level_index(level_id)); }

bool StaticChapter::IsGroupLevelsLast(int level_index) const {
    // With groups of 5, 4 and 6 levels this is true from index 9 on, also beyond the end.
    return level_index >= GetAllGroupLevelsNum() - open_levels_num(open_levels_size() - 1);
}

int StaticChapter::GetRewardKeysNum() const {
    return open_levels_limit(open_levels_size() - 1) + open_levels_num(open_levels_size() - 1);
}

void StaticChapter::GetChapterGroupSequenceLevels(int group, std::vector<StaticGradeLevel>& out) const {
    // The levels of all earlier groups come first, so their sum is this group's first index.
    const int start = GetOpenLevelsAllNum(group - 1), count = open_levels_num(group);
    for (int grade = 1; grade <= 3; ++grade)
        for (int index = start; index < start + count; ++index) {
            StaticLevel* level =
                StaticLevelTbl::SharedStaticLevelTbl()->static_level_modify(level_cls_id(index));
            // A level without a row or without this grade is left out: if A has three grades and B
            // one, the result is A1, B1, A2, A3. Entries are added to what `out` already holds.
            if (level && level->grade_num() >= grade) out.push_back({level, grade});
        }
}

int StaticChapter::combo_param(int index) const { return EntryAt(combo_params_, index, "combo_param"); }
int StaticChapter::combo_value(int combo) const {
    // The first entry belongs to a combo of 3, hence the shift by 3.
    return combo < 3 ? 0 : EntryAt(combo_params_, combo - 3, "combo_value");
}

int StaticChapter::combo_value_max(int combo) const {
    if (combo < combo_max_ - 2) return 0;
    // Without a combo_max there are no rounds, which also avoids a division by zero.
    const int rounds = combo_max_ == 0 ? 0 : combo / combo_max_, rest = combo - rounds * combo_max_;
    // Only the last three dishes of a round earn a bonus.
    const int third = combo_value(combo_max_ - 2), second = combo_value(combo_max_ - 1);
    // With combo_max 5 and bonuses 10, 20, 30, a combo of 13 is two full rounds, 2 * 60, and a
    // rest of 3, which adds 10: 130 in all.
    int bonus = rounds == 0 ? 0 : rounds * (combo_value(combo_max_) + second + third);
    if (rest == combo_max_ - 1) bonus += second + third;
    if (rest == combo_max_ - 2) bonus += third;
    return bonus;
}

int StaticChapter::hard_level_progress(int index) const {
    return EntryAt(hard_level_progress_, index, "hard_level_progress");
}
int StaticChapter::hard_level_reward(int index) const {
    return EntryAt(hard_level_rewards_, index, "hard_level_reward");
}
int StaticChapter::GetHardLevelRewardsTotal() const {
    return std::accumulate(hard_level_rewards_.begin(), hard_level_rewards_.end(), 0);
}
