// Shows what can't wait until the player next arrives on the map. If an event's time runs out while they rest
// there, its last menu opens by itself, and the event leaves the map: no button stays at "00m 00s". If
// another device has saved meanwhile, the player chooses between the saves before playing on, also while a
// restaurant's levels are open. If a new day began while the phone kept the game on the map, its gift and its
// events come as on an arrival.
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

    EViewId board_ = 0;  // the view of a restaurant's levels while it lies over the map, else 0
    int calm_secs_ = 0;
    std::map<int, int64_t> asked_;  // when ShowLastWord ran for each event; runs again after an hour
};
