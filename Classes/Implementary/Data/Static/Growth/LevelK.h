// How much harder or easier levels are for a player of the growth engine.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"

class LevelK final : public Row<LevelK> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, name, "Name");

public:
    int objective_value(int first, int second) const;
    int limit_value(int first, int second) const;
    int waitingtime_value(int first, int second) const;
    int appeartime_value(int first, int second) const;
};
