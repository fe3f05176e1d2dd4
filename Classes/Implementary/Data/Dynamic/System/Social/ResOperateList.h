// Live-ops resource operations.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class ResOperateList : public RuntimeList {
public:
    void Process();
};
