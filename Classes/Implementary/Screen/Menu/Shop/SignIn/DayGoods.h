// The things of a reward, as the sign-in shows them one by one: props first, then coins and gems.
#pragma once

#include <string>
#include <vector>

class RewardInfo;
class StaticRes;

struct DayThing {
    enum Kind { Coins, Gems, Prop } kind;
    int count = 0;
    const StaticRes* picture = nullptr;
    std::string amount = {};  // "x3", or how long it lasts
    int prop = 0;
};

std::vector<DayThing> ThingsOf(const RewardInfo* reward);
