#include "Implementary/Data/Dynamic/Core/MachineList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(MachineList)
