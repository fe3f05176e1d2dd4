// Records how a level's plays end, and adjusts its difficulty to the player.
#include "Core/Names/ConstantIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/OnlineIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/WorkKinds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Daily/DailyTaskList.h"
#include "Implementary/Data/Dynamic/System/Offer/LevelsGiftInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/OnlineParamTbl.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"

namespace {

// Follows a play from entry to its end and keeps counters for the play and for the grade.
// EnterLevel clears the marks of the previous play and may then shift the difficulty degree.
// PassLevel settles hard, mini and party levels in branches of their own before keys and photos
// are considered. FailedLevel counts the failure first and may then ease the grade. Both
// adjustments go through TriggerCurGradeDifficultyDegree, which keeps the stored degree between
// two constants; a positive degree eases the level and a negative one hardens it.
void CountCoins(ChapterInfo& chapter, bool is_hard) {
    const GameLevel* play = RuntimeInfo::SharedGameLevel();
    const LevelInfo* level = play->level_info();
    if (!level) return;
    // Replays and hard levels count only towards the chapter's overall sum, so this narrower sum
    // holds just the coins of ordinary plays that are not replays.
    if (!level->replay_mark && !is_hard) chapter.AddGoldLevelOutputTotle(play->GetTotalReward());
    chapter.AddGoldOutputTotle(play->GetTotalReward());
}

}  // namespace

bool LevelInfo::EnterLevel() {
    // Party levels are opened and unlocked before the IsLevelUnlock test below, which could
    // otherwise turn them away.
    if (IsPartyLevel()) {
        LevelOpen();
        LevelUnlock();
    }
    // Cleared even when the entry is then refused, so no mark of an earlier play survives. The
    // revive count is reset only for a play that really starts.
    key_got_this_play = quit_this_play = false;
    if (!IsLevelUnlock()) return false;
    cur_play_revive_num = 0;
    CheckCurGradeDifficultyDegreeFlow();
    return true;
}

// Coins are counted before any branch returns. The result is true for hard and mini levels, a
// gained grade and a replay; it is false for party levels and for a play that neither raises the
// grade nor is a replay.
bool LevelInfo::PassLevel(int grade) {
    ChapterInfo* chapter = GetChapterInfo();
    const bool is_hard = IsHardLevel();
    if (IsMainlineLevel()) CountCoins(*chapter, is_hard);

    // Each win adds one grade, whichever was played.
    const auto grade_up = [this] {
        // Stops at the number of grades in the table: with 3 grades, a win at progress 3 leaves it
        // at 3.
        if (progress < static_level_->grade_num()) ++progress;
    };
    UserInfo& player = *UserInfo::SharedUserInfo();
    RuntimeInfo& runtime = *RuntimeInfo::SharedRuntimeInfo();
    if (is_hard) {
        ResetCurGradeInfo();
        new_grade_mark = true;
        return true;
    }
    if (IsMiniLevel() || IsMiniGameLevel()) {
        grade_up();
        return true;
    }
    if (IsPartyLevel()) {
        new_grade_mark = true;
        key_got = false;  // the party's event knows whether this play brought a key
        ResetCurGradeInfo();
        player.UpdateGamePartyLevelSucess();
        DailyTasks().UpdateDailyTaskInfo(DayWorkKind::kLevelPassed, 0, 1);
        DailyTasks().HandleTaskInfoTemporaryProgress();
        return false;  // the party's event keeps the progress
    }
    if (!CanLevelGradeUp()) {
        if (replay_mark) ResetCurGradeInfo();
        return replay_mark;
    }
    new_grade_mark = true;
    // In old saves, the key may be counted before its grade is passed. HasKey prevents counting it twice.
    const bool brings_key = CanLevelGetKey(grade, true) && HasKey();
    if (brings_key) {
        if (chapter) chapter->AddKey();
        key_got = key_got_this_play = runtime.new_grade_passed_ = true;
        if (chapter && chapter->IsMainLineChapter() && chapter->IsChapterKeysFull())
            player.CollectResourceSinkFeature(chapter);
    }
    PlayerLists::GetLevelsGiftInfo()->PassKeyLevel(id(), brings_key);
    // The chip is unlocked only if this grade brings a photo, and photo_pending is set only if the
    // unlocking succeeds.
    if (CanLevelGetPhoto(grade, true) && chapter->UnlockNextPhotoChip()) photo_pending = true;
    grade_up();
    ResetCurGradeInfo();
    player.UpdateGameMainLevelSucess();
    return true;
}

// Counting comes first so that the threshold check includes this very failure. The result tells
// whether the easing was triggered.
bool LevelInfo::FailedLevel(int grade, int achieved, int tolerance) {
    CountCurGradeFailed(grade, achieved, tolerance);
    return CheckCurGradeDifficultyDegreeDecreaseForFailedNum(grade);
}

void LevelInfo::CountCurGradeFailed(int grade, int achieved, int tolerance) {
    ++cur_grade_failed_num;
    const int objective = GetObjective(grade), lacking = objective - achieved;
    if (lacking <= 0) return;  // a mistake failed the level
    // The fraction is dropped: an objective of 500 gives 62, and a combo objective below 8 gives
    // 0, which rules out a near miss.
    const int eighth = static_cast<int>(static_cast<float>(objective) * 0.125f);
    // Stays -1 for an objective type without a case below, so no shortfall of that type counts as
    // near.
    int most = -1;
    switch (GetObjectiveType(grade)) {
        case kObjectiveTurnover:
            // The wider margin wins. With an objective of 500, a tolerance of 80 accepts 80
            // missing, while a tolerance of 20 still accepts 62.
            most = std::max(eighth, tolerance);
            break;
        case kObjectiveFee:
            most = 2;
            break;
        case kObjectiveFood:
            most = 1;
            break;
        case kObjectiveCombo:
            most = eighth;
            break;
    }
    if (lacking <= most) ++cur_grade_near_miss_num;
}

void LevelInfo::QuitLevel() { CountCurGradeQuitted(); }

// The play's count starts again in EnterLevel, while the grade's count is kept apart from it.
// Saving comes last so that it follows both changes.
void LevelInfo::ReviveLevel() {
    ++cur_play_revive_num;
    CountCurGradeRevive();
    PlayerLists::GetLevelList()->SaveLeveslInfo();
}

// --- Difficulty

int LevelInfo::DifficultyDegree() const {
    // Only the reading is masked here; the stored degree can still change for these players.
    return UserInfo::SharedUserInfo()->is_no_adjustment_ ? 0 : cur_grade_difficulty_degree;
}

// Returns the part of delta that keeps the degree within its bounds. With an upper bound of 3,
// degree 2 and delta 2 give 1. A stored degree already outside is pulled back: degree 5 and delta
// -1 give -2, which leads to 3.
int LevelInfo::AmendCurGradeDifficultyDegreeFlow(int delta) const {
    const int wanted = cur_grade_difficulty_degree + delta;
    if (wanted > ConstantValue(ConstantId::kMostEased))
        return ConstantValue(ConstantId::kMostEased) - cur_grade_difficulty_degree;
    if (wanted < ConstantValue(ConstantId::kMostHardened))
        return ConstantValue(ConstantId::kMostHardened) - cur_grade_difficulty_degree;
    return delta;
}

void LevelInfo::TriggerCurGradeDifficultyDegree(int delta) {
    if (IsCurLevelNeedRevive()) return;  // players who may revive need no easing
    const int step = AmendCurGradeDifficultyDegreeFlow(delta);
    // At a bound nothing changes, so nothing is reported either.
    if (step == 0) return;
    cur_grade_difficulty_degree += step;
    Growth().Report(step > 0 ? FeatureId::kDifficultyRaised : FeatureId::kDifficultyLowered,
                    {{ParamId::kChapter, static_level_->chapter_id()},
                     {ParamId::kLevel, GetLevelId()},
                     {ParamId::kGrade, std::clamp<int>(progress, kLocked, 2)},
                     {ParamId::kDifficulty, step},
                     {ParamId::kGradeFailures, cur_grade_failed_num},
                     {ParamId::kCloseFailures, cur_grade_near_miss_num},
                     {ParamId::kDifficultyStep, cur_grade_difficulty_degree}});
}

bool LevelInfo::IsOrdinaryForDifficulty() const {
    return PlayerLists::GetChapterList()->Is2ndChapterOpen() && !IsHardLevel() && !IsPartyLevel();
}

// True means that the conditions were met, not that the degree moved: at the bound, or on a level
// that needs revives, the trigger changes nothing, yet HandleLevelDecrease still runs.
bool LevelInfo::CheckCurGradeDifficultyDegreeDecreaseForFailedNum(int grade) {
    UserInfo& player = *UserInfo::SharedUserInfo();
    if (!IsOrdinaryForDifficulty() || cur_grade_failed_num < static_level_->level_failed_reference(grade) ||
        !player.CheckLevelDecrease())
        return false;
    TriggerCurGradeDifficultyDegree(1);
    player.WriteDevLogInfo("LevelInfo::TriggerCurGradeDifficultyDegreeForFailed",
                           std::to_string(cur_grade_difficulty_degree));
    player.HandleLevelDecrease();
    return true;
}

bool LevelInfo::CheckCurGradeDifficultyDegreeFlow() {
    OnlineParamTbl& online = *OnlineParamTbl::SharedOnlineParamTbl();
    // The chapter limit applies only if the online parameter is present; without it, no chapter is
    // excluded here.
    if (!IsOrdinaryForDifficulty() ||
        (online.CheckOnlineParam(OnlineId::kFirstEasedChapter, OnlineParamInt) &&
         static_level_->chapter_id() < online.GetOnlineParamInt(OnlineId::kFirstEasedChapter)))
        return false;
    const LevelList& levels = *PlayerLists::GetLevelList();
    if (!levels.IsUserLevelsFlowLess() && !levels.IsUserLevelsFlowMore()) return false;
    // If both flow tests hold, the easing step wins, because IsUserLevelsFlowLess is asked first.
    TriggerCurGradeDifficultyDegree(levels.IsUserLevelsFlowLess() ? 1 : -1);
    UserInfo::SharedUserInfo()->WriteDevLogInfo("LevelInfo::TriggerCurGradeDifficultyDegreeFlow",
                                                std::to_string(cur_grade_difficulty_degree));
    return true;
}
