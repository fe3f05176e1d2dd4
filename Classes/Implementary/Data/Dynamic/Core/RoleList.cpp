/*
 * Registers the list of guests, whose role_infos() returns an empty vector.
 */
#include "Implementary/Data/Dynamic/Core/RoleList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(RoleList)

std::vector<RoleInfo*> RoleList::role_infos() const {
    NOT_BUILT("guests");
    return {};
}
