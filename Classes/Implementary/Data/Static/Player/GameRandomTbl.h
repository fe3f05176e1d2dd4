// Choices whose weights sink each time they are picked.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

// Rows of choices with weights, found by id or walked as a whole. A row holds only the numbers of
// the rule, and the table hands rows out as const, so a weight that has sunk must be kept by
// whoever does the picking.
class GameRandom final : public Row<GameRandom> {
    COLUMN(int, id, "ClassID");
    COLUMN(std::string, name, "Name");
    COLUMN(int, group, "Group");
    COLUMN(int, weight_min, "WeightMin");
    COLUMN(int, weight_max, "WeightMax");
    COLUMN(int, weight_consume, "WeightConsume");  // the weight that each pick takes off
    COLUMN(int, weight_default, "WeightDefault");
};

class GameRandomTbl final : public RowTable<GameRandom> {
public:
    // The key is named because the ids stand in ClassID, not in ID as in the tables that leave
    // `.key` out.
    GameRandomTbl() : RowTable({.tag = "GameRandomTbl", .key = "ClassID"}) {}
    static GameRandomTbl* SharedGameRandomTbl();

    const GameRandom* game_random(int id) const { return Find(id); }
    const Rows& game_random_tbl() const { return rows(); }
    int game_random_tbl_size() const { return size(); }
};
