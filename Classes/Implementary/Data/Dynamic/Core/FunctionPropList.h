// Boosters owned.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class FunctionPropInfo;

class FunctionPropList : public RuntimeList {
public:
    void CheckCurLeftAttachKeepTime();
    std::vector<int> GetUnlockPropsTipsIds() const;
    void SavePropsInfo();
    FunctionPropInfo* function_prop_info_for_id(int id) const;
};
