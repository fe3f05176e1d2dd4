// The base of every runtime list: one domain of what the player has, built from table rows and records.
//
// DataBuilder creates all lists empty, initialises them in a fixed order once their tables and records are
// there, and clears them when the save is replaced. A list owns the rows that it returns.
#pragma once

#include "engine/base/Object.h"

class RuntimeList : public Object {
public:
    virtual void Initialize() {}
    virtual void Clear() {}
    virtual void Tick(float dt) {}
};
