/*
 * Keeps timers and per-frame updates and runs them once a frame. Each timer is shared between a
 * running list, which sets the order, and an index by target, which serves lookup, pausing and
 * cancelling. Cancelling takes a timer out of the index at once but only marks it in the running
 * list, because a tick may be going through that list. Tick() runs the updates, then the timers,
 * and the marked ones are swept out when no tick is under way.
 */
#include "engine/scene/Scheduler.h"

#include <algorithm>
#include <unordered_map>
#include <vector>

namespace {

// Allows for the rounding of summed frame times, so that no timer runs a frame late.
constexpr double kTolerance = 1e-6;

struct Timer {
    // Only compared and hashed, never dereferenced.
    const void* target;
    std::string key;
    Scheduler::Run run;
    Scheduler::Timing timing;
    int priority = 0;
    // Counts the first run too, so a timer with 2 repeats ends with its third run.
    int runs = 0;
    double elapsed = 0;  // since the last run
    bool is_update = false, paused = false, cancelled = false;
};
using Timers = std::vector<std::shared_ptr<Timer>>;

struct Target {
    Timers timers;
    bool paused = false;  // while true, new timers begin paused
};

}  // namespace

struct Scheduler::State {
    Timers updates;  // by priority
    Timers timers;   // in the order of arming
    std::unordered_map<const void*, Target> by_target;
    bool ticking = false, has_cancelled = false;

    // Only marks the timer: its callable may be running. Sweep() removes it.
    void Cancel(Timer& timer) {
        timer.cancelled = true;
        has_cancelled = true;
    }

    // Takes the timer out of the index only. An entry lives as long as it has timers, so its
    // paused flag goes with the last of them.
    void Forget(const Timer* timer) {
        auto found = by_target.find(timer->target);
        if (found == by_target.end()) return;
        Timers& timers = found->second.timers;
        std::erase_if(timers, [=](const auto& other) { return other.get() == timer; });
        if (timers.empty()) by_target.erase(found);
    }

    // Sets every timer of the target, so resuming also starts those that were armed paused. A
    // target without timers has no entry, and nothing is noted for it.
    void SetPaused(const void* target, bool paused) {
        auto found = by_target.find(target);
        if (found == by_target.end()) return;
        found->second.paused = paused;
        for (const auto& timer : found->second.timers) timer->paused = paused;
    }

    void Sweep() {
        if (ticking || !has_cancelled) return;
        // Cleared before anything is destroyed, so that a cancellation made by a destructor sets
        // it again and gets its own sweep.
        has_cancelled = false;
        // Destroys the callables last: the destructors of their captures may cancel further timers.
        Timers gone;
        for (Timers* all : {&updates, &timers}) {
            auto live =
                std::stable_partition(all->begin(), all->end(), [](auto& t) { return !t->cancelled; });
            gone.insert(gone.end(), std::move_iterator(live), std::move_iterator(all->end()));
            all->erase(live, all->end());
        }
    }

    void Fire(Timer& timer, float dt) {
        ++timer.runs;
        // The last run is cancelled before its callback starts: the callback can then arm the same
        // key again, and Has() no longer finds the old timer. With 0 repeats this happens at the
        // first run, as 1 > 0.
        if (timer.timing.repeats != kEndless && timer.runs > timer.timing.repeats) {
            Cancel(timer);
            Forget(&timer);
        }
        timer.run(dt);
    }

    // Catches up on runs missed in a long frame: with an interval of 0.5 and a `dt` of 1.2 it
    // fires twice, passing 0.5 each time, and keeps 0.2. The loop looks at the flags again each
    // time because a callback may cancel or pause its own timer.
    void Advance(Timer& timer, float dt) {
        const auto& [interval, repeats, delay, paused] = timer.timing;
        timer.elapsed += dt;
        while (!timer.cancelled && !timer.paused) {
            const double wait = timer.runs == 0 && delay > 0 ? delay : interval;
            if (timer.elapsed + kTolerance < wait) return;
            // Without an interval the wait would always be over and the loop would not end, so
            // such a timer fires once a frame and gets the frame's time.
            if (interval <= kTolerance) {
                timer.elapsed = 0;
                return Fire(timer, dt);
            }
            timer.elapsed -= wait;
            Fire(timer, static_cast<float>(wait));
        }
    }
};

Scheduler& Scheduler::Get() {
    // Never destroyed: static nodes still cancel their timers at exit.
    static auto* scheduler = new Scheduler;
    return *scheduler;
}

Scheduler::Scheduler() : state_(std::make_unique<State>()) {}
Scheduler::~Scheduler() = default;

void Scheduler::Every(const void* target, std::string_view key, Timing timing, Run run) {
    // Comes before the check of `run`, so arming with an empty callable just cancels the key.
    Cancel(target, key);
    if (!run) return;
    Target& mine = state_->by_target[target];
    auto timer = std::make_shared<Timer>(
        Timer{.target = target, .key = std::string(key), .run = std::move(run), .timing = timing});
    timer->paused = timing.paused || mine.paused;
    mine.timers.push_back(timer);
    state_->timers.push_back(std::move(timer));
}

void Scheduler::SetUpdate(const void* target, int priority, Run run) {
    State& state = *state_;
    if (auto found = state.by_target.find(target); found != state.by_target.end()) {
        // Goes through a copy, since Forget() erases from the target's list and may drop the whole
        // entry.
        for (const auto& timer : Timers(found->second.timers)) {
            if (!timer->is_update) continue;
            state.Cancel(*timer);
            state.Forget(timer.get());
        }
    }
    if (run) {
        auto timer = std::make_shared<Timer>();
        timer->target = target;
        timer->run = std::move(run);
        timer->priority = priority;
        timer->is_update = true;
        Target& mine = state.by_target[target];
        timer->paused = mine.paused;
        mine.timers.push_back(timer);
        // Goes behind updates of equal priority, which therefore run in the order they were set.
        const auto after = std::upper_bound(state.updates.begin(), state.updates.end(), priority,
                                            [](int p, const auto& other) { return p < other->priority; });
        state.updates.insert(after, std::move(timer));
    }
    state.Sweep();
}

void Scheduler::Cancel(const void* target, std::string_view key) {
    auto found = state_->by_target.find(target);
    if (found == state_->by_target.end()) return;
    for (const auto& timer : found->second.timers) {
        if (timer->is_update || timer->key != key) continue;
        // Forget() erases the list element that `timer` refers to, so a copy keeps the timer
        // alive. The loop must end afterwards, as its iterators are no longer valid.
        const std::shared_ptr<Timer> keep = timer;
        state_->Cancel(*keep);
        state_->Forget(keep.get());
        break;
    }
    state_->Sweep();
}

void Scheduler::CancelAll(const void* target) {
    auto mine = state_->by_target.extract(target);
    if (!mine) return;
    for (const auto& timer : mine.mapped().timers) state_->Cancel(*timer);
    // Lets go of these references first, so that the callables die inside Sweep(), once the lists
    // are in order.
    mine = {};
    state_->Sweep();
}

bool Scheduler::Has(const void* target, std::string_view key) const {
    auto found = state_->by_target.find(target);
    return found != state_->by_target.end() &&
           std::any_of(found->second.timers.begin(), found->second.timers.end(),
                       [&](const auto& timer) { return !timer->is_update && timer->key == key; });
}

void Scheduler::Pause(const void* target) { state_->SetPaused(target, true); }

void Scheduler::Resume(const void* target) { state_->SetPaused(target, false); }

void Scheduler::Tick(float dt) {
    State& state = *state_;
    // A callback may call Tick() itself. Only the outermost call clears the flag, so no sweep
    // removes a timer that an outer loop still uses.
    const bool outermost = !std::exchange(state.ticking, true);
    // Runs from a copy because a callback may insert updates. A cancelled one is still in the
    // copy, hence the check.
    for (const auto& update : Timers(state.updates))
        if (!update->cancelled && !update->paused) update->run(dt);
    // Timers that are armed during this loop start with the next frame.
    const size_t count = state.timers.size();
    // Uses an index because arming a timer may reallocate the list. The Timer itself stays where
    // it is, and no sweep shortens the list during a tick.
    for (size_t i = 0; i < count; ++i) {
        Timer& timer = *state.timers[i];
        if (!timer.cancelled && !timer.paused) state.Advance(timer, dt);
    }
    if (outermost) state.ticking = false;
    state.Sweep();
}
