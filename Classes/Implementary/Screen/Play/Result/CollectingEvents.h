// What the running play has collected for events.
#pragma once

#include <map>

// How much of each goods, by its icon. Events that want the same goods count the same ones.
std::map<int, int> GoodsOfThisPlay();
std::map<int, int> GoodsAtStake();  // what of it is lost by leaving
