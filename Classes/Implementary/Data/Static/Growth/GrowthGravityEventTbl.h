// The events that are reported to the game's second attribution service, by their "GravityEventCode".
#pragma once

#include "Implementary/Data/Static/Growth/AttributionEvent.h"

class GrowthGravityEventTbl final : public AttributionTable {
public:
    GrowthGravityEventTbl() : AttributionTable({.tag = "GrowthGravityEventTbl"}) {}
    static GrowthGravityEventTbl* SharedGrowthGravityEventTbl();

    const AttributionEvent* growth_gravity_event(int id) const { return Find(id); }
};
