// Base foods and their grades.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class BaseFoodList : public RuntimeList {
public:
    void SaveBaseFoodInfo(bool at_once);
};
