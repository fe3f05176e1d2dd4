// One boat of the motor-boat race. A robot's score climbs in steps along a straight line from its start to
// its target. Times are seconds since 1970.
#pragma once

#include <cstdint>
#include <vector>

#include "Implementary/Data/Static/System/StaticRobotTbl.h"

class RecordFields;

class RobotInfo : public Object {
public:
    explicit RobotInfo(const StaticRobot* row);  // draws its target, head and frame
    const StaticRobot* static_robot() const { return row_.get(); }
    void Fields(RecordFields& fields);  // reads or writes the stored fields that follow the id
    void Start(int64_t now);
    bool Advance(int64_t now);              // whether its score grew
    int64_t TimeOfScore(int wanted) const;  // when its score reaches `wanted`; 0: never

    int score = 0, target_score = 0;
    int64_t start_time = 0, next_refresh_time = 0, last_score_time = 0;
    int64_t end_time = 0;  // 0 while the race is on
    int nick_name_id = 0, head_id = 0, head_frame_id = 0;
    int is_myself = 0;

private:
    bool Moves() const;
    int ScoreAfter(int64_t steps) const;

    Ref<const StaticRobot> row_;
    // Not used, but fields of the record.
    int reserved_value_ = 0;
    int64_t reserved_value2_ = 0;
    std::vector<int> reserved_list_;
};
