// Growth strategies and tags.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class StrategyList : public RuntimeList {
public:
    void LevelPass();
};
