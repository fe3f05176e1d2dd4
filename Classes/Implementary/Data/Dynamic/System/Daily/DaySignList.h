// The weekly sign-in: a gift a day. After the seventh, or a day missed, it starts again with the first.
// Reading the record also decides which gift is due today.
#pragma once

#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignInfo.h"

class DaySignList : public StoredList {
public:
    DaySignList();
    void ReadDaySignInfo();
    void SaveDaySignInfo();
    void Reset();
    void UpdateDaySign();  // the first day whose gift wasn't taken becomes active

    DaySignInfo* day_sign_info(int index);  // from 0
    int GetCurActiveDaySign() const;        // -1: none
    DaySignInfo* GetCurDaySign() { return day_sign_info(GetCurActiveDaySign()); }
    bool CheckCurDaySign();         // whether to offer today's gift; not in a new player's first minutes
    DaySignInfo* GetDaySignGift();  // marks today's gift as taken; the caller pays it

    static bool CheckDaySignPop();
    static void HandleDaySignPop();

private:
    void Load() override;
    void Forget() override;

    std::vector<DaySignInfo> days_;
    std::string collect_date_;  // of the last gift; empty: there was none yet
    std::string read_on_;       // the day on which the record was read: the game may run past midnight
};
