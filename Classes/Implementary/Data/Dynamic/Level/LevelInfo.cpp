/*
 * Moves a level from closed to locked to open and mends its stored progress, and answers what its
 * grades give and what kind of chapter it belongs to. Nearly all of it rests on `progress`, whose
 * order matters: -2 closed, -1 locked, 0 open, then the highest grade passed. LevelOpen has to
 * come before LevelUnlock, since each accepts only the state before its own. Changes stay in
 * memory, except that setIsKeyGet has the list save. The chapter is looked up anew for each
 * question, and a missing one gives false, 0 or null.
 */
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"

#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"

// Clears the progress and the counters of the current grade only. The best income, the key and the
// marks stay.
void LevelInfo::Reset() {
    progress = kClosed;
    ResetCurGradeInfo();
}

void LevelInfo::ResetCurGradeInfo() {
    cur_grade_failed_num = cur_grade_quit_num = cur_grade_revive_num = cur_grade_near_miss_num = 0;
    ResetCurGradeDifficultyDegree();
}

int LevelInfo::GetPassedLevelExp() const {
    int exp = 0;
    // Progress can be 4 until the chapter lowers it, and the cap keeps the sum within the three
    // grades. Progress 2 adds the exp of grades 1 and 2, and a level without a passed grade gives
    // 0.
    for (int grade = 1; grade <= std::min<int>(progress, kTopGrade); ++grade)
        exp += static_level_->exp(grade);
    return exp;
}

bool LevelInfo::CanLevelPlay() const {
    // After the top grade a level is closed to further play unless it is offered again. The
    // endless modes allow it whatever its progress is.
    return CanLevelGradeUp() || replay_mark || Endless().IsCurPlayLevelsEndless() ||
           RuntimeInfo::SharedGameLevel()->IsZillionaireEndless();
}

bool LevelInfo::LevelOpen() {
    if (!IsLevelClose()) return false;
    // Has to be set before the call below, because LevelUnlock refuses a level that isn't locked.
    progress = kLocked;
    if (GetLevelId() == 1) LevelUnlock();
    return true;
}

bool LevelInfo::LevelUnlock() {
    if (!IsLevelLock()) return false;
    progress = kOpen;
    // The mark lowers GetDisplayProgress by one, so a mini level just opened still shows as
    // locked, 0 - 1 = -1, until TriggerNewGrade clears it.
    if (IsMiniLevel()) new_grade_mark = true;
    return true;
}

bool LevelInfo::LevelClose() {
    progress = kClosed;
    return true;
}

bool LevelInfo::UpdateIncome(int income) {
    // An equal income isn't a new best, so the caller learns that nothing changed.
    if (best_income >= income) return false;
    best_income = income;
    return true;
}

bool LevelInfo::CheckCurProgress() {
    if (!GetChapterInfo()) return false;
    const bool stays_open =
        IsHardLevel() || IsPartyLevel() || (IsMiniLevel() && UserInfo::SharedUserInfo()->IsEconomyFreeTest());
    // These levels can be played again and again, so a passed grade goes back to open: progress 2
    // becomes 0. The test for a passed grade keeps a level that is already at 0 from being
    // reported as changed.
    if (stays_open && IsLevelOncePass()) {
        progress = kOpen;
        return true;
    }
    // Progress 4 comes from saves of an early version. Open chapters lower it to kTopGrade.
    if (progress < kClosed || progress > 4) progress = kOpen;
    return false;
}

// --- What the level gives

int LevelInfo::GetLevelKeyProgress() const {
    for (const int grade : {1, 2})
        if (IsLevelExsitKey(grade)) return grade;
    // Grade 3 is the answer whenever grades 1 and 2 give no key, even if grade 3 gives none
    // either.
    return kTopGrade;
}

bool LevelInfo::IsCertainLevel(int grade, bool after, bool from_grade) const {
    if (StaticLevel::grade_index(grade) >= static_level_->grade_num()) return false;
    const std::vector<int>& keys = static_level_->get_key();
    // Index 0 stands for grade 1. For grade 1 the search starts at index 1, the next grade, or at
    // index 0 with `from_grade` alone; `after` overrides `from_grade`. For grade 3 it starts at 3
    // by default, behind the last of three keys.
    const int first = std::min(grade - 1, 2) + (!after && from_grade ? 0 : 1);
    for (int i = std::max(first, 0); i < static_cast<int>(keys.size()); ++i)
        if (keys[i] == 1) return true;
    return false;
}

void LevelInfo::setIsKeyGet(bool got) {
    key_got = got;
    PlayerLists::GetLevelList()->SaveLeveslInfo();
}

bool LevelInfo::IsLevelGetPhoto(int grade) const {
    // At the top grade the answer is true for whatever grade is asked, even one that gives no
    // chip.
    return IsLevelProgressMax() || (IsLevelUnlock() && IsLevelExsitPhoto(grade) && progress >= grade);
}

// True as long as no grade's chip has been won, so it is false once the top grade is passed.
bool LevelInfo::HasPhoto() const { return !IsLevelGetPhoto(1) && !IsLevelGetPhoto(2) && !IsLevelGetPhoto(3); }

bool LevelInfo::CanLevelGetPhoto(int grade, bool strict) const {
    // Without `strict`, neither a grade passed before nor a chip already won by this level counts
    // against it.
    return CanGet(IsLevelExsitPhoto(grade), grade, strict) && (!strict || WinsNextChip());
}

// Each level wins one chip of the photo, in the order of the levels.
bool LevelInfo::WinsNextChip() const {
    const ChapterInfo* chapter = GetChapterInfo();
    // Indices start at 0. With five chips won, the levels 0 to 4 have had theirs, and level 5 is
    // the next to win one.
    return chapter && GetChapterLevelIndex() >= chapter->GetPhotoUnlockChipsNum();
}

int LevelInfo::GetLevelPhotoProgress() const {
    for (const int grade : {1, 2})
        if (IsLevelExsitPhoto(grade)) return grade;
    return kTopGrade;
}

bool LevelInfo::IsLevelShouldGetPhoto() const {
    return IsLevelProgressMax() || (IsLevelUnlock() && progress >= static_level_->photo_progress());
}

void LevelInfo::SetSurpriseChestGet(int kind) {
    // Kinds add up: 1 after nothing gives 1, a second 1 leaves it, and 2 after 1 gives 3, which
    // then stays.
    surprise_chest_type = surprise_chest_type <= 0 || surprise_chest_type == kind ? kind : 3;
}

// --- Its chapter

ChapterInfo* LevelInfo::GetChapterInfo() const {
    return PlayerLists::GetChapterList()->chapter(static_level_->chapter_id());
}

bool LevelInfo::IsMainlineLevel() const {
    const ChapterInfo* chapter = GetChapterInfo();
    return chapter && chapter->IsMainLineChapter();
}

bool LevelInfo::CountsCoins() const {
    // The objective is that of the grade to play next, so the answer can change when a grade is
    // passed.
    return IsMainlineLevel() || !(IsCurGradeObjectiveLoveType() || IsCurGradeObjectiveDishType()) ||
           (Events().GetCurPlayParty(ActivityKinds::kSingleRanks) && !Events().cur_play_party_extra_chance());
}

bool LevelInfo::IsPartyLevel() const {
    const ChapterInfo* chapter = GetChapterInfo();
    return chapter && chapter->IsPartyChapter();
}

bool LevelInfo::IsMiniLevel() const {
    const ChapterInfo* chapter = GetChapterInfo();
    return chapter && chapter->IsMiniChapter();
}

bool LevelInfo::IsMiniGameLevel() const {
    const ChapterInfo* chapter = GetChapterInfo();
    return chapter && chapter->IsMinigameChapter();
}

bool LevelInfo::IsHardLevel() const {
    const ChapterInfo* chapter = GetChapterInfo();
    return chapter && chapter->IsHardLevel(id());
}

bool LevelInfo::IsActivityPropLevel() const {
    const ChapterInfo* chapter = GetChapterInfo();
    return chapter && chapter->IsActivityPropLevel(this);
}

bool LevelInfo::IsParty55Level() const {
    const int chapter = static_level_->chapter_id();
    // Goes by the chapter's number alone, so it also works when the chapter isn't in the list.
    // Both ranges include their ends.
    return (chapter >= 3000 && chapter <= 3999) || (chapter >= 8000 && chapter <= 9000);
}

int LevelInfo::GetChapterLevelIndex() const {
    const ChapterInfo* chapter = GetChapterInfo();
    // A missing chapter gives the same 0 as the first level, so callers for whom that matters test
    // the chapter themselves, as WinsNextChip does.
    return chapter ? chapter->GetLevelIndex(id()) : 0;
}

LevelInfo* LevelInfo::GetPreLevel() const {
    const ChapterInfo* chapter = GetChapterInfo();
    return chapter ? chapter->GetPreLevel(id()) : nullptr;
}

LevelInfo* LevelInfo::GetNextLevel() const {
    const ChapterInfo* chapter = GetChapterInfo();
    return chapter ? chapter->GetNextLevel(id()) : nullptr;
}
