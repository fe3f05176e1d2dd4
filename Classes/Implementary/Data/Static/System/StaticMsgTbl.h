// The kinds of messages that the message list may hold.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class StaticMsg final : public Row<StaticMsg> {
    COLUMN(int, id, "ID");
};

class StaticMsgTbl final : public RowTable<StaticMsg> {
public:
    StaticMsgTbl() : RowTable({.tag = "StaticMsgTbl"}) {}
    static StaticMsgTbl* SharedStaticMsgTbl();

    const StaticMsg* static_msg(int id) const { return Find(id); }
    const Rows& static_msgs() const { return rows(); }
};
