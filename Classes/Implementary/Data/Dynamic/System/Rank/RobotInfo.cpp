/*
 * Computes a boat's score from the time since its start rather than adding to it step by step, so
 * one call catches up after a long absence. Start() sets the clock, ScoreAfter() gives the score
 * after a number of refresh steps, and TimeOfScore() inverts it. Advance() uses both to update the
 * stored score.
 */
#include "Implementary/Data/Dynamic/System/Rank/RobotInfo.h"

#include <algorithm>
#include <cmath>

#include "Implementary/Data/Static/Core/StaticHeadFrameTbl.h"
#include "Implementary/Data/Static/Core/StaticHeadTbl.h"
#include "Shared/Tools/RecordFields.h"
#include "engine/base/Random.h"

namespace {

// A negative `last` counts as 0, so a score range whose end lies below its start gives its start.
int UpTo(int last) { return Random::Get().Int(0, std::max(last, 0)); }

}  // namespace

RobotInfo::RobotInfo(const StaticRobot* row) : row_(row) {
    target_score = row->totalScore(0) + UpTo(row->totalScore(1) - row->totalScore(0));
    // Ids in these tables; 0 stands for no head and no frame.
    head_id = UpTo(StaticHeadTbl::SharedStaticHeadTbl()->static_heads_size() - 2);
    head_frame_id = UpTo(StaticHeadFrameTbl::SharedStaticHeadFrameTbl()->static_head_frame_size() - 1);
}

// The order of the calls is the format of the record, for reading and writing alike.
void RobotInfo::Fields(RecordFields& fields) {
    fields.Int(score).Int(target_score).Long(start_time).Long(next_refresh_time).Long(last_score_time);
    fields.Int(nick_name_id).Int(head_id).Int(head_frame_id).Int(is_myself);
    fields.Int(reserved_value_).Long(reserved_value2_).Ints(reserved_list_).Long(end_time);
}

void RobotInfo::Start(int64_t now) {
    start_time = now + row_->active_start();
    next_refresh_time = start_time + row_->refresh_score_time();
}

bool RobotInfo::Moves() const {
    // Also protects the divisions by these two times in the methods below.
    return row_->is_motor_boat_race_robot() && start_time != 0 && row_->refresh_score_time() > 0 &&
           row_->active_time() > 0;
}

// A half is rounded up.
int RobotInfo::ScoreAfter(int64_t steps) const {
    // Capped at the active time, so the score stops at the target. With a target of 5, steps of 60
    // seconds and 600 active seconds, step 3 gives 5 * 180 / 600 = 1.5, so 2.
    const double seconds =
        static_cast<double>(std::min<int64_t>(steps * row_->refresh_score_time(), row_->active_time()));
    return static_cast<int>(std::lround(target_score * seconds / row_->active_time()));
}

int64_t RobotInfo::TimeOfScore(int wanted) const {
    if (!Moves() || wanted > target_score) return 0;
    int64_t steps = 0;
    int64_t last = row_->active_time() / row_->refresh_score_time() + 1;  // enough for the whole score
    // Binary search for the first step that reaches `wanted`; it works because the score never
    // falls from one step to the next. In the example above, a score of 2 is reached at step 3,
    // 180 seconds after the start.
    while (steps < last) {
        const int64_t middle = (steps + last) / 2;
        ScoreAfter(middle) < wanted ? steps = middle + 1 : last = middle;
    }
    return start_time + steps * row_->refresh_score_time();
}

bool RobotInfo::Advance(int64_t now) {
    if (!Moves() || now < next_refresh_time) return false;
    const int64_t steps = (now - start_time) / row_->refresh_score_time();
    // next_refresh_time stays in the past here, so the next call looks again.
    if (ScoreAfter(steps) <= score) return false;
    score = ScoreAfter(steps);
    // The time at which the score was due, not `now`: it decides between boats with equal scores.
    last_score_time = TimeOfScore(score);
    next_refresh_time = start_time + (steps + 1) * row_->refresh_score_time();
    return true;
}
