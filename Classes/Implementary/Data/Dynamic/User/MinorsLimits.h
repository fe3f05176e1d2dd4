// China's rules for minors: players register by name, and minors play and pay within limits. Before the
// registration the player has a trial, which begins some levels after the first start.
#pragma once

#include <cstdint>
#include <string>

class RecordFields;

class MinorsLimits {
public:
    // --- Registration
    void ReadAntiAddictionUsrInfo();
    void SaveAntiAddictionUsrInfo();
    bool IsNeedGoToRealName() const;
    void ClearRealNameInfo();

    // --- The time that the rules leave to a minor; -1 while there is no limit
    void UpdateCanPlayTime();
    int GetCanPlayTime();

    // --- The trial
    void ReadAntiAddictionTimeInfos();
    void SaveAntiAddictionTimeInfos();
    bool CanPopAntiAddictionMenu();
    void DecreaseAntiAddictionMenuPopLevels();
    int64_t GetPlayExperienceTime();  // seconds; -1: no limit

    // --- Payments of the calendar month
    void ReadThisMonthPayToalInfos();
    void SaveThisMonthPayToalInfos();
    void UpdateMonthPayTotal(float amount);

    std::string anti_addiction_user_id_;  // empty: not registered
    bool is_adult_ = false;
    bool has_seen_real_name_guide_ = false;  // in this run
    int can_play_time_ = -1;
    int64_t play_experience_start_time_ = -1;  // when the trial's time began
    int64_t left_play_experience_time_ = -1;  // seconds, at play_experience_ref_time_; -1: no trial has begun
    int64_t play_experience_ref_time_ = -1;
    bool is_play_experience_ = false;
    int anti_addiction_menu_pop_levels_ = -1;  // levels to win before the registration is asked for
    std::string month_pay_key_;                // "2024_3", in UTC
    float month_pay_total_ = 0;

private:
    void TimeFields(RecordFields& fields);
    void StoreTimes();
    void CountPlayExperience(bool may_begin);
    void RollPayMonth();
};
