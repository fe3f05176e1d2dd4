/*
 * Tracks one chapter work: the step it has reached, the progress within it, and whether a tip is
 * due. Events enter through UpdateProgress(), and GetCurReward() moves on to the next step. Grade
 * works know only 0 or 1 as progress, for a grade not yet or just reached, while other works add
 * up amounts. The table row supplies keys, goals and rewards for each step.
 */
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkInfo.h"

#include <algorithm>
#include <utility>

#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/DecorateList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Player/StaticChapterWorkTbl.h"
#include "Shared/Tools/RecordFields.h"

namespace {

std::string AmountText(const EconomyInfo* reward, EWealthType wealth) {
    const int amount = reward ? reward->GetProduce(wealth) : 0;
    return amount > 0 ? std::to_string(amount) : "";
}

// The grade that a level, a food, a machine or a decoration has reached; 0 for the other kinds.
int GradeOf(EChapterSubType kind, int key) {
    // An item that the player's list does not have counts as grade 0.
    const auto level_of = [](const auto* item) { return item ? item->level() : 0; };
    if (kind == ChapterWorkKind::kBaseFoodGrade)
        return level_of(PlayerLists::GetBaseFoodList()->basefood_info(key));
    if (kind == ChapterWorkKind::kMachineGrade)
        return level_of(PlayerLists::GetMachineList()->machine_info(key));
    if (kind == ChapterWorkKind::kDecorationGrade)
        return level_of(PlayerLists::GetDecorateList()->decorate_info(key));
    const LevelInfo* level =
        kind == ChapterWorkKind::kLevelGrade ? PlayerLists::GetLevelList()->level(key) : nullptr;
    return level ? level->progress : 0;
}

}  // namespace

void ChapterWorkInfo::Fields(RecordFields& fields) {
    fields.Int(step_).Int(progress_).Flag(is_closed_).Flag(has_tip_);
    // A tip still to be shown opens a closed work again.
    if (has_tip_) is_closed_ = false;
    // Keeps both numbers in range: with a damaged record, rewards could be collected for ever.
    step_ = std::clamp(step_, 0, std::max(GetIndexMax(), 3));
    // The inner max keeps the upper bound from falling below 0, which std::clamp() does not allow.
    progress_ = std::clamp(progress_, 0, std::max(row_->progress_parm_num(GetIndexMax() - 1), 0));
}

void ChapterWorkInfo::Reset() {
    step_ = progress_ = 0;
    is_closed_ = has_tip_ = false;
}

// --- Events

bool ChapterWorkInfo::CheckKey(EChapterSubType kind, int key) const {
    // Looks at the key of the first step, whichever step is current.
    return row_->type() == kind && row_->progress_id(0) == key;
}

bool ChapterWorkInfo::UpdateProgress(EChapterSubType kind, int key, int amount) {
    if (row_->type() != kind || IsCurIndexMax()) return false;
    const int wanted_key = row_->progress_id(GetCurIndex());
    // A key of 0 in the row accepts every key.
    if (wanted_key != 0 && wanted_key != key) return false;
    // For a grade work the amount is the grade itself, and must be exactly the one that the step
    // asks for.
    if (row_->is_grade_work() && amount != row_->progress_parm(GetCurIndex())) return false;
    // Read before the progress changes, so that the tip is raised by the event that completes the
    // step, and not again by later ones.
    const bool reward_waits = IsProgressComplete();
    if (reward_waits && row_->is_grade_work()) return false;
    progress_ = row_->is_grade_work() ? 1 : progress_ + amount;
    has_tip_ = has_tip_ || (!reward_waits && IsProgressComplete());
    return true;
}

bool ChapterWorkInfo::ResetProgress(EChapterSubType kind, int key, int amount) {
    const int step = row_->type() == kind ? row_->progress_index(key, amount) : -1;
    // Goes back to an earlier step or restarts the current one, but never skips ahead.
    if (step < 0 || step > step_) return false;
    Reset();
    step_ = step;
    if (row_->is_number_work()) progress_ = amount;
    return true;
}

bool ChapterWorkInfo::CheckCurProgress() {
    // Cuts the progress of this one kind down to what waiting rewards need. With goals 3, 5 and
    // 10, the first step current and a progress of 7, 5 remains and the result is true. If no
    // reward waits, 0 remains.
    if (row_->type() != ChapterWorkKind::kWinToday) return false;
    int met = 0;  // the progress that waiting rewards need
    for (int step = GetCurIndex(); CanGetCurReward() && step < GetIndexMax(); ++step)
        if (const int goal = row_->progress_parm_num(step); goal <= progress_) met = goal;
    return std::exchange(progress_, met) != met;
}

void ChapterWorkInfo::ForceFulfill() {
    constexpr int kSteps = 3;
    step_ = kSteps;
    // Needs the new step_, as the goal is that of the current step.
    progress_ = GetProgressMax();
    is_closed_ = true;
    has_tip_ = false;
}

// --- Steps and progress

int ChapterWorkInfo::GetIndexMax() const { return row_->progress_size(); }
// After the last reward, step_ equals the number of steps. With three steps, 3 becomes index 2, so
// lookups in the row stay in range.
int ChapterWorkInfo::GetCurIndex() const { return std::max(std::min(step_, GetIndexMax() - 1), 0); }
int ChapterWorkInfo::GetProgressMax() const { return row_->progress_parm_num(GetCurIndex()); }
int ChapterWorkInfo::ShownProgress() const { return std::min(GetCurProgress(), GetProgressMax()); }

bool ChapterWorkInfo::IsGradeComplte(int steps) const {
    if (steps < 1 || steps > GetIndexMax()) return false;
    // Steps count from 1 here: with step_ at 1, the first is complete, and the second is if its
    // goal is met, even while its reward waits.
    return step_ >= steps || (step_ == steps - 1 && IsProgressComplete());
}

float ChapterWorkInfo::GetProgressPercent() const {
    // A goal of 0 gives 0 percent instead of a division by zero.
    const int goal = GetProgressMax();
    return goal > 0 ? static_cast<float>(ShownProgress()) / static_cast<float>(goal) * 100 : 0;
}

// --- Tip and reward

void ChapterWorkInfo::TipsComplete() {
    has_tip_ = false;
    // The tip flag is part of the record, so it is saved at once.
    ChapterWorks().SaveChapterWorkInfo();
}

bool ChapterWorkInfo::GetCurReward() {
    if (!CanGetCurReward()) return false;
    // From here on GetEconomyReward() refers to the next step, so the caller has to fetch the
    // reward first. Nothing is saved here either. Works that add up amounts keep their progress,
    // and may meet the next goal at once.
    ++step_;
    // A grade is reported only once. The next step's grade may have been reported while this reward waited.
    if (row_->is_grade_work())
        progress_ =
            !IsCurIndexMax() && GradeOf(row_->type(), row_->progress_id(step_)) >= row_->progress_parm(step_);
    has_tip_ = false;
    return true;
}

EconomyInfo* ChapterWorkInfo::GetEconomyReward() const {
    // After the last step this remains the last reward, because the index is capped.
    return Wallet().GetEconomyInfo(row_->reward_economy_for_index(GetCurIndex()));
}

std::string ChapterWorkInfo::GetCoinRewardStr() const { return AmountText(GetEconomyReward(), kWealthCoin); }
std::string ChapterWorkInfo::GetGemRewardStr() const { return AmountText(GetEconomyReward(), kWealthGem); }
