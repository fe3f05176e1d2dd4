// One row of the table of daily tasks, as the daily work sees it.
#pragma once

#include <string>

#include "Core/Names/WorkKinds.h"
#include "engine/base/Object.h"

class LevelInfo;
class StaticDayWork;

class DayWorkInfo : public Object {
public:
    explicit DayWorkInfo(const StaticDayWork* row) : row_(row) {}
    const StaticDayWork* static_daywork() const { return row_; }

    bool CheckLimit(EDayWorkLogicType kind, int key) const;
    LevelInfo* GetWorkLevel(int& page) const;
    std::string GetDescribe() const;

private:
    const StaticDayWork* row_;
};
