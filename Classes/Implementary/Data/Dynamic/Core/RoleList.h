// Roles (characters) and the current role.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class RoleInfo;

class RoleList : public RuntimeList {
public:
    std::vector<RoleInfo*> role_infos() const;
};
