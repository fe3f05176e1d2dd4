// How much harder or easier levels are for a segment of the players.
#pragma once

#include "Implementary/Data/Static/Growth/Coefficients.h"

// Keeps each of four coefficients, for objective, limit, waiting time and appear time, as a pair
// of columns: an index and a range. Each accessor hands the caller's two numbers and its own pair
// to Between, which makes the value. The segment part comes from SegmentRow, whose Fits lets
// LevelKTbl choose the row.
class LevelK final : public Row<LevelK, SegmentRow> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, name, "Name");
    SEGMENT_COLUMNS();
    COLUMN(int, objective_index, "ObjectiveKIndex");
    COLUMN(int, objective_range, "ObjectiveKRange");
    COLUMN(int, limit_index, "LimitKIndex");
    COLUMN(int, limit_range, "LimitKRange");
    COLUMN(int, waiting_index, "WaitingTimeKIndex");
    COLUMN(int, waiting_range, "WaitingTimeKRange");
    COLUMN(int, appear_index, "AppearTimeKIndex");
    COLUMN(int, appear_range, "AppearTimeKRange");

public:
    int objective_value(int a, int b) const { return Between(a, b, objective_index_, objective_range_); }
    int limit_value(int a, int b) const { return Between(a, b, limit_index_, limit_range_); }
    int waitingtime_value(int a, int b) const { return Between(a, b, waiting_index_, waiting_range_); }
    int appeartime_value(int a, int b) const { return Between(a, b, appear_index_, appear_range_); }
};
