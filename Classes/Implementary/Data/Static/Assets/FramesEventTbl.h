// Numbers for the events that animations raise by name.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class FramEvent final : public Row<FramEvent> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, frame_name, "FrameName");
};

class FramesEventTbl final : public RowTable<FramEvent> {
public:
    // Only a tag is given, so the table takes no channel files of its own, unlike AniTbl.
    FramesEventTbl() : RowTable({.tag = "FramesEventTbl"}) {}
    static FramesEventTbl* SharedFramesEventTbl();

    // Null if no row has the id, so check the result before using it.
    const FramEvent* frame_event(int id) const { return Find(id); }
    const Rows& frames_events() const { return rows(); }
    // Since 0 stands for an unknown name, a row with id 0 could not be told from a missing one.
    int frame_event_id(const std::string& name) const;  // 0: unknown
};
