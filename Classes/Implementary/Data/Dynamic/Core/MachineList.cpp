#include "Implementary/Data/Dynamic/Core/MachineList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(MachineList)

void MachineList::SaveMachineInfo(bool at_once) { NOT_BUILT("machines"); }
