// The events of the attribution service, with their tokens.
#pragma once

#include "Implementary/Data/Static/Growth/AttributionEvent.h"

class GrowthAdjustEventTbl final : public AttributionTable {
public:
    GrowthAdjustEventTbl() : AttributionTable({.tag = "GrowthAdjustEventTbl"}) {}
    static GrowthAdjustEventTbl* SharedGrowthAdjustEventTbl();

    const AttributionEvent* growth_adjust_event(int id) const { return Find(id); }
};
