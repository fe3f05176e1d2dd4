// The one way to run work outside the main thread: a function runs on a worker, and what it returns goes to
// its completion on the main thread, a tenth of a second later at most. Only Clear and Purge block the main
// thread.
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

    // `enabled` false: new work and events are refused; running work is still completed.
    void Init(bool enabled, size_t threads);
    // Returns false if the manager is disabled. If `work` throws, `completion` gets null.
    bool Emplace(const Work& work, const Completion& completion);
    bool IsWorking() const { return !sessions_.empty(); }  // a completion is still to come. Main thread only
    // Call it on any thread: the listeners of ZREventDispatcher get the event on the main thread.
    void DispatchEvent(Event&& event);
    // Waits for running work, but calls no completion any more. Main thread only.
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
