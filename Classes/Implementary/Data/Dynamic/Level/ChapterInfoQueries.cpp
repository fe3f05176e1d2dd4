// Which of a chapter's levels to show, or to send the player to.
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/MinigameList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"

// --- Progress

LevelInfo* ChapterInfo::GetProgressLevel() const {
    // Parties and minigames keep their own progress, so they are asked first. If they name no
    // level, the scan below decides as for any other chapter.
    LevelInfo* level = IsPartyChapter() ? Events().GetCurPlayPartyProgressLevel(this)
                       : IsMinigameChapter()
                           ? PlayerLists::GetMinigameList()->GetCurPlayMinigameProgressLevel(this)
                           : nullptr;
    if (level) return level;
    LevelInfo* reached = nullptr;
    for (int i = 0; i < GetLevelSize(); ++i) {
        level = GetLevel(i);
        if (!level) continue;
        if (level->IsLevelClose()) break;
        // Noted before the check for the lowest progress, so an unlocked level that is not passed
        // yet is itself the result. If that level is open but still locked, the unlocked one
        // before it is returned.
        if (level->IsLevelUnlock()) reached = level;
        if (level->IsLevelProgressMin()) break;
    }
    return reached;
}

// A closed chapter fails whatever its levels say. Missing levels are skipped, so an open chapter
// without levels passes.
bool ChapterInfo::IsAllLevelPass(int grade) const {
    if (!is_open) return false;
    for (int i = 0; i < GetLevelSize(); ++i)
        if (const LevelInfo* level = GetLevel(i); level && !level->IsPassLevel(grade)) return false;
    return true;
}

int ChapterInfo::GetAllLevelPassNum(int grade) const {
    int count = 0;
    for (int i = 0; i < GetLevelSize(); ++i)
        if (const LevelInfo* level = GetLevel(i); level && level->IsPassLevel(grade)) ++count;
    return count;
}

// Covers passed levels anywhere in the chapter and tolerates missing ones, unlike
// GetChapterLevelsGradePassNum, which reads an unbroken run from level 0.
int ChapterInfo::GetChapterCurStars() const {
    int stars = 0;
    for (int i = 0; i < GetLevelSize(); ++i)
        if (const LevelInfo* level = GetLevel(i); level && level->IsLevelOncePass()) stars += level->progress;
    return stars;
}

bool ChapterInfo::IsOneLevelPass() const { return GetOneHighGradeLevel() != nullptr; }

// --- Levels to send the player to

LevelInfo* ChapterInfo::FindKeyLevel(bool skip_progress) const {
    // The progress level is preferred over earlier key levels, but `skip_progress` leaves it out
    // of this first choice. The search at the end can still return it.
    LevelInfo* next = skip_progress ? nullptr : GetProgressLevel();
    if (next && next->HasKey() && next->IsLevelUnlock()) {
        const ActivityList& events = Events();
        // A progress level that has been passed already is chosen only while an activity of this
        // kind is in progress.
        if (!next->IsLevelOncePass() || events.GetProgressActivity(ActivityKinds::kOneRewardOnly))
            return next;
    }
    return First([](const LevelInfo& level) { return level.HasKey() && level.IsLevelUnlock(); });
}

LevelInfo* ChapterInfo::FindActivityLevel() const {
    // Goes by grade first and by chapter order second: a level at kOpen wins over an earlier one
    // at grade 1, and grade 1 wins over grade 2. Levels at higher grades are not offered.
    LevelInfo* level =
        First([](const LevelInfo& level) { return level.HasKey() && level.progress == LevelInfo::kOpen; });
    if (!level) level = First([](const LevelInfo& level) { return level.HasKey() && level.progress == 1; });
    return level ? level
                 : First([](const LevelInfo& level) { return level.HasKey() && level.progress == 2; });
}

// Tries the choices from the most to the least specific: a blue progress level with a key, a key
// level, a level to replay, then the first level whose grade can still rise.
LevelInfo* ChapterInfo::FindLevel() const {
    LevelInfo* level = GetProgressLevel();
    if (level && level->IsCurProgressBlue() && level->HasKey()) return level;
    if ((level = FindKeyLevel(false))) return level;
    if ((level = GetReplayLevel())) return level;
    return GetUnProgressMaxLevel();
}

LevelInfo* ChapterInfo::GetUnProgressMaxLevel() const {
    return First([](const LevelInfo& level) { return level.CanLevelGradeUp(); });
}

// The last level whose grade can still rise, where GetUnProgressMaxLevel gives the first.
LevelInfo* ChapterInfo::GetUnProgressMaxNewLevel() const { return GetLastPlayLevel(); }

// Despite its name, returns the last of the passed levels.
LevelInfo* ChapterInfo::GetUnProgressMaxProLevel() const { return GetOneHighGradeLevel(); }

LevelInfo* ChapterInfo::GetOneHighGradeLevel() const {
    return Last([](const LevelInfo& level) { return level.IsLevelOncePass(); });
}

LevelInfo* ChapterInfo::GetChapterGradeUpLevel() const {
    const int open = GetChapterCurLevelsNum();
    LevelInfo* level = First([](const LevelInfo& level) { return level.new_grade_mark; });
    // Checking the first marked level is enough: if it lies beyond the open levels, so do the
    // marked ones after it.
    return level && GetLevelIndex(level->id()) < open ? level : nullptr;
}

LevelInfo* ChapterInfo::GetFailedCountMaxLevel() const {
    LevelInfo* most = nullptr;
    // Scanning from the end with a strict comparison gives ties to the later level: failures of 2,
    // 5 and 5 pick the third. With no failures at all, the last unlocked level is returned.
    for (int i = GetLevelSize() - 1; i >= 0; --i) {
        LevelInfo* level = GetLevel(i);
        if (level && level->IsLevelUnlock() &&
            (!most || level->cur_grade_failed_num > most->cur_grade_failed_num))
            most = level;
    }
    return most;
}

// --- The last of a kind

LevelInfo* ChapterInfo::GetLastLevel() const {
    // Either condition is enough, so a level can be returned that is unlocked but not playable at
    // the moment.
    return Last([](const LevelInfo& level) { return level.IsLevelUnlock() || level.CanLevelPlay(); });
}
LevelInfo* ChapterInfo::GetLastPlayLevel() const {
    return Last([](const LevelInfo& level) { return level.CanLevelGradeUp(); });
}
LevelInfo* ChapterInfo::GetLastDishLevel() const {
    return Last(
        [](const LevelInfo& level) { return level.CanLevelPlay() && level.IsCurGradeObjectiveDishType(); });
}
LevelInfo* ChapterInfo::GetLastBlueLevel() const {
    return Last([](const LevelInfo& level) { return level.CanLevelPlay() && level.IsCurProgressBlue(); });
}
LevelInfo* ChapterInfo::GetLastLoveLevel() const {
    return Last(
        [](const LevelInfo& level) { return level.CanLevelPlay() && level.IsCurGradeObjectiveLoveType(); });
}
LevelInfo* ChapterInfo::GetLastNoDustbinUsedLevel() const {
    return Last([](const LevelInfo& level) {
        // Conditions belong to a grade, so the one tested is the grade that the player would play
        // next.
        return level.CanLevelPlay() && level.IsNoDustbinUsedCondition(level.next_progress());
    });
}
LevelInfo* ChapterInfo::GetLastNoFoodFailLevel() const {
    return Last([](const LevelInfo& level) {
        return level.CanLevelPlay() && level.IsNoFoodFailedCondition(level.next_progress());
    });
}
LevelInfo* ChapterInfo::GetLastNoGuestGoneLevel() const {
    return Last([](const LevelInfo& level) {
        return level.CanLevelPlay() && level.IsNoGuestGoneCondition(level.next_progress());
    });
}
LevelInfo* ChapterInfo::GetLastNoDustbinUsedOrNoFoodFailOrNoGuestGoneLevel() const {
    // Checks the three conditions together, so the result is the last level with any of them.
    return Last([](const LevelInfo& level) {
        const int grade = level.next_progress();
        return level.CanLevelPlay() &&
               (level.IsNoDustbinUsedCondition(grade) || level.IsNoFoodFailedCondition(grade) ||
                level.IsNoGuestGoneCondition(grade));
    });
}

// --- Mini chapters

bool ChapterInfo::CanPlayMiniChapter(bool new_only) {
    // Not a pure query: it opens the mini chapter once its map has enough keys. A chapter that is
    // open already stays so, and the answer then depends on whether a level is left to play.
    if (!IsMiniChapter()) return false;
    const MapInfo* map = PlayerLists::GetMapList()->map(GetChapterMapId());
    if (map && map->keys >= static_chapter_->open_limit()) OpenChapter(true);
    return is_open && GetMiniChapterLevel(new_only);
}

LevelInfo* ChapterInfo::GetMiniChapterLevel(bool new_only) const {
    // With `new_only` the level must also carry the mark of a new grade; without it, the first
    // level at the lowest progress will do.
    if (new_only)
        return First(
            [](const LevelInfo& level) { return level.IsLevelProgressMin() && level.new_grade_mark; });
    return First([](const LevelInfo& level) { return level.IsLevelProgressMin(); });
}

bool ChapterInfo::HasPassedMiniLevel() const { return IsMiniChapter() && IsOneLevelPass(); }

// --- Events

bool ChapterInfo::IsTheSameChapterAsActivityLevel(const LevelInfo* level) const {
    // Compares the chapters in the levels' static data, so this chapter itself plays no part
    // beyond its activity level. Without either level the answer is false.
    return level && activity_level &&
           level->static_level()->chapter_id() == activity_level->static_level()->chapter_id();
}

// The hard level is excluded because it stands outside the chapter's normal run. `level` must not
// be null.
bool ChapterInfo::IsActivityBadgeLevel(const LevelInfo* level) const {
    return IsMainLineChapter() && !IsHardLevel(level->id());
}

bool ChapterInfo::IsActivityPropLevel(const LevelInfo* level) const {
    // A prop level must meet the badge rules and have a key as well, so prop levels are a subset
    // of badge levels.
    return IsActivityBadgeLevel(level) && level->HasKey();
}
