#include "Implementary/Data/Dynamic/Core/Player/RoleClothList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(RoleClothList)

RoleClothInfo* RoleClothList::GetClothInfo(int role_id, int index) const {
    NOT_BUILT("the player's clothes");
    return nullptr;
}

RoleClothInfo* RoleClothList::role_cloth_infos(int id) const {
    NOT_BUILT("the player's clothes");
    return nullptr;
}
