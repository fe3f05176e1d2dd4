// A first-in, first-out queue between threads.
#pragma once

#include <deque>
#include <mutex>
#include <utility>

template <class T>
class SafeQueue {
public:
    void Produce(T&& element) {
        std::lock_guard guard(lock_);
        elements_.push_back(std::move(element));
    }
    // Returns false at once if the queue is empty.
    bool Consume(T& out) {
        std::lock_guard guard(lock_);
        if (elements_.empty()) return false;
        out = std::move(elements_.front());
        elements_.pop_front();
        return true;
    }

private:
    std::mutex lock_;
    std::deque<T> elements_;
};
