// Reports the player's events that GrowthAdjustEventTbl lists to the attribution service.
#pragma once

#include "Implementary/Data/Dynamic/Growth/AttributionList.h"

class GrowthAdjustEventList : public AttributionList {
public:
    GrowthAdjustEventList();

private:
    bool IsForPlayer(const AttributionEvent& composite) const override;
    void Send(const std::string& code) override;
};
