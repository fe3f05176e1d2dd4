// A booster as the player has it.
#pragma once

#include "engine/base/Object.h"

class FunctionProp;

class FunctionPropInfo : public Object {
public:
    const FunctionProp* function_prop() const;
    bool CheckActive() const;
};
