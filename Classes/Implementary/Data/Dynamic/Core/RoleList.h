// Roles (characters) and the current role.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class RoleList : public RuntimeList {};
