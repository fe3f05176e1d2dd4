// A decoration as the player has it.
#pragma once

#include "engine/base/Object.h"

class DecorateInfo : public Object {
public:
    int level() const;
    bool IsLevelMax() const;
    bool IsPassConditionLevel() const;
    bool CanLevelUp() const;
    int id() const;
};
