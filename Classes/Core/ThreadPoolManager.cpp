#include "Core/ThreadPoolManager.h"

#include <exception>

#include "Core/Logger.h"
#include "Core/ThreadPool.h"
#include "Core/ZREventDispatcher.h"
#include "engine/base/Object.h"
#include "engine/scene/Scheduler.h"

namespace {

constexpr const char* kKey = "ThreadPoolManager";
constexpr const char* kWorkerTag = "ThreadPoolManager-SubThread";

std::unique_ptr<ThreadPoolManager>& Instance() {
    Scheduler::Get();  // made first, to outlive the manager, whose destructor cancels its timer
    static std::unique_ptr<ThreadPoolManager> instance;
    return instance;
}

}  // namespace

// The worker writes `result` before it sets `done`, the main thread reads it after.
struct ThreadPoolManager::Session {
    int number;
    Work work;
    Completion completion;
    void* result = nullptr;
    std::atomic<bool> done{false};
    std::atomic<bool> dropped{false};
};

ThreadPoolManager* ThreadPoolManager::SharedManager() {
    if (!Instance()) Instance() = std::make_unique<ThreadPoolManager>();
    return Instance().get();
}

ThreadPoolManager::ThreadPoolManager() = default;
ThreadPoolManager::~ThreadPoolManager() { Clear(); }

void ThreadPoolManager::Purge() { Instance().reset(); }

void ThreadPoolManager::Init(bool enabled, size_t threads) {
    enabled_ = enabled;
    if (!enabled || pool_) return;
    pool_ = std::make_unique<ThreadPool>(threads);
    Scheduler::Get().Every(this, kKey, {.interval = 0.1f}, [this](float) { Poll(); });
}

bool ThreadPoolManager::Emplace(const Work& work, const Completion& completion) {
    if (!enabled_ || !pool_) return false;
    static int last_number = 0;
    const auto session = std::shared_ptr<Session>(new Session{++last_number, work, completion});
    sessions_.push_back(session);
    Logger::Dev("ThreadPoolManager-MainThread", "Emplace session = %d", session->number);
    pool_->enqueue([session] { Run(*session); });
    return true;
}

void ThreadPoolManager::Run(Session& session) {
    if (session.work && !session.dropped) {
        Logger::Dev(kWorkerTag, "Emplace callback session = %d", session.number);
        try {
            session.result = session.work();
        } catch (const std::exception& error) {
            Logger::Info(kWorkerTag, "session %d failed: %s", session.number, error.what());
        } catch (...) {
            Logger::Info(kWorkerTag, "session %d failed", session.number);
        }
        // Objects made by the work live until its completion has run.
        ReleasePool::OfThisThread().SetAside(session.number);
    }
    session.done = true;
}

void ThreadPoolManager::Poll() {
    // Collected first: completions may submit further work or clear the manager.
    std::vector<std::shared_ptr<Session>> finished;
    std::erase_if(sessions_, [&](const auto& session) {
        const bool done = session->done;  // read once: the worker may set it at any moment
        if (done) finished.push_back(session);
        return done;
    });
    for (const auto& session : finished) {
        ReleasePool::TakeOver(session->number);
        if (session->completion) session->completion(session->result);
    }
    for (Event event; event_queue_.Consume(event);) ZREventDispatcher::DispatchEvent(event.name, event.data);
}

void ThreadPoolManager::DispatchEvent(Event&& event) {
    if (enabled_) event_queue_.Produce(std::move(event));
}

void ThreadPoolManager::Clear() {
    if (!pool_) return;
    Scheduler::Get().Cancel(this, kKey);
    for (const auto& session : sessions_) session->dropped = true;
    pool_.reset();
    for (const auto& session : sessions_) ReleasePool::TakeOver(session->number);
    sessions_.clear();
}
