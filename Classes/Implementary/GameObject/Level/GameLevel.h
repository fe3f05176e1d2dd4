// Runs one level from its start to its result.
#pragma once

#include "engine/base/Object.h"

class GameLevel : public Object {
public:
    void Tick(float dt);
    void Clear();
};
