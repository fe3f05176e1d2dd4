// From which day on the player can get a guest, clothes or an avatar, and in which event, if any. The event's
// first run begins on that day.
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
