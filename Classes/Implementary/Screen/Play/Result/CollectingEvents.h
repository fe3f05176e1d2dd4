// What the running play has collected for events.
#pragma once

#include <map>

// The number of each kind of goods, by icon. Goods that several events want are counted once.
std::map<int, int> GoodsOfThisPlay();
std::map<int, int> GoodsAtStake();  // the goods that leaving the level would lose
