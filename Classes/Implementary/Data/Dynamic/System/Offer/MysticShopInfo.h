// The mystic shop.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class MysticShopInfo : public RuntimeList {
public:
    bool IsCurMysticActive() const;
};
