/*
 * Take looks ahead on a copy of the delay, the caller commits each order with Schedule, and Tick
 * runs the delay down.
 */
#include "Implementary/GameObject/Mission/ArrivalPlan.h"

#include <algorithm>

std::vector<int> ArrivalPlan::Take(int orders, int wanted, float interval,
                                   const std::function<bool(int index, float delay)>& may_come) {
    std::vector<int> taken;
    float delay = cur_delay_time_;
    // The cap at orders keeps an index from being returned twice, and with no orders the modulo is
    // never reached.
    while (std::ssize(taken) < std::min(wanted, orders)) {
        delay += std::max(interval, 0.f);
        if (!may_come(coming_index_, delay)) break;
        taken.push_back(coming_index_);
        coming_index_ = (coming_index_ + 1) % orders;
        is_index_looped_ |= coming_index_ == 0;
    }
    return taken;
}

// With an interval of 5 and a delay of -2, the order sets off in 3 seconds.
float ArrivalPlan::Schedule(float interval, bool at_once) {
    return cur_delay_time_ = at_once ? 0 : interval + cur_delay_time_;
}

void ArrivalPlan::Tick(float dt, float interval) {
    if (cur_delay_time_ > -interval)
        cur_delay_time_ = std::max(cur_delay_time_ - dt, -interval);
    else if (!is_index_looped_)
        user_wait_time_ += dt;
}
