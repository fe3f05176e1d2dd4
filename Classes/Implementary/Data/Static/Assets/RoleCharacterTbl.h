// Which role's skeleton a character uses. The table has no file yet, so it stays empty.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class RoleCharacter final : public Row<RoleCharacter> {
    COLUMN(int, id, "ID");
    COLUMN(int, role_id, "RoleID");

public:
    void CopyFrom(const RoleCharacter& other) { role_id_ = other.role_id_; }
};

class RoleCharacterTbl final : public RowTable<RoleCharacter> {
public:
    RoleCharacterTbl() : RowTable({.tag = "RoleCharacterTbl"}) {}
    static RoleCharacterTbl* SharedRoleCharacterTbl();

    const RoleCharacter* static_role_character(int id) const { return Find(id); }
    const Rows& static_roles_character() const { return rows(); }
    int static_roles_characters_size() const { return size(); }
    // Copies `row` into the table's row with the same id, if there is one.
    void CopyFrom(const RoleCharacter& row) {
        if (RoleCharacter* own = Find(row.id())) own->CopyFrom(row);
    }
};
