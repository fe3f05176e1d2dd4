// A row with a list of events: each an id followed by integer parameters, "[{id,parameter}.{id}]".
#pragma once

#include "Implementary/Data/Static/Core/Cells.h"
#include "engine/base/Math.h"
#include "engine/base/Object.h"

class StaticEvent : public Object {
public:
    void add_fsm_events(const IntLists& events);
    int fsm_events_size() const { return static_cast<int>(fsm_events_.size()); }
    int fsm_event_id(int position) const;

    bool ExistEventId(int id) const { return First(id) != nullptr; }
    // Index 0 is the event's id, 1 its first parameter.
    int GetEventParmsSize(int id) const;
    int GetEventParm(int id, int index) const;  // -1 when no event has the id
    IntLists GetEvents(int id) const;
    IntList GetEventsParms(int id) const;
    IntList GetEventsParm(int id, int index) const;
    IntList GetEventsParmsFromStart(int id, int index) const;
    void GetEventsParmsFromStart(int id, int index, IntList& out) const;
    bool ExistEventParm(int id, int index, int value) const;
    bool ExistEventParmBeginWithIndex(int id, int index, int value) const;
    Vec2 GetEventParmForVec2(int id) const;

protected:
    IntLists fsm_events_;

private:
    const IntList* First(int id) const;
};
