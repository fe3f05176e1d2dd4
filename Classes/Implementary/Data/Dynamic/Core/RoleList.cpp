#include "Implementary/Data/Dynamic/Core/RoleList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(RoleList)
