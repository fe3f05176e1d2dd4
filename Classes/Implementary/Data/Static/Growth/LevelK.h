// How much harder or easier levels are for a player of the growth engine.
#pragma once

#include "engine/base/Object.h"

class LevelK : public Object {
public:
    int objective_value(int first, int second) const;
    int limit_value(int first, int second) const;
    int waitingtime_value(int first, int second) const;
    int appeartime_value(int first, int second) const;
};
