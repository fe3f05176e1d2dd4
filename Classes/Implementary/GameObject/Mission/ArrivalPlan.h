// Which order comes next, and when. The list of orders is a ring; each sets off one interval after the one
// before, or at once when that has passed.
#pragma once

#include <functional>
#include <vector>

class ArrivalPlan {
public:
    // Up to `wanted` indexes from the coming one on, until `may_come` refuses one; the plan moves on behind
    // them. It is asked with the seconds until that order would set off.
    std::vector<int> Take(int orders, int wanted, float interval,
                          const std::function<bool(int index, float delay)>& may_come);
    float Schedule(float interval, bool at_once);  // answers the delay of one more order
    void ForgetDelay() { cur_delay_time_ = 0; }
    void Tick(float dt, float interval);

    int coming_index() const { return coming_index_; }
    bool is_index_looped() const { return is_index_looped_; }
    // Seconds in which nobody was due, until the ring first closed: how long the guests waited for the
    // player.
    float user_wait_time() const { return user_wait_time_; }

private:
    int coming_index_ = 0;
    float cur_delay_time_ = 0;  // until the last one sets off; runs on to minus one interval
    float user_wait_time_ = 0;
    bool is_index_looped_ = false;
};
