// A summary of one save, by which the player tells saves apart and the game compares them.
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
    std::string last_time_;  // when the save was played last
    const StaticRes* map_icon_ = nullptr;
    PaidGoods paid_;
};
