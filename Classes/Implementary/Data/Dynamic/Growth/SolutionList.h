// Growth solutions.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class SolutionList : public RuntimeList {
public:
    void ClearOnlineInfo();
};
