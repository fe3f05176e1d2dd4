// The groups in which a chapter's levels open, its keys and its rewards.
#include <algorithm>

#include "Core/Names/TextIds.h"
#include "Core/Names/WorkKinds.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"

namespace {

// kKeysMissing is read with sign_str, which also takes the number of missing keys; the other two
// are read with plain str.
enum : EStringId { kKeysMissing = 30221, kRewardReady = 30227, kPassLastLevels = 30228 };

// An id of 0 or below means no reward, so the -1 of GetChapterCurLevelStageRewardId ends as null
// without a lookup.
RewardInfo* Reward(int id) { return id > 0 ? PlayerLists::GetRewardList()->reward(id) : nullptr; }

std::string Share(int part, int whole) { return std::to_string(part) + "/" + std::to_string(whole); }

}  // namespace

// Opens the first group if the first level is still closed, so it does nothing once that level is
// open. The key limit of that group still applies, and saving is left to the caller.
bool ChapterInfo::InitialChapterLevelsOpen(bool allow_mini) {
    const LevelInfo* first = GetLevel(0);
    if (IsPartyChapter() || (IsMiniChapter() && !allow_mini) || !first || !first->IsLevelClose())
        return false;
    return OpenChapterLevels(-1) > 0;
}

// Opens and unlocks the levels whatever their group, the keys or the levels passed before them.
// Party chapters are left alone, and nothing is saved here.
void ChapterInfo::InitialChapterLevelsOpenForBusiness() {
    if (IsPartyChapter()) return;
    for (int i = 0; i < GetLevelSize(); ++i) {
        LevelInfo* level = GetLevel(i);
        if (!level) continue;
        level->LevelOpen();
        level->LevelUnlock();
    }
}

// Opens the group after `group`, so -1 opens the first one. Returns how many levels that group
// has, or 0 if there is no such group or the map has too few keys. It does not save; the overload
// without arguments does.
int ChapterInfo::OpenChapterLevels(int group) {
    const int next = group + 1;
    if (static_chapter_->IsOpenLevelsMax(next)) return 0;
    // The all-maps test lifts the key limit, but not the check above for a group past the last.
    if (!UserInfo::SharedUserInfo()->IsAllMapsOpenTest() &&
        GetMapCurKeyNum() < static_chapter_->open_levels_limit(next))
        return 0;
    // The number of levels up to the end of `group` is also the index of the next group's first
    // level. With groups of 5 and 4 levels and group 0, start is 5 and count is 4, so levels 5 to
    // 8 open.
    const int start = static_chapter_->GetOpenLevelsAllNum(group),
              count = static_chapter_->open_levels_num(next);
    for (int i = start; i < start + count; ++i) {
        LevelInfo* level = GetLevel(i);
        if (!level) continue;
        level->LevelOpen();
        // The whole group opens at once, but a level is unlocked only if the one before it has
        // been passed or does not exist, as for the first level of the chapter.
        const LevelInfo* before = GetLevel(i - 1);
        if (!before || before->IsLevelOncePass()) level->LevelUnlock();
    }
    return count;
}

int ChapterInfo::OpenChapterLevels() {
    const int count = OpenChapterLevels(GetChapterLevelsGroupIndex());
    SaveLevels();
    return count;
}

// Tells whether the next group may open, without opening it: there must be a next group, the
// levels up to the end of the present one must be passed, and the map must have enough keys.
bool ChapterInfo::CheckChapterLevelsOpen() const {
    if (UserInfo::SharedUserInfo()->IsAllMapsOpenTest()) return true;
    const int group = GetChapterLevelsGroupIndex(GetChapterLevelsUnlockNum());
    return !static_chapter_->IsOpenLevelsMax(group + 1) &&
           GetChapterLevelsPassNum() >= static_chapter_->GetOpenLevelsAllNum(group) &&
           GetMapCurKeyNum() >= static_chapter_->open_levels_limit(group + 1);
}

// Opens a main-line chapter that is marked closed although its first level has been passed. True
// means that this call opened it.
bool ChapterInfo::CheckChapterLevelsVerify() {
    const LevelInfo* first = GetLevel(0);
    if (!IsMainLineChapter() || is_open || !first || !first->IsLevelOncePass()) return false;
    OpenChapter(true);
    return true;
}

// Opens the levels up to the end of the group that the player has reached, and closes those after it.
void ChapterInfo::CheckChapterLevels() {
    if (!is_open || !IsMainLineChapter()) return;
    int limit = static_chapter_->open_levels_num(0);
    for (int i = 0; i < GetLevelSize(); ++i) {
        LevelInfo* level = GetLevel(i);
        if (!level) continue;
        // A grade above the top one is cut back, and the level's open state is then left as it is.
        if (level->progress > LevelInfo::kTopGrade) {
            level->progress = LevelInfo::kTopGrade;
        } else if (!level->IsLevelClose()) {
            // Each unlocked level moves the limit to the end of its own group, so the limit
            // follows the scan. With two groups of 5, an unlocked level 5 raises it from 5 to 10,
            // and levels 6 to 9 may stay open.
            if (level->IsLevelUnlock())
                limit = static_chapter_->GetOpenLevelsAllNum(static_chapter_->GetPlayLevelsIndex(i));
            if (i >= limit) level->LevelClose();
        } else if (i < limit) {
            level->LevelOpen();
            // Unlike in OpenChapterLevels, a level with none before it is opened here but not
            // unlocked.
            if (const LevelInfo* before = GetLevel(i - 1); before && before->IsLevelOncePass())
                level->LevelUnlock();
        }
    }
}

// Marks the chapter's map as open. True says that the chapter is an open main-line one, even if no
// map was found.
bool ChapterInfo::CheckMapIsOpen() {
    if (!is_open || !IsMainLineChapter()) return false;
    if (MapInfo* map = PlayerLists::GetMapList()->map(GetChapterMapId())) map->is_open = true;
    return true;
}

// Appends the levels of the group after `group`, counted as in OpenChapterLevels: -1 gives the
// first group.
void ChapterInfo::GetChapterGroupLevels(int group, std::vector<LevelInfo*>& out) const {
    const int start = static_chapter_->GetOpenLevelsAllNum(group);
    for (int i = start; i < start + static_chapter_->open_levels_num(group + 1); ++i)
        out.push_back(GetLevel(i));
}

bool ChapterInfo::IsLastChapterGroupLevels() const {
    const LevelInfo* level = GetProgressLevel();
    return level && static_chapter_->IsLevelLastGroup(level->id());
}

// The result also serves as an index bound: GetChapterGradeUpLevel accepts a level only if its
// index is below it.
int ChapterInfo::GetChapterCurLevelsNum() const {
    return CountLeading([](const LevelInfo& level) { return !level.IsLevelClose(); });
}

bool ChapterInfo::IsChapterLevelsAllOpen() const {
    return !First([](const LevelInfo& level) { return level.IsLevelClose(); });
}

int ChapterInfo::GetChapterLevelsPassNum() const {
    return CountLeading([](const LevelInfo& level) { return level.IsLevelOncePass(); });
}

int ChapterInfo::GetChapterLevelsUnlockNum() const {
    return CountLeading([](const LevelInfo& level) { return level.IsLevelUnlock(); });
}

// Adds up the grades of the passed levels. It reads indices from 0 up to the count without a null
// check, so it relies on that count covering an unbroken run from level 0.
int ChapterInfo::GetChapterLevelsGradePassNum() const {
    int grades = 0;
    for (int i = 0; i < GetChapterLevelsPassNum(); ++i) grades += GetLevel(i)->progress;
    return grades;
}

// The number of keys that the next group asks for. Once the last group is reached there is no next
// limit, so the last group's own limit is kept.
int ChapterInfo::GetChapterLevelsOpenLimit() const {
    const int group = GetChapterLevelsGroupIndex(GetChapterLevelsUnlockNum());
    return static_chapter_->open_levels_limit(static_chapter_->IsOpenLevelsMax(group + 1) ? group
                                                                                          : group + 1);
}

std::string ChapterInfo::GetChapterLevelsOpenLimitStr() const {
    return Share(GetMapCurKeyNumDisplay(), GetChapterLevelsOpenLimit());
}

// --- Keys

int ChapterInfo::GetMapCurKeyNumDisplay() const {
    // While a newly passed grade is pending and its key has been got, the map's total already
    // includes that key. It is held back from the display: a total of 8 shows as 7.
    const bool flying = RuntimeInfo::SharedRuntimeInfo()->new_grade_passed_ && IsChapterCurKeyGet();
    return GetMapCurKeyNum() - (flying ? 1 : 0);
}

LevelInfo* ChapterInfo::GetChapterKeyGotLevel() const {
    return First([](const LevelInfo& level) { return level.key_got; });
}

int ChapterInfo::GetChapterCurKeysNum() const {
    return Count([](const LevelInfo& level) { return level.IsLevelShouldGetKey(); });
}

int ChapterInfo::GetChapterKeyNums() const {
    return Count([](const LevelInfo& level) { return level.static_level()->exsit_key(); });
}

void ChapterInfo::AddKey() {
    if (MapInfo* map = GetMapInfo()) map->AddKey();
}

// --- Rewards

int ChapterInfo::GetChapterCurLevelStageRewardIndex() const {
    const int open = GetChapterCurLevelsNum(),
              rewards = static_cast<int>(static_chapter_->chapter_reward().size());
    // Picks the first group whose end is not before the last open level. With groups ending at 5,
    // 10 and 14 and 10 open levels, that is group 1. A group without an entry in the reward list
    // gives -1.
    for (int group = 0; group < static_chapter_->open_levels_num_size(); ++group)
        if (static_chapter_->GetOpenLevelsAllNum(group) >= open) return group < rewards ? group : -1;
    return -1;
}

int ChapterInfo::GetChapterCurLevelStageRewardId() const {
    const int index = GetChapterCurLevelStageRewardIndex();
    return index < 0 ? -1 : static_chapter_->chapter_reward()[index];
}

RewardInfo* ChapterInfo::GetChapterCurLevelStageReward() const {
    return Reward(GetChapterCurLevelStageRewardId());
}

RewardInfo* ChapterInfo::GetRewardInfo() const { return Reward(static_chapter_->reward_id()); }

RewardInfo* ChapterInfo::GetFinalLevelRewardInfo() const {
    const std::vector<int>& rewards = static_chapter_->chapter_reward();
    return rewards.empty() ? nullptr : Reward(rewards.back());
}

// The keys alone are not enough: the player's progress level must also lie in the last group.
bool ChapterInfo::CanGetReward() const {
    return !is_reward_got && IsLastChapterGroupLevels() && IsChapterKeysFull();
}

// Marks the reward as taken and opens the hard level; it does not hand out the reward's contents.
// With `force` the conditions are skipped, even if the reward was taken before.
bool ChapterInfo::GetReward(bool force) {
    if (!force && !CanGetReward()) return false;
    is_reward_got = true;
    Save();
    // Taking the reward is what opens the hard level. Levels are saved apart from the chapter's
    // own fields, hence the second save.
    if (LevelInfo* level = GetHardLevel()) {
        level->LevelOpen();
        level->LevelUnlock();
        SaveLevels();
    }
    return true;
}

// A percentage of the displayed keys: 3 of 12 give 25. The divisor is at least 1, so a chapter
// without keys does not divide by zero.
float ChapterInfo::GetChpaterRewardLimitProgress() const {
    return static_cast<float>(GetMapCurKeyNumDisplay()) / static_cast<float>(std::max(GetTotalKeysNum(), 1)) *
           100;
}

std::string ChapterInfo::GetChapterRewardLimitStr() const {
    return Share(GetMapCurKeyNumDisplay(), GetTotalKeysNum());
}

std::string ChapterInfo::GetChapterRewardLimitDesc() const {
    GameStringTbl& texts = *GameStringTbl::SharedGameStringTbl();
    if (CanGetReward()) return texts.str(kRewardReady);
    if (is_reward_got) return texts.str(TextId::kAllDone);
    // Uses the displayed number, so a key held back from the display still counts as missing. With
    // no key missing, the text asks for the last levels instead.
    const int missing = GetTotalKeysNum() - GetMapCurKeyNumDisplay();
    return missing > 0 ? texts.sign_str(kKeysMissing, missing) : texts.str(kPassLastLevels);
}

// --- The hard level

LevelInfo* ChapterInfo::GetHardLevel() const {
    // Fetched by id from the player's level list, not by an index in the chapter.
    return ExistHardLevel() ? PlayerLists::GetLevelList()->level(static_chapter_->hard_level_id()) : nullptr;
}

bool ChapterInfo::IsHardLevelForLevelID(int level_id) const {
    const LevelInfo* level = GetHardLevel();
    return level && level->GetLevelId() == level_id;
}

// --- Passing by force

// Gives a level at least the grade of its key, or the top grade, and returns its experience points.
int ChapterInfo::ForcePass(LevelInfo& level, bool key_grade) {
    const int grade = key_grade ? level.GetLevelKeyProgress() : int{LevelInfo::kTopGrade};
    // A better grade that the player already has is kept.
    level.progress = std::max(level.progress, grade);
    level.key_got = true;
    return level.static_level()->exp_total(level.IsLevelProgressMax() && !key_grade ? 4 : level.progress);
}

// Passes the levels in order and stops at the first index without a level. Returns the experience
// points and leaves it to the caller to grant them.
int ChapterInfo::ForcePassAllLevels(bool key_grade, bool keep_last_open, bool save) {
    int exp = 0;
    for (int i = 0; LevelInfo* level = GetLevel(i); ++i) {
        // The last level is set back to open and not passed, whatever grade it had, and adds no
        // points.
        if (keep_last_open && IsChapterLastLevel(level->id())) {
            level->progress = LevelInfo::kOpen;
            break;
        }
        exp += ForcePass(*level, key_grade);
        PlayerLists::GetLevelList()->pass_num += level->progress;
    }
    CheckReplayLevels();
    if (save) SaveLevels();
    return exp;
}

// Passes up to `count` levels from the one with the id `first_level`. An id that gives a negative
// index passes nothing and returns 0.
int ChapterInfo::ForcePassLevels(int first_level, int count, bool stop_at_closed, bool key_grade, bool save) {
    int exp = 0;
    const int first = GetLevelIndex(first_level);
    for (int i = first; i >= 0 && i < first + count; ++i) {
        LevelInfo* level = GetLevel(i);
        if (!level || (stop_at_closed && level->IsLevelClose())) break;
        exp += ForcePass(*level, key_grade);
        // Unlocking the next level even after the last pass lets play go on from there: index 3
        // and count 2 pass levels 3 and 4 and unlock 5.
        if (LevelInfo* next = GetLevel(i + 1)) {
            next->LevelUnlock();
            if (stop_at_closed && next->IsLevelClose()) break;
        }
    }
    CheckReplayLevels();
    if (save) SaveLevels();
    return exp;
}

// Passes the levels up to and including `target`. The target's own points are left out of the
// result. If the target is not met, the loop passes the whole chapter.
int ChapterInfo::ForcePassTilLevel(const LevelInfo* target, bool save, bool to_max_grade) {
    int exp = 0;
    for (int i = 0; i < GetLevelSize(); ++i) {
        LevelInfo* level = GetLevel(i);
        if (!level) continue;
        const int gained = ForcePass(*level, !to_max_grade);
        PlayerLists::GetLevelList()->pass_num += level->progress;
        if (level != target) {
            exp += gained;
            continue;
        }
        // The group is looked up after the passes, so it reflects the new progress; its levels are
        // opened, and the one after the target is unlocked.
        const int group = GetChapterLevelsGroupIndex();
        const int start = GetChapterGroupLevelsStartLevelIndex(group);
        for (int at = start; at < start + GetChapterGroupLevelsNum(group); ++at)
            if (LevelInfo* neighbour = GetLevel(at)) neighbour->LevelOpen();
        if (LevelInfo* next = GetLevel(i + 1)) next->LevelUnlock();
        break;
    }
    CheckReplayLevels();
    if (save) SaveLevels();
    return exp;
}

void ChapterInfo::ForceResetAllLevels() {
    for (int i = 0; i < GetLevelSize(); ++i) {
        LevelInfo* level = GetLevel(i);
        if (!level) continue;
        level->LevelClose();
        level->replay_mark = false;
    }
    // This works only after the loop has closed the first level, which the call checks. Mini
    // chapters are refused here and stay closed.
    InitialChapterLevelsOpen(false);
    SaveLevels();
    is_reward_got = false;
    cur_level_index = 0;
    Save();
}

int ChapterInfo::GetPassedLevelsExp() const {
    int exp = 0;
    for (int i = 0; i < GetChapterLevelsPassNum(); ++i) exp += GetLevel(i)->GetPassedLevelExp();
    return exp;
}

// Resets the work of each grade that not all levels have, and updates the others. It stops at the
// first update that reports true, so higher grades are not looked at in that call.
bool ChapterInfo::CheckChapterAchievement() {
    if (!IsMainLineChapter()) return false;
    ChapterWorkList& works = ChapterWorks();
    for (int grade = 1; grade <= 3; ++grade) {
        if (!IsAllLevelPass(grade))
            works.ResetChapterWorkInfo(ChapterWorkKind::kChapterGrade, id(), grade);
        else if (works.UpdateChapterWorkInfo(ChapterWorkKind::kChapterGrade, id(), grade, true))
            return true;
    }
    return false;
}
