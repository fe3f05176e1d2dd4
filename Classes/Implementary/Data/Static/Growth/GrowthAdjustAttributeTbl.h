// Finds a player's label by the name of the ad tracker that brought them to the game.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class GrowthAdjustAttribute final : public Row<GrowthAdjustAttribute> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, code, "Code");  // part of the tracker name; an empty code fits any name
    COLUMN(int, label_id, "LabelId");

public:
    void Read(const rapidjson::Value& json, const char* table);  // drops the "#" between the code's words
};

class GrowthAdjustAttributeTbl final : public RowTable<GrowthAdjustAttribute> {
public:
    GrowthAdjustAttributeTbl() : RowTable({.tag = "GrowthAdjustAttributeTbl"}) {}
    static GrowthAdjustAttributeTbl* SharedGrowthAdjustAttributeTbl();

    const GrowthAdjustAttribute* growth_adjust_attribute(int id) const { return Find(id); }
    const GrowthAdjustAttribute* FindGrowthAdjustAttribute(const std::string& text) const;
    int GetGrowthAdjustAttributeId(const std::string& text) const;  // 0: none
};
