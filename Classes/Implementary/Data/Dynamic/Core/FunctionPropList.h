// Boosters owned.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class FunctionPropList : public RuntimeList {
public:
    void CheckCurLeftAttachKeepTime();
    std::vector<int> GetUnlockPropsTipsIds() const;
    void SavePropsInfo();
};
