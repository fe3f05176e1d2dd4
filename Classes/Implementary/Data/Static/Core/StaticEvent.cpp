/*
 * Looks up the events of a row. An event is a list of ints that starts with its id, so parameters
 * begin at index 1, and several events may share an id. Some methods take only the first event
 * with the id, others gather from all of them. Inside guards the indexes that callers give: a bad
 * one is logged, and then skipped or answered with a default.
 */
#include "Implementary/Data/Static/Core/StaticEvent.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace {

// Index 0 is valid and means the id itself.
bool Inside(const IntList& event, int index) {
    const bool inside = index >= 0 && index < static_cast<int>(event.size());
    if (!inside) LogFault("StaticEvent: event %d has no value %d", event.empty() ? 0 : event[0], index);
    return inside;
}

}  // namespace

// The pointer leads into fsm_events_, so it must not be kept across add_fsm_events, which may move
// the lists.
const IntList* StaticEvent::First(int id) const {
    for (const IntList& event : fsm_events_)
        if (!event.empty() && event[0] == id) return &event;
    return nullptr;
}

// `events` must not be this object's own list: a vector can't insert a range of itself.
void StaticEvent::add_fsm_events(const IntLists& events) {
    fsm_events_.insert(fsm_events_.end(), events.begin(), events.end());
}

int StaticEvent::fsm_event_id(int position) const {
    if (position < 0 || position >= fsm_events_size() || fsm_events_[position].empty()) return 0;
    return fsm_events_[position][0];
}

// The id counts too: [7, 40, 2] has size 3.
int StaticEvent::GetEventParmsSize(int id) const {
    const IntList* event = First(id);
    return event ? static_cast<int>(event->size()) : 0;
}

// With [7, 40, 2], index 1 of event 7 gives 40, while index 3 is logged and gives -1. An unknown
// id gives -1 without a log line.
int StaticEvent::GetEventParm(int id, int index) const {
    const IntList* event = First(id);
    return event && Inside(*event, index) ? (*event)[index] : -1;
}

IntLists StaticEvent::GetEvents(int id) const {
    IntLists events;
    for (const IntList& event : fsm_events_)
        if (!event.empty() && event[0] == id) events.push_back(event);
    return events;
}

IntList StaticEvent::GetEventsParms(int id) const {
    const IntList* event = First(id);
    return event ? *event : IntList();
}

// Events too short for the index are left out, so positions in the result need not match those in
// GetEvents.
IntList StaticEvent::GetEventsParm(int id, int index) const {
    IntList values;
    for (const IntList& event : GetEvents(id))
        if (Inside(event, index)) values.push_back(event[index]);
    return values;
}

IntList StaticEvent::GetEventsParmsFromStart(int id, int index) const {
    IntList values;
    GetEventsParmsFromStart(id, index, values);
    return values;
}

// Appends to `out`: from [7, 40, 2], index 1 adds 40 and 2.
void StaticEvent::GetEventsParmsFromStart(int id, int index, IntList& out) const {
    const IntList* event = First(id);
    if (event && Inside(*event, index)) out.insert(out.end(), event->begin() + index, event->end());
}

bool StaticEvent::ExistEventParm(int id, int index, int value) const {
    const IntList values = GetEventsParm(id, index);
    return std::find(values.begin(), values.end(), value) != values.end();
}

// Searches from the index to the end of each event, where ExistEventParm compares that one place.
bool StaticEvent::ExistEventParmBeginWithIndex(int id, int index, int value) const {
    for (const IntList& event : GetEvents(id))
        if (Inside(event, index) && std::find(event.begin() + index, event.end(), value) != event.end())
            return true;
    return false;
}

Vec2 StaticEvent::GetEventParmForVec2(int id) const {
    const IntList* event = First(id);
    // Testing index 2 covers index 1 as well.
    if (!event || !Inside(*event, 2)) return {};
    return {static_cast<float>((*event)[1]), static_cast<float>((*event)[2])};
}
