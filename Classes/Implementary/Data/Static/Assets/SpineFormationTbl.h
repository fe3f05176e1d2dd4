// Slots of skeletons in which the game shows a picture of its own.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class SpineFormation final : public Row<SpineFormation> {
    COLUMN(int, id, "ID");
    COLUMN(int, type, "Type");
    COLUMN(std::string, slot, "Slot");
    COLUMN(std::string, attachment, "Attachment");
};

class SpineFormationTbl final : public RowTable<SpineFormation> {
public:
    SpineFormationTbl() : RowTable({.tag = "SpineFormationTbl"}) {}
    static SpineFormationTbl* SharedSpineFormationTbl();

    const SpineFormation* static_formation(int id) const { return Find(id); }
    const Rows& static_formations() const { return rows(); }
    // Appends the rows of the type.
    void GetSubTypeFormations(int type, std::vector<const SpineFormation*>& out) const {
        FindAll(&SpineFormation::type, type, out);
    }
};
