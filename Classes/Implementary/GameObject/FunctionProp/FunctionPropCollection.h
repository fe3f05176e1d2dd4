// The boosters in a level.
#pragma once

#include "engine/base/Object.h"

class FunctionPropCollection : public Object {
public:
    void InitGameProps();
    void ClearGameProps();
};
