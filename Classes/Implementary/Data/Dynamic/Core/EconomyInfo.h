// A price or a yield.
#pragma once

#include "engine/base/Object.h"

enum EWealthType { kWealthCoin, kWealthGem, kWealthCrystal, kWealthCostumeCoupon };

class EconomyInfo : public Object {
public:
    int GetConsume(EWealthType wealth, bool = true) const;
};
