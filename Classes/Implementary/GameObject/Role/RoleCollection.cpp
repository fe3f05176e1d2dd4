#include "Implementary/GameObject/Role/RoleCollection.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(RoleCollection)
