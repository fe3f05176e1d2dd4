// A fixed number of threads that take work in the order of its arrival. The destructor finishes what is
// queued.
#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <future>
#include <memory>
#include <mutex>
#include <stdexcept>
#include <thread>
#include <vector>

class ThreadPool {
public:
    // Each thread runs `start` first, when there is one.
    explicit ThreadPool(size_t threads, const std::function<void()>& start = {});
    ~ThreadPool();

    // Throws when the pool is ending. The future hands over what the function answers or throws.
    template <class Run, class... Arguments>
    auto enqueue(Run&& run, Arguments&&... arguments) {
        using Result = std::invoke_result_t<Run, Arguments...>;
        auto task = std::make_shared<std::packaged_task<Result()>>(
            std::bind(std::forward<Run>(run), std::forward<Arguments>(arguments)...));
        Add([task] { (*task)(); });
        return task->get_future();
    }

private:
    void Add(std::function<void()> task);
    void Work();

    std::mutex lock_;
    std::condition_variable changed_;
    std::deque<std::function<void()>> tasks_;
    bool ending_ = false;
    std::vector<std::thread> threads_;
};
