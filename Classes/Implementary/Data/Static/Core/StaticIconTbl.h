// Icons that the player can choose for the game, by their place in the file, from 0.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"
#include "Implementary/Data/Static/Core/StaticEvent.h"

class StaticIcon final : public Row<StaticIcon, StaticEvent> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, name, "Name");
    COLUMN(std::string, file, "File");
};

class StaticIconTbl final : public RowTable<StaticIcon> {
public:
    StaticIconTbl() : RowTable({.tag = "StaticIconTbl"}) {}
    static StaticIconTbl* SharedStaticIconTbl();
    void LoadTblFunc(const rapidjson::Value& icons, bool is_modify) override;

    const StaticIcon* static_icon(int place) const { return Find(place); }
    const Rows& static_icons() const { return rows(); }
    int static_icons_size() const { return size(); }
};
