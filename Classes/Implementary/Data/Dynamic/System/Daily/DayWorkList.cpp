/*
 * Runs a chain of works through the states kFirst to kLast, one grade for each, and then kOver. A
 * work is drawn at random from those of the state's grade that the player can do now; completing
 * it moves the chain on or ends it. Changes to the chain go through SaveDayWordInfo, which first
 * looks at the date: on another day it drops the chain and deals a new one. Tick makes the same
 * check while the game runs.
 */
#include "Implementary/Data/Dynamic/System/Daily/DayWorkList.h"

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/System/Daily/DayWorkRules.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Player/StaticDayWorkTbl.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Random.h"

REGISTER_BUILT(DayWorkList)

namespace {

constexpr EGameEconomyId kChangePrice = 13003;

// Relies on the grades being numbered in the order of the states: state 1 gives kEasy, state 3
// gives kEasy + 2.
EDayWorkGradeType GradeOf(int state) { return DayWorkGrade::kEasy + state - DayWorkList::kFirst; }

}  // namespace

DayWorkList::DayWorkList() : StoredList(RecordId::kDayWork) {}

void DayWorkList::Load() {
    // The works must be there before the record is read, since reading may deal a new one from
    // them.
    for (const auto& [id, row] : StaticDayWorkTbl::SharedStaticDayWorkTbl()->static_day_works())
        works_.Put(id, Make<DayWorkInfo>(row.get()));
    ReadDayWordInfo();
}

void DayWorkList::Forget() {
    works_.Clear();
    Reset();
    // Reset leaves kFirst behind, so this has to follow it.
    state_ = kNotStarted;
}

void DayWorkList::Tick(float) {
    if (ticks_.IsDue()) RestartOnAnotherDay();
}

// Serves both reading and writing, which keeps the two in the same order. Moving a field would
// make stored records read wrongly.
void DayWorkList::Fields(RecordFields& fields) {
    fields.Text(date_).Int(state_).Int(cur_work_id_).Int(progress_).Int(changed_);
}

void DayWorkList::ReadDayWordInfo() {
    if (!is_loaded()) return;
    RecordFields fields(Stored());
    Fields(fields);
    if (!User().IsPassTutor(TutorId::kOldDailyTasks)) progress_ = 0;
    if (RestartOnAnotherDay()) return;
    // Deals the first chain, or starts again from the easy work if none is stored or its grade has
    // nothing the player can do. A finished chain also has no current work; the test of the state
    // keeps it from starting again on the same day.
    if (date_.empty() || (!HasDayWork() && state_ <= kLast)) StartDayWork();
}

void DayWorkList::SaveDayWordInfo(bool check_day) {
    // An empty list isn't stored, so it can't overwrite the record. After a restart there is
    // nothing left to store, as the new chain has saved itself.
    if (works_.empty() || (check_day && RestartOnAnotherDay())) return;
    Store(RecordFields::Write([this](RecordFields& fields) { Fields(fields); }));
}

bool DayWorkList::UpdateDayWorkInfo(EDayWorkLogicType, int, int) {
    if (!User().IsPassTutor(TutorId::kOldDailyTasks)) progress_ = 0;
    return false;
}

// --- The chain

bool DayWorkList::RestartOnAnotherDay() {
    // No date means that no chain was begun, which isn't a new day.
    if (date_.empty() || DaysSince(date_) == 0) return false;
    Reset();
    StartDayWork();
    return true;
}

void DayWorkList::StartDayWork() {
    // The date must be set first: ActiveDayWork saves with the day check, and an empty or old date
    // there would be stored or restart the chain again.
    date_ = Utils::getSystemYearDay();
    ActiveDayWork(kFirst, true);
}

void DayWorkList::Reset(int) {
    date_.clear();
    state_ = kFirst;
    cur_work_id_ = progress_ = changed_ = 0;
}

void DayWorkList::ActiveDayWork(int state, bool save) {
    // FindDayWork draws from the grade of state_, so the state changes first. If nothing can be
    // drawn, the id is 0, which means no work.
    state_ = state;
    const DayWorkInfo* work = FindDayWork(0);
    cur_work_id_ = work ? work->static_daywork()->id() : 0;
    progress_ = 0;
    if (save) SaveDayWordInfo(true);
}

void DayWorkList::ActiveNextDayWork() {
    // A grade without a work that can be done ends the chain rather than being skipped: from state
    // 1 with no medium work it goes straight to kOver, even if a hard one exists.
    if (state_ >= kLast || !IsHasGradeDayWork(0, state_ + 1)) return EndDayWork();
    changed_ = 0;
    ActiveDayWork(state_ + 1, true);
}

// Afterwards the current work is already the next one, so fetch the reward before this call.
bool DayWorkList::CompleteCurDayWork() {
    if (!IsCurDayWorkComplete()) return false;
    User().UpdateGameDayWorks();
    ActiveNextDayWork();
    return true;
}

void DayWorkList::EndDayWork() {
    state_ = kOver;
    ForceChangeCurDayWork(0);
}

// If the grade offers no other work, nothing changes, and changed_ stays as it was.
void DayWorkList::ChangeCurDayWork() {
    const DayWorkInfo* other = HasDayWork() ? FindDayWork(cur_work_id_) : nullptr;
    if (!other) return;
    changed_ = 1;
    ForceChangeCurDayWork(other->static_daywork()->id());
}

void DayWorkList::ForceChangeCurDayWork(int id) {
    cur_work_id_ = id;
    progress_ = 0;
    SaveDayWordInfo(true);
}

EconomyInfo* DayWorkList::GetChangeWorkEconomy() { return Wallet().GetEconomyInfo(kChangePrice); }

int DayWorkList::GetChangeWorkGemCost() { return Wallet().GetEconomyConsumePackage(kChangePrice).gems; }

bool DayWorkList::HasDayWork() const {
    return !date_.empty() && state_ != kNotStarted && cur_work_id_ != 0 && IsHasGradeDayWork(0, 0);
}

bool DayWorkList::IsEndDayWork() const {
    return !IsHasGradeDayWork(0, 0) || (!date_.empty() && state_ == kOver);
}

// --- Works that the player can do now

bool DayWorkList::IsDayWorkNoLimit(const DayWorkInfo* work) {
    return work && DayWorkRules::IsAchievable(*work->static_daywork());
}

// Appends to `out` without clearing it. State 0 stands for state_, and an excluded id of 0 for no
// exclusion.
void DayWorkList::GetGradeDayWorkInfo(std::vector<DayWorkInfo*>& out, int state, int excluded_id) const {
    const EDayWorkGradeType grade = GradeOf(state == 0 ? state_ : state);
    for (const auto& [id, work] : works_)
        if (id != excluded_id && work->static_daywork()->grade_type() == grade &&
            IsDayWorkNoLimit(work.get()))
            out.push_back(work.get());
}

bool DayWorkList::IsHasGradeDayWork(int excluded_id, int state) const {
    std::vector<DayWorkInfo*> works;
    GetGradeDayWorkInfo(works, state, excluded_id);
    return !works.empty();
}

DayWorkInfo* DayWorkList::FindDayWork(int excluded_id) const {
    std::vector<DayWorkInfo*> works;
    GetGradeDayWorkInfo(works, 0, excluded_id);
    return works.empty() ? nullptr : works[Random::Get().Int(0, static_cast<int>(works.size()) - 1)];
}

// --- The current work

int DayWorkList::Goal() const {
    const DayWorkInfo* work = GetCurDayWorkInfo();
    return work ? work->static_daywork()->progress_param() : 0;
}

// Keep the result if the reward shown must be the one paid, as another call may draw a different
// one.
RewardInfo* DayWorkList::GetCurDayWorkRewardInfo() const {
    const DayWorkInfo* work = GetCurDayWorkInfo();
    return work ? DayWorkRules::DrawReward(*work->static_daywork()) : nullptr;
}

std::string DayWorkList::GetCurDayWorkProgressStr() const {
    return std::to_string(progress_) + " / " + std::to_string(Goal());
}

std::string DayWorkList::GetDayWorkPercentStr() {
    constexpr EStringId kTitle = 30224;
    return Texts().str(kTitle);
}

std::string DayWorkList::GetCurDayWorkLeftTimeStr() {
    return Texts().time_str(static_cast<float>(Utils::SecondsToMidnight()), false);
}
