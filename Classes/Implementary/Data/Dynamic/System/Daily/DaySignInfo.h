// One day of the sign-in. Its owner saves it.
#pragma once

#include <string>

class DaySign;
class RewardInfo;

class DaySignInfo {
public:
    static constexpr int kDays = 7;

    explicit DaySignInfo(int day) : day_(day) {}
    int day() const { return day_; }  // from 1
    bool IsLastDay() const { return day_ == kDays; }
    const DaySign* static_day_sign() const;
    std::string GetName() const;
    RewardInfo* GetRewardInfo() const;

    void Reset() { is_active = is_received = false; }
    void GetGift() { is_active = false, is_received = true; }

    bool is_active = false;  // its gift can be taken now
    bool is_received = false;

private:
    int day_;
};
