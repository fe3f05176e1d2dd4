// A day's gift in the sign-in, split into things that show one by one: props first, then coins and gems.
#pragma once

#include <string>
#include <vector>

#include "Implementary/GameObject/Economy/Payout.h"

class StaticRes;

struct DayThing {
    enum Kind { Coins, Gems, Prop } kind;
    int count = 0;
    const StaticRes* picture = nullptr;
    std::string amount = {};  // "x3", or how long it lasts
    int id = 0;               // of the prop, or of the coins' city
};

std::vector<DayThing> ThingsOf(const Goods& goods);
