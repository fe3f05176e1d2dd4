// The main thread's queue.
#include <mutex>
#include <thread>
#include <vector>

#include "engine/scene/Scheduler.h"

namespace {

struct Queue {
    std::mutex lock;
    std::vector<std::function<void()>> work;
};

Queue& MainQueue() {
    static auto* queue = new Queue;  // threads may post until the very end
    return *queue;
}

// The thread that initialises this static is the main thread.
const std::thread::id kMainThread = std::this_thread::get_id();

}  // namespace

void RunOnMainThread(std::function<void()> work) {
    if (!work) return;
    Queue& queue = MainQueue();
    std::lock_guard guard(queue.lock);
    queue.work.push_back(std::move(work));
}

void RunMainThreadQueue() {
    std::vector<std::function<void()>> work;
    {
        Queue& queue = MainQueue();
        std::lock_guard guard(queue.lock);
        work.swap(queue.work);
    }
    for (auto& run : work) std::exchange(run, nullptr)();
}

bool IsMainThread() { return std::this_thread::get_id() == kMainThread; }
