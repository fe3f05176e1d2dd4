/*
 * Checks that listeners can be removed and added in the middle of a delivery: a removed one is
 * skipped at once, an added one waits for the next event.
 */
#include "engine/base/Events.h"

TEST(EventDispatcher, ListenersComeAndGoWhileAnEventIsDelivered) {
    EventDispatcher events;
    std::string calls;
    EventDispatcher::Handle second;
    events.Add("won", [&](void*) {
        calls += 'a';
        events.Remove(second);
        events.Add("won", [&](void*) { calls += 'c'; });
    });
    second = events.Add("won", [&](void*) { calls += 'b'; });

    events.Send("won");
    EXPECT_EQ(calls, "a");
    events.Send("won");
    // The second event gives "ac" because only the listener added during the first one hears it;
    // the one added just now doesn't.
    EXPECT_EQ(calls, "aac");
}
