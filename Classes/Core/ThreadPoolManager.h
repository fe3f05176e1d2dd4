// The one way to work off the main thread: a work function runs on a worker, and what it answers goes to its
// completion on the main thread, a tenth of a second later at most. Nothing here blocks the main thread.
#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "Core/SafeQueue.h"

class ThreadPool;

class ThreadPoolManager {
public:
    struct Event {
        std::string name;
        void* data = nullptr;  // belongs to the sender and the listeners
    };
    using Work = std::function<void*()>;
    using Completion = std::function<void(void* result)>;

    static ThreadPoolManager* SharedManager();
    static void Purge();
    ThreadPoolManager();
    ~ThreadPoolManager();

    // Not enabled: new work and events are refused; what runs is still completed.
    void Init(bool enabled, size_t threads);
    // False: refused. A work that fails by an exception completes with null.
    bool Emplace(const Work& work, const Completion& completion);
    bool IsWorking() const { return !sessions_.empty(); }  // a completion is still to come. Main thread
    // From any thread, to the listeners of ZREventDispatcher on the main thread.
    void DispatchEvent(Event&& event);
    // Waits for the work that runs; none of its completions is called. Main thread.
    void Clear();

private:
    struct Session;
    static void Run(Session& session);
    void Poll();

    std::atomic<bool> enabled_{false};
    std::unique_ptr<ThreadPool> pool_;
    std::vector<std::shared_ptr<Session>> sessions_;  // main thread only
    SafeQueue<Event> event_queue_;
};
