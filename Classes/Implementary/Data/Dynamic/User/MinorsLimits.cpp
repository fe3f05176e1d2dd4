#include "Implementary/Data/Dynamic/User/MinorsLimits.h"

#include <algorithm>

#include "Core/Names/ConstantIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/User/StoredFields.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Services/AntiAddictionManager.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Clock.h"

namespace {

constexpr int kPauseRatio = 360;  // from the start of one trial to the next, in lengths of a trial

AntiAddictionManager* Service() { return RuntimeInfo::SharedAntiAddictionManager(); }
int64_t TrialSecs() {
    return ConstantTbl::SharedConstantTbl()->constant_value(ConstantId::kTrialMinutes) * int64_t{60};
}

// "2024_3", in UTC.
std::string ThisMonth() {
    const std::time_t now = Clock::Get().Seconds();
    std::tm date{};
    gmtime_r(&now, &date);
    return std::to_string(date.tm_year + 1900) + "_" + std::to_string(date.tm_mon + 1);
}

}  // namespace

// --- Registration

void MinorsLimits::ReadAntiAddictionUsrInfo() {
    ReadFields(RecordId::kAntiAddictionUser,
               [this](RecordFields& fields) { fields.Text(anti_addiction_user_id_).Flag(is_adult_); });
}
void MinorsLimits::SaveAntiAddictionUsrInfo() {
    if (anti_addiction_user_id_.empty()) return;
    StoreFields(
        RecordId::kAntiAddictionUser,
        [this](RecordFields& fields) { fields.Text(anti_addiction_user_id_).Flag(is_adult_); }, true);
}
bool MinorsLimits::IsNeedGoToRealName() const {
    return anti_addiction_user_id_.empty() && !Platform().IsWin10() && Service()->IsEnableAntiAddiction();
}
void MinorsLimits::ClearRealNameInfo() {
    anti_addiction_user_id_.clear();
    is_adult_ = false;
    month_pay_key_.clear();
    month_pay_total_ = 0;
    can_play_time_ = -1;
}

// --- The time that the rules leave to a minor

void MinorsLimits::UpdateCanPlayTime() {
    if (Service()->LoggedInSuccessfulWithChild()) can_play_time_ = Platform().LeftTimeOnAntiAddiction();
}
int MinorsLimits::GetCanPlayTime() {
    if (can_play_time_ != -1) can_play_time_ = Platform().LeftTimeOnAntiAddiction();
    return can_play_time_;
}

// --- The trial

void MinorsLimits::TimeFields(RecordFields& fields) {
    fields.Long(play_experience_start_time_).Long(left_play_experience_time_);
    fields.Flag(is_play_experience_).Int(anti_addiction_menu_pop_levels_);
}

void MinorsLimits::ReadAntiAddictionTimeInfos() {
    ReadFields(RecordId::kAntiAddictionTime, [this](RecordFields& fields) { TimeFields(fields); });
    if (User().IsToday1stLogin()) {
        is_play_experience_ = false;
        User().day_failed_tutor_times_ = 0;
    }
    if (anti_addiction_menu_pop_levels_ == -1)
        anti_addiction_menu_pop_levels_ =
            ConstantTbl::SharedConstantTbl()->constant_value(ConstantId::kPassesBeforeMinorsMenu);
}

void MinorsLimits::SaveAntiAddictionTimeInfos() {
    if (anti_addiction_menu_pop_levels_ == 0 && is_play_experience_)
        CountPlayExperience(true);
    else
        left_play_experience_time_ = TrialSecs();
    StoreTimes();
}
void MinorsLimits::StoreTimes() {
    StoreFields(RecordId::kAntiAddictionTime, [this](RecordFields& fields) { TimeFields(fields); });
}

// Subtracts the time played since the last call from the trial. With `may_begin`, a new trial begins instead
// if there was none yet, or if the last one is used up and the pause after it is over.
void MinorsLimits::CountPlayExperience(bool may_begin) {
    const bool is_first = left_play_experience_time_ == -1 || play_experience_start_time_ <= 0;
    const bool is_over = left_play_experience_time_ == 0 &&
                         Clock::Get().Seconds() - play_experience_start_time_ >= TrialSecs() * kPauseRatio;
    if (may_begin && (is_first || is_over)) {
        play_experience_start_time_ = Clock::Get().Seconds();
        left_play_experience_time_ = TrialSecs();
    } else if (play_experience_ref_time_ != -1) {
        // If the clock was set back, the time left doesn't change.
        const int64_t played = std::max<int64_t>(0, Clock::Get().Seconds() - play_experience_ref_time_);
        left_play_experience_time_ = std::max<int64_t>(0, left_play_experience_time_ - played);
    }
    play_experience_ref_time_ = Clock::Get().Seconds();
}

bool MinorsLimits::CanPopAntiAddictionMenu() {
    const ChannelInterface* channel = ChannelInterface::SharedChannelInterface();
    if (Platform().IsIOS() && !User().IsCnAndCNYArea()) return false;
    if (channel->IsAmazonChannel() || channel->IsGlobalHuaweiChannel() || channel->IsHXChannel())
        return false;
    if (anti_addiction_menu_pop_levels_ == 0 && !is_play_experience_ && anti_addiction_user_id_.empty()) {
        is_play_experience_ = true;
        SaveAntiAddictionTimeInfos();
        return true;
    }
    return GetPlayExperienceTime() == 0;
}

void MinorsLimits::DecreaseAntiAddictionMenuPopLevels() {
    if (anti_addiction_menu_pop_levels_ <= 0) return;
    --anti_addiction_menu_pop_levels_;
    SaveAntiAddictionTimeInfos();
}

int64_t MinorsLimits::GetPlayExperienceTime() {
    if (!is_play_experience_ || left_play_experience_time_ == -1) return -1;
    if (!User().IsCnAreaUser() || !IsNeedGoToRealName()) return -1;
    const int64_t before = left_play_experience_time_;
    CountPlayExperience(false);
    if (left_play_experience_time_ != before) StoreTimes();  // a restart must not give the time back
    return left_play_experience_time_;
}

// --- Payments of the calendar month

void MinorsLimits::ReadThisMonthPayToalInfos() {
    ReadFields(RecordId::kMonthPayTotal,
               [this](RecordFields& fields) { fields.Text(month_pay_key_).Float(month_pay_total_); });
    RollPayMonth();
}
void MinorsLimits::SaveThisMonthPayToalInfos() {
    StoreFields(RecordId::kMonthPayTotal,
                [this](RecordFields& fields) { fields.Text(month_pay_key_).Float(month_pay_total_); });
}
void MinorsLimits::UpdateMonthPayTotal(float amount) {
    RollPayMonth();
    month_pay_total_ += amount;
    SaveThisMonthPayToalInfos();
}
void MinorsLimits::RollPayMonth() {
    const std::string month = ThisMonth();
    if (month == month_pay_key_) return;
    month_pay_key_ = month;
    month_pay_total_ = 0;
}
