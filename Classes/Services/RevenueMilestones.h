// What a new player has to bring in, and how soon, for the attribution service to hear of it. Some thresholds
// are fixed; others are those of the best players of his region, and come from the live team.
#pragma once

#include <map>
#include <string>

#include "engine/base/Value.h"

class RevenueMilestones {
public:
    // With the player's totals.
    void AfterAd(double ads, double purchases);
    void AfterPurchase(double ads, double purchases);

private:
    void ReportTopPercent(double ads, double purchases);

    Value::Map first_day_, second_day_;  // by region: eight thresholds under "ad", and eight under "adiap"
};
