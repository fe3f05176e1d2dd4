// Runs posted work on a thread of its own, one piece after the other. The destructor waits for the running
// piece and drops the others.
#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

class Worker {
public:
    Worker() : thread_([this] { Run(); }) {}
    ~Worker() {
        {
            std::lock_guard guard(lock_);
            ending_ = true;
        }
        changed_.notify_all();
        thread_.join();
    }

    void Post(std::function<void()> work) {
        {
            std::lock_guard guard(lock_);
            queue_.push_back(std::move(work));
        }
        changed_.notify_one();
    }

private:
    void Run() {
        std::unique_lock guard(lock_);
        while (true) {
            changed_.wait(guard, [this] { return ending_ || !queue_.empty(); });
            if (ending_) return;
            auto work = std::move(queue_.front());
            queue_.pop_front();
            guard.unlock();
            work();
            work = nullptr;  // destroys the work's captures outside the lock
            guard.lock();
        }
    }

    std::mutex lock_;
    std::condition_variable changed_;
    std::deque<std::function<void()>> queue_;
    bool ending_ = false;
    std::thread thread_;  // last, since it uses the other members
};
