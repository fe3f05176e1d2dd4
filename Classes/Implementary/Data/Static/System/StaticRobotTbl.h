// The rivals of the motor-boat race. Times are seconds.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"
#include "Implementary/Data/Static/System/ActivityKinds.h"

// A cell like "[3,5]": no other list in the tables is written in square brackets.
struct ScoreRange {
    IntList bounds;
};
bool ReadCell(const rapidjson::Value& cell, ScoreRange& value);

class StaticRobot final : public Row<StaticRobot> {
    COLUMN(int, id, "ID");
    COLUMN(EActivityType, group_type, "GroupType");
    COLUMN(int, active_grade, "ActiveGrade");
    COLUMN(int, fill_group, "FillGroup");  // a race takes one robot of each group, and fills up with group 0
    COLUMN(int, active_start_type, "ActiveStartType");
    COLUMN(int, active_start, "ActiveStart");  // after the race's start
    COLUMN(int, active_time, "ActiveTime");    // until the robot has its whole score
    COLUMN(ScoreRange, total_score, "TotalScore");
    COLUMN(int, refresh_score_time, "RefreshScoreTime");

public:
    static constexpr int kPlayer = 1;  // the row that stands for the player's own boat

    int totalScore_size() const { return static_cast<int>(total_score_.bounds.size()); }
    int totalScore(int index) const;
    bool is_motor_boat_race_robot() const { return group_type_ == ActivityType::kMotorBoatRace; }
};

class StaticRobotTbl final : public RowTable<StaticRobot> {
public:
    StaticRobotTbl() : RowTable({.tag = "RobotTbl"}) {}
    static StaticRobotTbl* SharedStaticRobotTbl();

    const StaticRobot* static_robot(int id) const { return Find(id); }
    const Rows& static_robot_tbl() const { return rows(); }
    int static_robot_tbl_size() const { return size(); }
};
