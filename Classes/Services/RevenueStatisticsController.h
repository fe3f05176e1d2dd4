// Adds up what the player's ads and purchases bring in. On Google Play and iOS the milestones of the player's
// first days are reported to the attribution service, each once.
#pragma once

#include <string>

#include "Services/HostEvents.h"
#include "Services/RevenueMilestones.h"
#include "engine/base/Value.h"

class RevenueStatisticsController {
public:
    static RevenueStatisticsController* SharedInstance();
    static void Purge();

    void Init();  // listens for ads and purchases
    void CalcAdRevenue(const std::string& json);
    void CalcIAPRevenue(int purchase);

private:
    void AddToSums(double revenue);

    HostEvents events_;
    RevenueMilestones milestones_;
    Value::Map sums_;  // ad revenue since the last reports; the record rounds it
};
