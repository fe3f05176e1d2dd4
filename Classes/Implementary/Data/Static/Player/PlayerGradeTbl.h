// The player's levels, from 1 without gaps.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class PlayerGrade final : public Row<PlayerGrade> {
    COLUMN(int, id, "ID");
    COLUMN(int, exp, "Exp");                          // to gain within this level
    COLUMN(EGameEconomyId, economy_id, "EconomyID");  // the reward for reaching the level
};

class PlayerGradeTbl final : public RowTable<PlayerGrade> {
public:
    PlayerGradeTbl() : RowTable({.tag = "PlayerGradeTbl"}) {}
    static PlayerGradeTbl* SharedPlayerGradeTbl();

    const PlayerGrade* player_grade(int level) const { return Find(level); }
    int player_grade_size() const { return size(); }
};
