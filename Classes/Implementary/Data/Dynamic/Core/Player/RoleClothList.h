// Role clothes.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class RoleClothInfo;

class RoleClothList : public RuntimeList {
public:
    RoleClothInfo* GetClothInfo(int role_id, int index) const;
    RoleClothInfo* role_cloth_infos(int id) const;
};
