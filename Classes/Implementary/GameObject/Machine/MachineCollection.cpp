#include "Implementary/GameObject/Machine/MachineCollection.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(MachineCollection)
