#include "Core/ThreadPool.h"

ThreadPool::ThreadPool(size_t threads, const std::function<void()>& start) {
    for (size_t i = 0; i < threads; ++i)
        threads_.emplace_back([this, start] {
            if (start) start();
            Work();
        });
}

ThreadPool::~ThreadPool() {
    {
        std::lock_guard guard(lock_);
        ending_ = true;
    }
    changed_.notify_all();
    for (std::thread& thread : threads_) thread.join();
}

void ThreadPool::Add(std::function<void()> task) {
    {
        std::lock_guard guard(lock_);
        if (ending_) throw std::runtime_error("enqueue on stopped ThreadPool");
        tasks_.push_back(std::move(task));
    }
    changed_.notify_one();
}

void ThreadPool::Work() {
    while (true) {
        std::function<void()> task;
        {
            std::unique_lock guard(lock_);
            changed_.wait(guard, [this] { return ending_ || !tasks_.empty(); });
            if (tasks_.empty()) return;
            task = std::move(tasks_.front());
            tasks_.pop_front();
        }
        task();
    }
}
