/*
 * Works out from the date of the last gift and the received flags which sign-in day can be taken
 * now. Reading the record clears the flags, restores the received ones if the chain is unbroken,
 * and makes at most one day active. Taking the gift stamps the date and saves. CheckCurDaySign
 * reads again once the date has changed, so call it before GetDaySignGift.
 */
#include "Implementary/Data/Dynamic/System/Daily/DaySignList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/Names/StrategyIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/User/DatesAhead.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsTime.h"

REGISTER_BUILT(DaySignList)

DaySignList::DaySignList() : StoredList(RecordId::kDaySign) {}

void DaySignList::Load() {
    for (int day = 1; day <= DaySignInfo::kDays; ++day) days_.emplace_back(day);
    ReadDaySignInfo();
}

void DaySignList::Forget() {
    // Load appends the days, so without this the next Load would double them.
    days_.clear();
    collect_date_.clear();
}

void DaySignList::ReadDaySignInfo() {
    const std::string text = Stored();
    if (!text.empty()) Platform().SetCrashlyStringValue("ReadDaySignInfo", text);
    RecordFields fields(text);
    collect_date_ = fields.NextText();
    read_on_ = Utils::getSystemYearDay();
    Reset();
    // With no gift yet or a day missed, the stored flags stay unread and day 1 becomes active.
    // After a gift on Monday, Tuesday gives 1 and the chain goes on; Wednesday gives 2 and it
    // starts over.
    if (collect_date_.empty() || DaysSince(collect_date_) > 1) return UpdateDaySign();

    for (DaySignInfo& day : days_) fields.Flag(day.is_received);
    // A date far in the future would hold the gifts back until it had passed, so today takes its
    // place.
    if (IsFarAhead(collect_date_)) {
        collect_date_ = Utils::getSystemYearDayForWeek();
        SaveDaySignInfo();
    }
    // Must come before UpdateDaySign, which finds no day to activate while all seven are received.
    if (std::ranges::all_of(days_, &DaySignInfo::is_received)) Reset();
    if (DaysSince(collect_date_) == 1) UpdateDaySign();
}

void DaySignList::SaveDaySignInfo() {
    if (collect_date_.empty()) return;
    RecordFields fields;
    fields.Text(collect_date_);
    for (const DaySignInfo& day : days_) fields.AddFlag(day.is_received);
    Store(fields.Finish());
}

void DaySignList::Reset() {
    for (DaySignInfo& day : days_) day.Reset();
}

void DaySignList::UpdateDaySign() {
    const auto next = std::ranges::find(days_, false, &DaySignInfo::is_received);
    if (next != days_.end()) next->is_active = true;
}

DaySignInfo* DaySignList::day_sign_info(int index) {
    return index >= 0 && index < std::ssize(days_) ? &days_[index] : nullptr;
}

int DaySignList::GetCurActiveDaySign() const {
    const auto active = std::ranges::find(days_, true, &DaySignInfo::is_active);
    return active == days_.end() ? -1 : static_cast<int>(active - days_.begin());
}

bool DaySignList::CheckCurDaySign() {
    if (read_on_ != Utils::getSystemYearDay()) ReadDaySignInfo();
    if (User().IsGame1stLogin() && !User().IsPassTutor(TutorId::kUpgradeItem)) return false;
    return GetCurActiveDaySign() >= 0;
}

// GetGift clears is_active, so a second call on the same day returns null.
DaySignInfo* DaySignList::GetDaySignGift() {
    DaySignInfo* day = GetCurDaySign();
    if (!day) return nullptr;
    day->GetGift();
    collect_date_ = Utils::getSystemYearDayForWeek();
    SaveDaySignInfo();
    return day;
}

bool DaySignList::CheckDaySignPop() {
    return Strategies().CanHandleStrategyTag(StrategyId::kDaySignPop, true, false);
}

void DaySignList::HandleDaySignPop() { Strategies().HandleStrategyTag(StrategyId::kDaySignPop, {}); }
