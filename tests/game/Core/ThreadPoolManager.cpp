/*
 * Checks that work runs on worker threads while completions and events arrive on the main thread.
 * Results are handed over when the scheduler ticks, so the tests wait in Until, which keeps
 * ticking it, and never just sleep for them. The event dispatcher is shared and its listeners
 * refer to locals of the tests, so the fixture purges it; the last test removes its own listener.
 */
#include "Core/ThreadPoolManager.h"

#include <stdexcept>

#include "Core/ZREventDispatcher.h"
#include "engine/base/Object.h"
#include "tests/MainThread.h"

namespace {

class ThreadPoolManagerTest : public testing::Test {
protected:
    ~ThreadPoolManagerTest() override { ZREventDispatcher::PurgeDispatcher(); }

    static bool Until(const std::function<bool()>& condition) {
        return WorkUntil(condition, [] { Scheduler::Get().Tick(0.1f); });
    }

    ThreadPoolManager manager;
    int number = 5;
    std::vector<void*> results;
    const ThreadPoolManager::Completion collect = [this](void* result) {
        EXPECT_TRUE(IsMainThread());
        results.push_back(result);
    };
};

}  // namespace

TEST_F(ThreadPoolManagerTest, ResultsArriveOnTheMainThread) {
    manager.Emplace([&] { return &number; }, collect);  // refused: not started
    manager.Init(true, 3);
    manager.Emplace(
        [&] {
            EXPECT_FALSE(IsMainThread());
            return &number;
        },
        collect);
    ASSERT_TRUE(Until([&] { return results.size() == 1; }));
    EXPECT_EQ(results[0], &number);
}

TEST_F(ThreadPoolManagerTest, FailedAndEmptyWorkCompletesWithNull) {
    manager.Init(true, 3);
    manager.Emplace([]() -> void* { throw std::runtime_error("broken"); }, collect);
    // Not a std::exception, so the pool has to catch whatever is thrown; otherwise the worker
    // would end the whole program.
    manager.Emplace([]() -> void* { throw 5; }, collect);
    manager.Emplace({}, collect);
    ASSERT_TRUE(Until([&] { return results.size() == 3; }));
    // Three null pointers: work that fails, or that is empty, still completes.
    EXPECT_EQ(results, std::vector<void*>(3));
}

TEST_F(ThreadPoolManagerTest, ObjectsOfAWorkLiveUntilItsCompletionRan) {
    struct Thing : Object {
        Thing(bool& alive) : alive(alive) { alive = true; }
        ~Thing() override { alive = false; }
        bool& alive;
    };
    bool alive = false, seen = false;
    manager.Init(true, 1);
    // The object belongs to a release pool, not to the caller. It is still alive in the completion
    // and ends when the main thread's pool is drained, so a completion that needs it for longer
    // must keep a reference.
    manager.Emplace([&]() -> void* { return Pooled(Make<Thing>(alive)); },
                    [&](void* result) { seen = static_cast<Thing*>(result)->alive; });
    ASSERT_TRUE(Until([&] { return seen; }));
    EXPECT_TRUE(alive);
    ReleasePool::OfThisThread().Drain();
    EXPECT_FALSE(alive);
}

TEST_F(ThreadPoolManagerTest, EventsOfWorkersReachTheListenersInOrder) {
    std::string heard;
    ZREventDispatcher::AddEventListener("ping", [&](void* data) { heard += *static_cast<char*>(data); });
    manager.Init(true, 1);
    // Events carry bare pointers, so the letters must last until the listener has read them.
    static char letters[] = "abc";
    manager.Emplace(
        [&]() -> void* {
            for (int i = 0; i < 3; ++i) manager.DispatchEvent({"ping", &letters[i]});
            return nullptr;
        },
        collect);
    ASSERT_TRUE(Until([&] { return heard.size() == 3; }));
    EXPECT_EQ(heard, "abc");
}

TEST_F(ThreadPoolManagerTest, ClearWaitsAndCompletesNothing) {
    std::atomic<int> begun{0}, ended{0};
    // With a single thread the first work holds up the other two while it sleeps, so they are
    // still queued when Clear is called.
    manager.Init(true, 1);
    for (int i = 0; i < 3; ++i)
        manager.Emplace(
            [&]() -> void* {
                ++begun;
                usleep(50000);
                ++ended;
                return nullptr;
            },
            collect);
    while (begun == 0) usleep(1000);
    manager.Clear();
    EXPECT_EQ(begun, 1) << "queued work is dropped";
    EXPECT_EQ(ended, 1);
    // A completion left behind would arrive in this tick.
    Scheduler::Get().Tick(1);
    EXPECT_TRUE(results.empty());
}

TEST(ZREventDispatcher, TextsOfTheHostArriveInOrderOnTheMainThread) {
    std::string heard;
    const auto listener = ZREventDispatcher::AddEventListener(
        "AD", [&](void* data) { heard += '<' + *static_cast<std::string*>(data) + '>'; });
    ZREventDispatcher::DispatchFromHost("AD", "1");
    ZREventDispatcher::DispatchFromHost("AD", "");
    // The host's call only queues the text; it is heard once the main thread runs its queue.
    EXPECT_EQ(heard, "");
    RunMainThreadQueue();
    EXPECT_EQ(heard, "<1><>");
    ZREventDispatcher::RemoveEventListener(listener);
    ZREventDispatcher::DispatchFromHost("AD", "2");
    RunMainThreadQueue();
    EXPECT_EQ(heard, "<1><>");
}
