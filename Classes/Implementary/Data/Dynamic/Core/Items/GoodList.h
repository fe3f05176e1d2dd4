// The things to pick up in levels. No level has any yet, so the list is empty.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class GoodInfo;

class GoodList : public RuntimeList {
public:
    GoodInfo* good(int) const { return nullptr; }
};
