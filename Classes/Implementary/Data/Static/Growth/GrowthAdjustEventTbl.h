// The events of the attribution service, with their tokens.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class GrowthAdjustEvent final : public Row<GrowthAdjustEvent> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, usual_code, "AdjustEventCode");
    COLUMN(std::string, amazon_code, "AdjustEventCodeForAmazon");

public:
    const std::string& event_code() const;
};

class GrowthAdjustEventTbl final : public RowTable<GrowthAdjustEvent> {
public:
    GrowthAdjustEventTbl() : RowTable({.tag = "GrowthAdjustEventTbl"}) {}
    static GrowthAdjustEventTbl* SharedGrowthAdjustEventTbl();

    const GrowthAdjustEvent* growth_adjust_event(int id) const { return Find(id); }
};
