// Kitchen machines and their levels.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class MachineList : public RuntimeList {
public:
    void SaveMachineInfo(bool at_once);
};
