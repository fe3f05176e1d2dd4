// The monsters of levels. There are none yet.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class MonsterInfo;

class MonsterList : public RuntimeList {
public:
    MonsterInfo* monster(int) const { return nullptr; }
};
