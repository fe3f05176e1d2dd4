// A price or a yield.
#pragma once

#include "engine/base/Object.h"

class EconomyInfo : public Object {
public:
    int GetConsume(int wealth, bool = true) const;
};
