// The events that the second attribution service gets.
#pragma once

#include "Implementary/Data/Dynamic/Growth/AttributionList.h"

class GrowthGravityEventList : public AttributionList {
public:
    GrowthGravityEventList();

private:
    void Send(const std::string& code) override;
};
