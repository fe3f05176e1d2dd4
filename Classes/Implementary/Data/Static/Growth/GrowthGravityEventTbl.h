// The events of the second attribution service.
#pragma once

#include "Implementary/Data/Static/Growth/AttributionEvent.h"

class GrowthGravityEventTbl final : public AttributionTable {
public:
    GrowthGravityEventTbl() : AttributionTable({.tag = "GrowthGravityEventTbl"}) {}
    static GrowthGravityEventTbl* SharedGrowthGravityEventTbl();

    const AttributionEvent* growth_gravity_event(int id) const { return Find(id); }
};
