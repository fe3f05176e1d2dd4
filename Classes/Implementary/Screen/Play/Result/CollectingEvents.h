// The events for which a play collects goods, and the icons of those goods.
#pragma once

#include <map>
#include <vector>

struct CollectedGoods {
    int icon = 0, count = 0;
};

// One entry for each running event for which the running play has collected something.
std::vector<CollectedGoods> GoodsOfThisPlay();
// Events that share an icon share a count.
std::map<int, int> GoodsByIcon();
