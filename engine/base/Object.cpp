/*
 * Ends reference-counted objects and holds those that must outlast the call that made them. The
 * last Drop deletes an object from Make, and the destructor marks the shared Life that Weak
 * handles ask. Each thread has its own pool; a worker moves its pool into a shared map under a
 * session number, and TakeOver moves it on into the calling thread's pool.
 */
#include "engine/base/Object.h"

#include <map>
#include <mutex>
#include <vector>

namespace {

std::mutex& LifeLock() {
    static std::mutex lock;
    return lock;
}

using Held = std::vector<Ref<Object>>;

struct Sessions {
    std::mutex lock;
    std::map<int, Held> objects;
};

Sessions& AllSessions() {
    static auto* sessions = new Sessions;  // threads may end after the statics have gone
    return *sessions;
}

}  // namespace

Object::~Object() {
    if (life_) life_->ended = true;
}

void Object::Drop() const {
    // fetch_sub answers the count before the drop, so 1 means the last keeper. The memory order
    // lets the deleting thread see what other keepers wrote.
    if (keepers_.fetch_sub(1, std::memory_order_acq_rel) == 1 && counted_) delete this;
}

std::shared_ptr<Object::Life> Object::SharedLife() const {
    std::lock_guard guard(LifeLock());
    if (!life_) life_ = std::make_shared<Life>();
    return life_;
}

ReleasePool& ReleasePool::OfThisThread() {
    thread_local ReleasePool pool;
    return pool;
}

void ReleasePool::Hold(Ref<Object> object) {
    if (!held_) held_ = std::make_shared<Held>();
    static_cast<Held*>(held_.get())->push_back(std::move(object));
}

void ReleasePool::Drain() {
    // Objects deleted here may add others to the pool, which wait for the next frame.
    held_.reset();
}

void ReleasePool::SetAside(int session) {
    if (!held_) return;
    Sessions& sessions = AllSessions();
    std::lock_guard guard(sessions.lock);
    Held& aside = sessions.objects[session];
    for (auto& object : *static_cast<Held*>(held_.get())) aside.push_back(std::move(object));
    held_.reset();
}

void ReleasePool::TakeOver(int session) {
    Held objects;
    {
        Sessions& sessions = AllSessions();
        std::lock_guard guard(sessions.lock);
        auto found = sessions.objects.extract(session);
        // An unknown session gives an empty node, and nothing is taken over.
        if (found) objects = std::move(found.mapped());
    }
    for (auto& object : objects) OfThisThread().Hold(std::move(object));
}
