// The goods of levels. There are none yet.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class GoodInfo;

class GoodList : public RuntimeList {
public:
    GoodInfo* good(int) const { return nullptr; }
};
