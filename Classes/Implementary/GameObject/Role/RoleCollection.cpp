#include "Implementary/GameObject/Role/RoleCollection.h"

#include "Core/Built.h"

REGISTER_BUILT(RoleCollection)
