// What the text of the attribution service says about a player.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class GrowthAdjustAttribute final : public Row<GrowthAdjustAttribute> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, code, "Code");  // part of the text; an empty code fits any text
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
