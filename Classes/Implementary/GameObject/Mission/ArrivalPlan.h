// Which order comes next, and when. The list of orders is a ring; each sets off one interval after the one
// before, or at once if the interval has passed.
#pragma once

#include <functional>
#include <vector>

class ArrivalPlan {
public:
    // Returns up to `wanted` indexes from coming_index() on, until `may_come` refuses one, and moves
    // coming_index() behind them. `delay`: the seconds until order `index` would set off.
    std::vector<int> Take(int orders, int wanted, float interval,
                          const std::function<bool(int index, float delay)>& may_come);
    float Schedule(float interval, bool at_once);  // returns the seconds until one more order sets off
    void ForgetDelay() { cur_delay_time_ = 0; }
    void Tick(float dt, float interval);

    int coming_index() const { return coming_index_; }
    bool is_index_looped() const { return is_index_looped_; }
    // Seconds for which the next order was overdue because the player was slow to serve. Counts only until
    // every order has come once.
    float user_wait_time() const { return user_wait_time_; }

private:
    int coming_index_ = 0;
    // Seconds until the latest scheduled order sets off. Negative: seconds since then, at most the interval
    // between two orders.
    float cur_delay_time_ = 0;
    float user_wait_time_ = 0;
    bool is_index_looped_ = false;
};
