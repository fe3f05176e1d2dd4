// The player's state of one level, and what the level asks of its next play. LevelList owns one for each row
// of the level table; plays are reported to the list, which tells the level.
//
// A level is passed in up to three grades; the grade to play is the progress plus one. Parameters named
// `grade` are 1 to 3.
#pragma once

#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Core/Items/GameItemEntry.h"
#include "Implementary/Data/Static/Level/StaticLevel.h"
#include "engine/base/Object.h"

class BaseFoodInfo;
class ChapterInfo;
class LevelK;
class ShopItemInfo;
class StaticRes;

struct LevelState {
    enum { kClosed = -2, kLocked = -1, kOpen = 0, kTopGrade = 3 };

    int progress = kClosed;  // if the level is open, the highest grade passed
    int best_income = 0;
    int cur_grade_failed_num = 0, cur_grade_quit_num = 0, cur_grade_revive_num = 0;
    int cur_grade_near_miss_num = 0;      // failures just below the objective
    int cur_grade_difficulty_degree = 0;  // above 0 the grade is eased, below 0 hardened
    bool new_grade_mark = false;          // a passed grade that the player hasn't seen yet
    bool key_got = false;
    bool photo_pending = false;  // a won chip of the photo that the player hasn't seen yet
    bool replay_mark = false;    // offered once more after its last grade
    int branch_key_got = 0;      // 1: the key of a branch party was collected here

    // --- This play
    int offered_chest_type = 0, surprise_chest_type = 0;  // chest: 0 none, 1 or 2 its kind, 3 both kinds
    int cur_play_revive_num = 0;
    bool key_got_this_play = false;
    bool quit_this_play = false;  // by the pause menu
};

class LevelInfo : public Object, public LevelState {
public:
    explicit LevelInfo(const StaticLevel* row) : static_level_(row) {}
    const StaticLevel* static_level() const { return static_level_; }
    int id() const { return static_level_->id(); }

    void Reset();
    void ResetCurGradeInfo();
    void ResetCurGradeDifficultyDegree() { cur_grade_difficulty_degree = 0; }
    void ResetSurpriseChestType() { surprise_chest_type = 0; }

    // --- Progress
    bool IsLevelClose() const { return progress == kClosed; }
    bool IsLevelLock() const { return progress == kLocked; }
    bool IsLevelUnlock() const { return progress >= kOpen; }
    bool IsLevelProgressMin() const { return progress == kOpen; }
    bool IsLevelOncePass() const { return progress > kOpen; }
    bool IsLevelProgressMax() const { return progress == kTopGrade; }
    bool CanLevelGradeUp() const { return progress >= kOpen && progress < kTopGrade; }
    bool IsPassLevel(int grade) const { return progress >= grade; }
    int next_progress() const { return progress < 2 ? progress + 1 : kTopGrade; }
    int GetDisplayProgress() const { return progress - (new_grade_mark ? 1 : 0); }
    static int LevelGrade2FeatureParamIndex(int grade) { return grade >= 1 && grade <= 3 ? grade - 1 : -1; }
    int GetPassedLevelExp() const;
    bool CanLevelPlay() const;
    bool IsCurGradeFailed() const { return cur_grade_failed_num > 0; }
    bool IsCurGradeQuitted() const { return cur_grade_quit_num > 0; }
    bool IsCurPlayingRevived() const { return cur_play_revive_num > 0; }
    bool IsCurLevelNeedRevive() const { return static_level_->revive(next_progress()) > 0; }

    bool LevelOpen();    // opens a closed level; the chapter's first is unlocked, too
    bool LevelUnlock();  // unlocks a locked level
    bool LevelClose();
    void TriggerNewGrade() { new_grade_mark = false; }
    bool UpdateIncome(int income);
    // Mends the stored progress. True: the record must be written again.
    bool CheckCurProgress();

    // --- Plays. LevelList calls these, and saves.
    bool EnterLevel();
    void ReenterLevel() { cur_play_revive_num = 0; }
    bool PassLevel(int grade);  // true: the win counts
    // `achieved`: how much of the objective was reached. A turnover that lacks no more than `tolerance` is a
    // near miss.
    bool FailedLevel(int grade, int achieved, int tolerance);
    void QuitLevel();
    void ReviveLevel();
    void CountCurGradeFailed(int grade, int achieved, int tolerance);
    void CountCurGradeQuitted() { ++cur_grade_quit_num; }
    void CountCurGradeRevive() { ++cur_grade_revive_num; }

    // --- Difficulty, adjusted between two constants
    int AmendCurGradeDifficultyDegreeFlow(int delta) const;  // `delta`, cut to what the constants allow
    void TriggerCurGradeDifficultyDegree(int delta);
    bool CheckCurGradeDifficultyDegreeDecreaseForFailedNum(int grade);
    bool CheckCurGradeDifficultyDegreeFlow();
    bool IsCurGradeDifficultyDegreeChange() const { return DifficultyDegree() != 0; }
    bool IsCurGradeDifficultyIncrease() const { return DifficultyDegree() < 0; }
    bool IsCurGradeDifficultyDecrease() const { return DifficultyDegree() > 0; }

    // --- The key, the gems and the photo's chip that it gives
    bool HasKey() const { return !key_got && !IsLevelProgressMax(); }  // the key can still be won
    bool IsLevelGetKey(int) const { return IsLevelUnlock() && IsLevelShouldGetKey(); }
    bool IsLevelShouldGetKey() const { return IsLevelProgressMax() || key_got; }
    bool IsLevelExsitKey(int grade) const { return static_level_->is_key(grade); }
    bool CanLevelGetKey(int grade, bool strict) const {
        return CanGet(IsLevelExsitKey(grade), grade, strict);
    }
    int GetLevelKeyProgress() const;
    // True: a later grade gives a key. With `from_grade` and without `after`, this grade counts, too.
    bool IsCertainLevel(int grade, bool after, bool from_grade) const;
    void TriggerGetKey() { setIsKeyGet(false); }
    void setIsKeyGet(bool got);

    bool IsLevelExsitGem(int grade) const { return static_level_->is_gem(grade); }
    bool CanLevelGetGem(int grade, bool strict) const {
        return CanGet(IsLevelExsitGem(grade), grade, strict);
    }
    int GetLevelRewardId(int grade) const { return static_level_->level_reward2(grade); }

    bool IsLevelExsitPhoto(int grade) const { return static_level_->is_photo(grade); }
    bool IsLevelGetPhoto(int grade) const;
    bool HasPhoto() const;
    bool CanLevelGetPhoto(int grade, bool strict) const;
    bool CanPartyLevelGetPhoto(int grade) const { return IsLevelExsitPhoto(grade) && WinsNextChip(); }
    int GetLevelPhotoProgress() const;
    bool IsLevelShouldGetPhoto() const;
    void TriggerGetPhoto() { photo_pending = false; }

    void SetSurpriseChestGet(int kind);
    bool TriggerSurpriseChest() const { return surprise_chest_type > 0; }

    // --- Its chapter
    ChapterInfo* GetChapterInfo() const;  // null: ChapterList lacks its chapter
    bool IsMainlineLevel() const;
    bool IsPartyLevel() const;
    bool IsMiniLevel() const;
    bool IsMiniGameLevel() const;
    bool IsHardLevel() const;
    bool IsActivityPropLevel() const;
    bool IsParty55Level() const;
    int GetChapterLevelIndex() const;
    LevelInfo* GetPreLevel() const;
    LevelInfo* GetNextLevel() const;

    // --- Objective. The growth engine shifts it, the limit and the times for some players (...LevelKValue);
    // `plain` leaves out the values that a developer tries.
    int GetObjective(int grade) const {
        return static_level_->level_objective(grade) + GetObjectiveLevelKValue(grade, false);
    }
    int GetObjectiveType(int grade) const { return static_level_->level_objective_type(grade); }
    int GetObjectiveLevelKValue(int grade, bool plain) const;
    std::string GetObjectiveStr(int grade) const { return std::to_string(GetObjective(grade)); }
    bool IsObjectiveTurnoverType(int grade) const { return GetObjectiveType(grade) == kObjectiveTurnover; }
    bool IsObjectiveLoveType(int grade) const { return GetObjectiveType(grade) == kObjectiveFee; }
    bool IsObjectiveDishType(int grade) const { return GetObjectiveType(grade) == kObjectiveFood; }
    bool IsObjectiveComboType(int grade) const { return GetObjectiveType(grade) == kObjectiveCombo; }
    // For a closed level, the IsCurGradeObjective functions look at its first grade, but the one for turnover
    // returns false.
    bool IsCurGradeObjectiveTurnoverType() const {
        return !IsLevelClose() && IsObjectiveTurnoverType(GradeToPlay());
    }
    bool IsCurGradeObjectiveLoveType() const { return IsObjectiveLoveType(GradeToPlay()); }
    bool IsCurGradeObjectiveDishType() const { return IsObjectiveDishType(GradeToPlay()); }
    bool IsCurGradeObjectiveComboType() const { return IsObjectiveComboType(GradeToPlay()); }
    // True: coins count. They don't in parties and endless levels whose objective is hearts or dishes, unless
    // the party's ranking takes coins as points.
    bool CountsCoins() const;
    bool IsRelplayLevelObjectiveTurnoverType() const {
        return IsLevelProgressMax() && IsObjectiveTurnoverType(kTopGrade);
    }
    bool IsCurProgressBlue() const { return progress < kTopGrade; }
    const StaticRes* GetObjectiveIconRes(int grade) const;
    std::string GetObjectiveTitleStr(int grade) const;
    std::string GetObjectiveTips(int grade) const;

    // --- Limit, in seconds or guests. It grows when the player keeps failing the grade.
    int GetLimitType(int grade) const { return static_level_->level_limit_type(grade); }
    bool IsLimitDuration(int grade) const { return GetLimitType(grade) == kLimitDuration; }
    bool IsLimitGuest(int grade) const { return GetLimitType(grade) == kLimitGuests; }
    float GetLimit(int grade, bool = false) const;
    int GetLimitLevelKValue(int grade, bool plain) const;  // GetLimit doesn't include it
    std::string GetLimitForCoolDownTime(int grade) const;
    std::string GetLimitForGuestNum(int grade) const;
    int GetLimitStrategyValue(int grade, int value) const;
    int GetLimitCheck(int grade, int value) const;
    const StaticRes* GetLimitIconRes(int grade) const { return static_level_->level_limit_icon(grade); }
    const StaticRes* GetLimitIconResBig(int grade) const {
        return static_level_->level_limit_icon_big(grade);
    }
    std::string GetLimitTips(int grade) const;

    // --- Mistakes that fail the level
    int GetConditionType(int grade) const { return static_level_->level_condition_type(grade); }
    bool CheckCondition(int grade, int condition) const {
        return static_level_->is_level_condition(grade, condition);
    }
    bool IsNoCondition(int grade) const { return GetConditionType(grade) == 0; }
    bool IsNoGuestGoneCondition(int grade) const { return CheckCondition(grade, kGuestGone); }
    bool IsNoDustbinUsedCondition(int grade) const { return CheckCondition(grade, kDustbinUsed); }
    bool IsNoFoodFailedCondition(int grade) const { return CheckCondition(grade, kFoodFailed); }
    bool IsNoSubmitErrorCondition(int grade) const { return CheckCondition(grade, kSubmitError); }
    const StaticRes* GetConditionIconRes(int grade) const {
        return static_level_->level_condition_icon(grade);
    }
    const StaticRes* GetConditionIconResBig(int grade) const {
        return static_level_->level_condition_icon_big(grade);
    }
    // A level may forbid three kinds of mistakes: `index` picks one of them, from 0.
    const StaticRes* GetConditionIconResForIndex(int grade, int index) const;
    std::string GetConditionTipsForIndex(int grade, int index) const;
    std::string GetConditionTips(int grade) const;

    // --- Orders and guests; times in seconds
    int GetMissionSize(int grade) const { return static_level_->mission_size(grade); }
    float GetMissionStartTime(int grade) const { return static_level_->level_start_time(grade); }
    float GetMissionTime(int grade) const { return static_level_->mission_time(grade); }
    float GetGuestMoveTime(int grade) const { return static_level_->guest_move_time(grade); }
    float GetAppearTime(int grade) const { return static_level_->appear(grade); }
    float GetMissionAppearTime(int grade) const;  // between two guests
    int GetAppearTimeLevelKValue(int grade, bool plain) const;
    float GetFullWaitingTime(int grade) const;
    int GetWaitingTimeLevelKValue(int grade, bool plain) const;
    bool IsMissionWaiting(int, int) const { return false; }
    void GetGuestIds(int grade, std::vector<int>& ids) const;
    float GetMsTime(int grade) const;  // the mean time between orders
    float GetPVal(int grade) const;

    // --- Tips. Guests pay the full tip in the first part of their patience.
    float GetFeeDuration(int grade) const;
    float GetNoFeeDuration(int grade) const { return GetFullWaitingTime(grade) - GetFeeDuration(grade); }
    float GetFeeRate() const { return 1 - static_cast<float>(static_level_->fee_waiting_weight()) / 100; }
    float GetFeeRatio() const { return static_level_->GetFeeRatio(); }
    int GetFee(int amount, int percent) const { return static_level_->GetFee(amount, percent); }

    // --- Revives. `passed` is the level's progress.
    bool IsLevelNeedRevive(int grade) const { return static_level_->revive(grade) > 0; }
    bool IsLevelNolRevive(int passed) const { return Revives(passed) == 0; }
    bool IsLevelHardRevive(int passed) const { return Revives(passed) == 1; }
    bool IsLevelHarderRevive(int passed) const { return Revives(passed) == 2; }
    int GetCurReviveCost() const;

    // --- Names and yields
    int GetLevelId() const { return static_level_->level_id(); }
    std::string GetLevelName() const;      // "07", on its button
    std::string GetLevelNumber() const;    // "7", in a sentence
    std::string GetLevelCode() const;      // "3-7"
    std::string GetLevelFullName() const;  // "Level 3-7"
    std::string GetLevelTitle() const;
    std::string GetPreLevelTitle() const;
    std::string GetAnalyticMapCode() const;
    std::string GetAnalyticChapterCode() const;
    std::string GetAnalyticLevelCode() const;
    int GetLevelExp() const;
    std::string GetLevelExpStr() const { return std::to_string(GetLevelExp()); }
    int GetCurRewardExp() const { return static_level_->exp(progress); }
    int GetLevelIncome() const { return GetLevelIncome(progress); }
    int GetLevelIncome(int grade) const { return static_level_->income(grade); }

    // --- Targets: levels of foods and machines with which the grade is meant to be played
    // Despite its name, IsFulfilAllTargets is true while a target is missing, unlike IsFulfillAllTargets.
    bool IsFulfilAllTargets(int grade) const;
    bool IsFulfillAllTargets(int grade, bool use_prefer) const;
    int GetTargetsPercent(int grade, bool count_missing) const;  // if `count_missing`, how many are missing
    GameItemEntry GetBaseFoodUnfulfilledTarget(int grade) const;
    GameItemEntry GetMachineUnfulfilledTarget(int grade) const;
    GameItemEntry GetWishLevelupObj(int grade) const;  // the upgrade or booster that would have helped
    GameItemEntry GetWishProp(int grade) const;
    void GetUnfulfilledBaseFoods(int grade, std::vector<BaseFoodInfo*>& out, bool only_affordable, bool sort,
                                 bool = true) const;
    int GetUnfulfilledBaseFoodsNum(int grade) const;
    bool CompareTwoBasefoods(int grade, const BaseFoodInfo* a, const BaseFoodInfo* b, bool = true) const;
    void GetUnfulfillItems(int grade, const std::vector<int>& ids, std::vector<ShopItemInfo*>& out,
                           bool = true, bool = true) const;
    void GetBaseFoodTargetIds(int grade, std::vector<int>& ids) const;
    void GetGuestIdsForTarget(int grade, std::vector<int>& ids) const {
        static_level_->GetGuestIdsForTarget(grade, ids);
    }
    bool NeedMissionsPrefer(int grade) const;
    bool IsLevelNeedLastMissionMatchHard(int grade) const {
        return IsLevelNeedRevive(grade) && IsLimitDuration(grade);
    }
    bool IsLevelNeedLastMissionMatchKitchen(int, bool) const { return false; }
    bool NeedCheckIntentionCurPrefer(int) const { return false; }
    bool NeedCheckIntentionOtherPrefer(int, bool) const { return false; }
    bool CompareTwoBasefoodItems(int, ShopItemInfo*, ShopItemInfo*, bool) const { return false; }
    bool CompareTwoMachineItems(int, ShopItemInfo*, ShopItemInfo*, bool) const { return false; }

private:
    enum EMistake { kGuestGone = 1, kDustbinUsed = 2, kFoodFailed = 3, kSubmitError = 8 };
    struct KQuantity;

    int GradeToPlay() const { return next_progress() < 0 ? 0 : next_progress(); }
    int DifficultyDegree() const;
    bool CanGet(bool given, int grade, bool strict) const {
        return CanLevelGradeUp() && given && (!strict || progress < grade);
    }
    bool WinsNextChip() const;
    int Revives(int passed) const { return static_level_->revive_time(passed < 2 ? passed : 2); }
    bool IsOrdinaryForDifficulty() const;
    int LevelKValue(int grade, bool plain, const KQuantity& quantity) const;
    int MistakeAt(int grade, int index) const;
    bool AsksForMachines(int grade) const { return IsObjectiveLoveType(grade) || IsObjectiveDishType(grade); }

    const StaticLevel* static_level_;
};
