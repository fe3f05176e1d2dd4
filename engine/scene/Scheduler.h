// Timers and per-frame updates, each belonging to a target under a text key. The same key on two targets
// is two timers; arming a key again replaces its timer. A callback may cancel itself or others.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

class Scheduler {
public:
    using Run = std::function<void(float dt)>;
    static constexpr int kEndless = -1;

    struct Timing {
        float interval = 0;      // seconds; 0 runs every frame
        int repeats = kEndless;  // runs after the first one
        float delay = 0;         // seconds before the first run, instead of the interval when above 0
        bool paused = false;
    };

    static Scheduler& Get();
    Scheduler();
    ~Scheduler();

    void Every(const void* target, std::string_view key, Timing timing, Run run);
    void EveryFrame(const void* target, std::string_view key, Run run) {
        Every(target, key, {}, std::move(run));
    }
    void Once(const void* target, std::string_view key, float delay, Run run) {
        Every(target, key, {.repeats = 0, .delay = delay}, std::move(run));
    }
    // Prioritised updates run before all timers, lower numbers first. A target has at most one.
    void SetUpdate(const void* target, int priority, Run run);

    void Cancel(const void* target, std::string_view key);
    void CancelAll(const void* target);
    bool Has(const void* target, std::string_view key) const;
    void Pause(const void* target);
    void Resume(const void* target);

    // Runs one frame's updates and timers; the main thread's queue runs later in the frame.
    void Tick(float dt);

private:
    struct State;
    std::unique_ptr<State> state_;
};

// Runs `work` on the main thread at the end of its next update, never inside this call. From any thread.
void RunOnMainThread(std::function<void()> work);
// Runs what was queued before this call; work posted meanwhile waits for the next call.
void RunMainThreadQueue();
bool IsMainThread();
