// The gift that subscribers get each day, and their free changes of the daily work. Reading the record
// settles the day.
#pragma once

#include <string>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignInfo.h"

class VipDaySignInfo : public StoredList {
public:
    VipDaySignInfo();
    void ReadDaySubInfo();
    void SaveDaySubInfo();
    void Reset();
    void UpdateDaySubInfo();

    bool GetCurSubActive() const;        // the player subscribes, and today's gift waits
    const DaySignInfo* GetDaySubGift();  // it was paid
    const DaySignInfo* GetVipDaySignInfo() const { return &gift_; }

    int VipChangeDayWorkCount() const { return changes_left_; }
    void UpdateVipChangeDayWorkCount();

private:
    void Load() override { ReadDaySubInfo(); }
    void Forget() override;

    DaySignInfo gift_{DaySignInfo::kDays};
    int changes_left_ = 0;
    std::string collect_date_;  // of the last gift; empty: there was none yet
};
