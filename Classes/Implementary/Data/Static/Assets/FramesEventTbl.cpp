/*
 * Provides the shared table of events and turns an event's name into its number.
 */
#include "Implementary/Data/Static/Assets/FramesEventTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(FramesEventTbl)

int FramesEventTbl::frame_event_id(const std::string& name) const {
    // If several rows have the name, the first one found counts.
    const FramEvent* event = FindFirst(&FramEvent::frame_name, name);
    return event ? event->id() : 0;
}
