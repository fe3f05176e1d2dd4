/*
 * Checks how long objects live: one from Make dies with its last Ref, any other is left to its
 * owner, and a Weak turns null with its target. Objects pooled on a worker can be handed to
 * another thread's pool.
 */
#include "engine/base/Object.h"

#include <thread>

namespace {

struct Thing : Object {
    explicit Thing(int* deaths) : deaths(deaths) {}
    ~Thing() override { ++*deaths; }
    int* deaths;
};

TEST(Object, DiesWithItsLastKeeperOnlyWhenItWasMadeForThat) {
    int deaths = 0;
    {
        Ref<Thing> made = Make<Thing>(&deaths);
        Ref<Thing> second = made;
        made = nullptr;
        EXPECT_EQ(deaths, 0);
    }
    EXPECT_EQ(deaths, 1);

    Thing member(&deaths);
    { Ref<Thing> lent = &member; }
    EXPECT_EQ(deaths, 1) << "a member belongs to its owner";
}

TEST(Object, WeakHandleIsNotFooledByACopyOrAReusedAddress) {
    int deaths = 0;
    Ref<Thing> made = Make<Thing>(&deaths);
    Weak<Thing> weak = made;
    // The copy outlives the original, so the weak handle must turn null although an equal object
    // is still alive.
    Thing copy = *made;
    EXPECT_EQ(weak.get(), made.get());
    made = nullptr;
    EXPECT_EQ(weak.get(), nullptr);
    EXPECT_EQ(Weak<Thing>(&copy).get(), &copy);
}

TEST(ReleasePool, AWorkersObjectsLiveUntilTheMainThreadsFrameEnds) {
    int deaths = 0;
    std::thread([&] {
        Pooled(Make<Thing>(&deaths));
        // The worker puts its pool aside under the key 7 before it ends, and TakeOver below uses
        // the same key. Taking over deletes nothing yet; Drain does.
        ReleasePool::OfThisThread().SetAside(7);
    }).join();
    EXPECT_EQ(deaths, 0);
    ReleasePool::TakeOver(7);
    EXPECT_EQ(deaths, 0);
    ReleasePool::OfThisThread().Drain();
    EXPECT_EQ(deaths, 1);
}

}  // namespace
