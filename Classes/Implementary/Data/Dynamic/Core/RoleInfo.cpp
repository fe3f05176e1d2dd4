/*
 * Answers three queries about a guest with fixed values: no table row, not owned, not on stage.
 */
#include "Implementary/Data/Dynamic/Core/RoleInfo.h"

#include "engine/base/Log.h"

const StaticRole* RoleInfo::static_role() const {
    NOT_BUILT("guests");
    return nullptr;
}

bool RoleInfo::is_owned() const {
    NOT_BUILT("guests");
    return false;
}

bool RoleInfo::is_on_stage() const {
    NOT_BUILT("guests");
    return false;
}
