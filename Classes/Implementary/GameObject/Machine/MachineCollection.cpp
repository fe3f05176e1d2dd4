#include "Implementary/GameObject/Machine/MachineCollection.h"

#include "Core/Built.h"

REGISTER_BUILT(MachineCollection)
