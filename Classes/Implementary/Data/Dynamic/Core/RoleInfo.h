// A guest as the player has it.
#pragma once

#include "engine/base/Object.h"

class StaticRole;

class RoleInfo : public Object {
public:
    const StaticRole* static_role() const;
    bool is_owned() const;
    bool is_on_stage() const;
};
