// The gift that subscribers get each day, and their free changes of the daily work. Reading the record also
// decides whether today's gift is due.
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
    const DaySignInfo* GetDaySubGift();  // marks today's gift as taken; the caller pays it
    const DaySignInfo* GetVipDaySignInfo() const { return &gift_; }

    int VipChangeDayWorkCount() const { return changes_left_; }
    void UpdateVipChangeDayWorkCount();

private:
    void Load() override { ReadDaySubInfo(); }
    void Forget() override;

    DaySignInfo gift_{DaySignInfo::kDays};
    int changes_left_ = 0;
    std::string collect_date_;  // when the last gift was taken; empty if none was
};
