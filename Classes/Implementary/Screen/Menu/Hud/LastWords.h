// When an event's time runs out while the player rests on the map, its last word comes by itself, and it
// leaves the map. No button stays there at "00m 00s".
#pragma once

#include <cstdint>
#include <map>

class Node;

class LastWords {
public:
    explicit LastWords(Node* hud);

private:
    void Look();

    int calm_secs_ = 0;
    std::map<int, int64_t> asked_;  // when each event was: one with a time of grace has two last words
};
