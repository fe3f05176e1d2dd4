// How a guest, a cloth or a head comes to the player: from its release on, and perhaps through an event that
// begins on that day.
#pragma once

#include <string>

class ActivityInfo;

struct ObtainWay {
    bool IsReleased() const;
    bool IsByEvent() const { return type == 1; }
    const ActivityInfo* Event() const;  // null: no event gives it
    // The event if it runs now, for the first time (from the release on) or again; otherwise null.
    const ActivityInfo* EventInWindow() const;

    std::string release;  // "year|month|day"
    int type = 0, event_id = 0;
};
