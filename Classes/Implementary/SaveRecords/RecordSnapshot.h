// What one save comes to, for the player to tell saves apart and for the game to compare them.
#pragma once

#include <string>

#include "Implementary/SaveRecords/PaidGoods.h"

class StaticRes;

struct RecordSnapshot {
    int map_id_ = 0;    // of the furthest level of the main line
    int map_coin_ = 0;  // that map's own coins
    int gem_ = 0;
    int coin_ = 0;
    int level_id_ = 0;
    std::string map_name_;
    std::string level_name_;
    std::string last_time_;  // when it was played last
    const StaticRes* map_icon_ = nullptr;
    PaidGoods paid_;
};
