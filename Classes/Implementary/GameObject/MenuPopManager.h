// Pop-ups one after the other: chains of checks at the map and after a level.
#pragma once

#include "engine/base/Object.h"

class MenuPopManager : public Object {
public:
    bool IsPoping() const;
    bool CanShowDaySign(bool is_test) const;
};
