// What can't wait for the player's next arrival while he rests on the map. When an event's time runs out, its
// last word comes by itself, and it leaves the map: no button stays there at "00m 00s". When another device
// has saved meanwhile, he chooses between the saves before he plays on, also when he rests among a
// restaurant's levels.
#pragma once

#include <cstdint>
#include <map>

#include "Core/Ids.h"

class Node;

class LastWords {
public:
    explicit LastWords(Node* hud);

private:
    void Look();

    EViewId board_ = 0;  // the restaurant's levels, while they lie over the map
    int calm_secs_ = 0;
    std::map<int, int64_t> asked_;  // when each event was: one with a time of grace has two last words
};
