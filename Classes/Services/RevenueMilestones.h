// Tells the attribution service when a player's ads and purchases bring in a certain sum within their first
// days. Some thresholds are fixed; others, those of a region's best players, come from the live team.
#pragma once

#include <map>
#include <string>

#include "engine/base/Value.h"

class RevenueMilestones {
public:
    // `ads` and `purchases` are the player's totals.
    void AfterAd(double ads, double purchases);
    void AfterPurchase(double ads, double purchases);

private:
    void ReportTopPercent(double ads, double purchases);

    Value::Map first_day_, second_day_;  // by region: eight thresholds under "ad", and eight under "adiap"
};
