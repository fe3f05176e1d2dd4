// What the running play has collected for events.
#pragma once

#include <map>

// How many of each kind of goods, by icon. Events that want the same goods count the same ones.
std::map<int, int> GoodsOfThisPlay();
std::map<int, int> GoodsAtStake();  // the part that leaving would lose
