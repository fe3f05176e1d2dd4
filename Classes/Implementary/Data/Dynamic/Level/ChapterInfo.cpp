/*
 * Keeps the player's progress through one chapter: opening it, finding its levels, moving the
 * current position and counting what was spent, earned and passed. A level lookup turns an index
 * into a table ID through static_chapter_ and then asks the level list for the LevelInfo. 0, -1
 * and null mark a miss on that way, so lookups can be chained without checks in between. Entering
 * and passing a level both find it by its number and move cur_level_index through
 * UpdateCurLevelIndex, which keeps it below the number of levels. Storing goes through ChapterList
 * and LevelList, which Save and SaveLevels call.
 */
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"

#include <algorithm>

#include "Core/Names/ConstantIds.h"
#include "Core/Names/TextIds.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/ContentArrival.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Daily/DailyTaskList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsSort.h"
#include "Shared/Tools/UtilsText.h"
#include "Shared/Tools/UtilsTime.h"

ChapterInfo::ChapterInfo(const StaticChapter* row) : ChapterPhoto(row), static_chapter_(row) {
    // The chapter with id 1 starts open without OpenChapter, so its levels aren't opened here and
    // nothing is saved.
    is_open = row->id() == 1;
}

// One sequence of calls serves both reading and writing, and the fields carry no names, so a
// change of their order or type changes the record.
void ChapterInfo::Fields(RecordFields& fields) {
    fields.Int(cur_level_index);
    // A stored index may lie past the end if the table now has fewer levels, so it is fitted to
    // the current size at once.
    if (fields.IsReading()) UpdateCurLevelIndex(cur_level_index);
    fields.Flag(is_open)
        .Flag(is_reward_got)
        .Int(revive_level_pass_num)
        .Int(gold_consume_total)
        .Int(gold_level_output_total)
        .Int(gold_output_total)
        .Int(gem_consume_total)
        .Int(revive_prop_consume_total)
        .Int(prop_consume_total)
        .Int(revive_gem_consume_total)
        .Flag(is_pass_food_tutor)
        .Int(food_tutor_version)
        .Text(last_play_date);
}

// The tutorial fields and last_play_date don't count: a chapter where nothing else changed is
// still untouched. A cur_level_index of -1 does count as a change.
bool ChapterInfo::IsUntouched() const {
    return !is_open && !is_reward_got && cur_level_index == 0 && revive_level_pass_num == 0 &&
           gold_consume_total == 0 && gold_level_output_total == 0 && gold_output_total == 0 &&
           gem_consume_total == 0 && revive_prop_consume_total == 0 && prop_consume_total == 0 &&
           revive_gem_consume_total == 0;
}

void ChapterInfo::Save() { PlayerLists::GetChapterList()->SaveChapterInfo(); }
void ChapterInfo::SaveLevels() { PlayerLists::GetLevelList()->SaveLeveslInfo(); }

void ChapterInfo::Add(int& total, int amount) {
    // Returning here also spares a save when there is nothing to add.
    if (amount <= 0) return;
    total += amount;
    Save();
}

MapInfo* ChapterInfo::GetMapInfo() const { return PlayerLists::GetMapList()->GetMapForChapterID(id()); }

int ChapterInfo::GetMapChapterIndex() const {
    const MapInfo* map = GetMapInfo();
    return map ? map->GetChapterIndex(id()) : -1;
}

// --- Opening

int ChapterInfo::GetMapCurKeyNum() const {
    const MapInfo* map = GetMapInfo();
    return map ? map->keys : 0;
}

// The first chapter is taken even if it is closed, and later ones replace it when they qualify.
// With open, open, closed the result is the second; an empty list gives null.
ChapterInfo* ChapterInfo::ProgressOf(const std::vector<ChapterInfo*>& chapters) {
    ChapterInfo* progress = nullptr;
    for (ChapterInfo* chapter : chapters)
        if (!progress || (chapter->is_open && chapter->IsConditionFulfil())) progress = chapter;
    return progress;
}

void ChapterInfo::OpenChapter(bool save) {
    if (is_open || IsComingSoon()) return;
    // The call stands before `save` in the condition so that the levels are opened even when
    // nothing is to be saved.
    if (InitialChapterLevelsOpen(true) && save) SaveLevels();
    is_open = true;
    if (save) Save();
    // Runs after is_open is set, so the levels' flow is reset with this chapter already counted as
    // open.
    if (IsMainLineChapter()) PlayerLists::GetLevelList()->ResetLevelsFlow(save);
}

std::string ChapterInfo::GetChapterOpenTips() const {
    std::string text = GameStringTbl::SharedGameStringTbl()->str(TextId::kOpenFromTo);
    Utils::replaceSignString(text, "#1", static_chapter_->open_date_start().c_str(), 2);
    Utils::replaceSignString(text, "#2", static_chapter_->open_date_end().c_str(), 2);
    return text;
}

int64_t ChapterInfo::GetCanDownloadSecs() const {
    if (!IsComingSoon()) return 0;
    // Whole days in seconds: 2 days to go give 172800. The 64-bit factor keeps the product from
    // overflowing an int.
    return int64_t{86400} * ContentDate(UserInfo::SharedUserInfo()->GetNewChapterDate(), id()).DaysToGo();
}

bool ChapterInfo::CanDownload() const {
    return IsComingSoon() && ContentDate(UserInfo::SharedUserInfo()->GetNewChapterDate(), id()).HasCome();
}

bool ChapterInfo::CheckChapterCsbFile() const {
    if (!ZRHotUpdaterController::SharedController()->ExistChapter(GetChapterMapId())) return false;
    // Without packs, or with a view id of 0, there is no layout to look for, and the check of the
    // map above decides alone.
    if (!ContentComesInPacks() || static_chapter_->view_id() == 0) return true;
    return ContentLayoutExists("ChapterInfo", "CheckChapterCsbFile", "chapter", id(),
                               static_chapter_->view_id());
}

// --- Dates and the tutorial of its main dishes

bool ChapterInfo::CheckLifeDateOut() {
    const std::string now = Utils::getSystemTimeFormatForDay(0);
    // An empty date or "0" means that none was recorded. Today's date is then set without touching
    // the tutorial.
    if (!last_play_date.empty() && last_play_date != "0") {
        const int64_t secs = Utils::getSecondsDistanceDate(last_play_date);
        const float days =
            ConstantTbl::SharedConstantTbl()->constant_value_float(ConstantId::kDaysUntilForgotten);
        // With a limit of 7 days, for example, 8 days are 691200 seconds against 604800, so the
        // chapter counts as forgotten and its tutorial is due again.
        const bool forgotten = static_cast<float>(secs) > days * 24 * 3600;
        // Negative seconds mean that the stored date lies ahead of the clock. It is then replaced
        // by today's, or the limit would be counted from a day still to come, but the tutorial
        // stays as passed.
        if (secs >= 0 && !forgotten) return false;
        if (forgotten) is_pass_food_tutor = false;
    }
    last_play_date = now;
    return true;
}

void ChapterInfo::UpdateLastPlayTime() {
    // Restarts the period that CheckLifeDateOut measures, and saves at once instead of leaving
    // that to the caller.
    last_play_date = Utils::getSystemTimeFormatForDay(0);
    Save();
}

void ChapterInfo::SetIsPassFoodTutor(bool passed) {
    is_pass_food_tutor = passed;
    Save();
}

// A party chapter teaches the dishes of its main chapter while that one is still closed.
bool ChapterInfo::CanOpenChapterNewFoodTutor() const {
    if (!IsMainLinePartyChapter()) return true;
    const ChapterInfo* main = PlayerLists::GetChapterList()->chapter(static_chapter_->main_chapter_id());
    // False also when the list has no such main chapter.
    return main && !main->is_open;
}

// True for a chapter without main dishes, since there is nothing left to pass.
bool ChapterInfo::IsPassAllMainFoodResetTutor(const std::vector<int>& passed) const {
    const std::vector<int>& foods = static_chapter_->main_food_tutor_id();
    return std::all_of(foods.begin(), foods.end(),
                       [&](int food) { return Utils::ExistVectorElement(passed, food); });
}

// --- Levels

int ChapterInfo::GetLevelClsId(int index) const {
    // 0 stands for "no level", which lets callers pass -1 or an index past the end.
    return index >= 0 && index < GetLevelSize() ? static_chapter_->level_cls_id(index) : 0;
}

// Null for an index out of range; the loops below also allow for a level that the list doesn't
// have.
LevelInfo* ChapterInfo::GetLevel(int index) const {
    const int level = GetLevelClsId(index);
    return level == 0 ? nullptr : PlayerLists::GetLevelList()->level(level);
}

LevelInfo* ChapterInfo::First(LevelTest test) const {
    for (int i = 0; i < GetLevelSize(); ++i)
        if (LevelInfo* level = GetLevel(i); level && test(*level)) return level;
    return nullptr;
}

LevelInfo* ChapterInfo::Last(LevelTest test) const {
    for (int i = GetLevelSize() - 1; i >= 0; --i)
        if (LevelInfo* level = GetLevel(i); level && test(*level)) return level;
    return nullptr;
}

int ChapterInfo::Count(LevelTest test) const {
    int count = 0;
    for (int i = 0; i < GetLevelSize(); ++i)
        if (const LevelInfo* level = GetLevel(i); level && test(*level)) ++count;
    return count;
}

int ChapterInfo::CountLeading(LevelTest test) const {
    int count = 0;
    // `count` is also the index of the next level to test. If levels 0 and 1 pass and 2 fails, the
    // result is 2, whatever level 3 would give. The null past the last level ends the loop.
    for (const LevelInfo* level = GetLevel(0); level && test(*level); level = GetLevel(count)) ++count;
    return count;
}

int ChapterInfo::GetLevelIndexForID(int level_id) const {
    for (int i = 0; i < GetLevelSize(); ++i)
        if (const LevelInfo* level = GetLevel(i); level && level->GetLevelId() == level_id) return i;
    return -1;
}

LevelInfo* ChapterInfo::GetLevelForID(int level_id) const {
    // An unknown number gives index -1 and so null here. The hard level isn't among the indexed
    // levels, so it is tried separately.
    if (LevelInfo* level = GetLevel(GetLevelIndexForID(level_id))) return level;
    return IsHardLevelForLevelID(level_id) ? GetHardLevel() : nullptr;
}

// Null for the first level, whose index 0 becomes -1. The variant with `steps` stops at the first
// level instead: from index 2, 5 steps back give index 0.
LevelInfo* ChapterInfo::GetPreLevel(int level) const { return GetLevel(GetLevelIndex(level) - 1); }

LevelInfo* ChapterInfo::GetPreLevel(int level, int steps) const {
    const int index = GetLevelIndex(level);
    return index < 0 ? nullptr : GetLevel(std::max(index - steps, 0));
}

LevelInfo* ChapterInfo::GetNextLevel(int level) const {
    const int index = GetLevelIndex(level);
    if (index < 0) return nullptr;
    // The last level is its own successor, so null is left for an unknown level and for a next one
    // that is missing or closed.
    if (IsChapterLastLevel(level)) return GetLevel(index);
    LevelInfo* next = GetLevel(index + 1);
    return next && !next->IsLevelClose() ? next : nullptr;
}

LevelInfo* ChapterInfo::GetNextCanGradeUpLevel(int level) const {
    LevelInfo* next = GetNextLevel(level);
    // Comparing the IDs ends the loop at the last level, which GetNextLevel returns again and
    // again. The result can therefore be a last level that is already at its maximum; null means
    // that the way is blocked by a closed level.
    while (next && next->id() != level && next->IsLevelProgressMax()) {
        level = next->id();
        next = GetNextLevel(level);
    }
    return next;
}

bool ChapterInfo::IsLastLevel(int level_id) const {
    // In a chapter without levels the index is -1, which gives null and so false.
    const LevelInfo* last = GetLevel(GetLevelSize() - 1);
    return level_id != 0 && last && last->GetLevelId() == level_id;
}

int ChapterInfo::GetComboValue(int combo) const {
    // Combos count from 3: a combo of 3 reads entry 0 and a combo of 5 reads entry 2.
    return combo > 2 ? EntryOr0(static_chapter_->combo_params(), combo - 3) : 0;
}

// --- The current level

void ChapterInfo::UpdateCurLevelIndex(int index) {
    // Past the end, a main chapter stays on its last level while other kinds have no current level
    // any more. With 10 levels, passing index 9 asks for 10 and gives 9 or -1. Negative values are
    // kept as they are.
    cur_level_index = index < GetLevelSize() ? index : IsMainLineChapter() ? GetLevelSize() - 1 : -1;
}

int ChapterInfo::GetCurLevelLevelId() const {
    const LevelInfo* level = GetCurLevel();
    return level ? level->GetLevelId() : 0;
}

void ChapterInfo::EnterLevel(int level_id, bool moves_index) {
    const LevelInfo* level = GetLevelForID(level_id);
    // level_id is the number in the chapter, while GetLevelIndex expects the table ID, hence the
    // way through the level.
    if (level && moves_index) UpdateCurLevelIndex(GetLevelIndex(level->id()));
}

void ChapterInfo::PassLevel(int level_id, bool moves_index) {
    LevelInfo* level = GetLevelForID(level_id);
    if (!level) return;
    // Comes before the return for minigames, so these move on as well but skip all the counting
    // below.
    if (moves_index) UpdateCurLevelIndex(GetLevelIndex(level->id()) + 1);
    if (IsMinigameChapter()) return;
    CountWork(DayWorkKind::kLevelPassed);
    if (level->replay_mark) {
        // The mark is cleared before CheckReplayLevels runs, so that this replay is counted once
        // and no longer looks pending there.
        level->replay_mark = false;
        last_replay_level_id = level_id;
        CountWork(DayWorkKind::kReplayPassed);
    }
    if (level->IsHardLevel()) CountWork(DayWorkKind::kHardLevelPassed);
    CheckReplayLevels();
    // The grade is capped because progress can go beyond the top grade; the table is then read at
    // kTopGrade.
    if (level->static_level()->revive(std::min<int>(level->progress, LevelInfo::kTopGrade)) >= 1)
        ++revive_level_pass_num;
}

void ChapterInfo::CountWork(int kind) const {
    // The work is counted first, and then the daily tasks are told to handle their progress.
    RuntimeInfo::SharedRuntimeInfo()->HanldeDayWork(kind, 0, 1);
    DailyTasks().HandleTaskInfoTemporaryProgress();
}

// --- Names and pictures

std::string ChapterInfo::GetChapterName() const {
    return GameStringTbl::SharedGameStringTbl()->str(static_chapter_->chapter_name_id());
}
const StaticRes* ChapterInfo::GetChapterIcon() const { return FindRes(static_chapter_->icon_id()); }
const StaticRes* ChapterInfo::GetChapterElementRes() const { return FindRes(static_chapter_->element_id()); }
