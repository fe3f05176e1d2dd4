// The levels of the endless chapters, each with the grade at which it is played. A chapter's rows stand
// together.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class LevelsEndless final : public Row<LevelsEndless> {
    COLUMN(int, id, "ID");
    COLUMN(int, chapter_id, "ChapterID");
    COLUMN(int, level_id, "LevelID");        // the level's number in the chapter
    COLUMN(int, level_index, "LevelIndex");  // the grade to play
    COLUMN(int, sub_type, "SubType");        // levels of sub-types 1, 2 and 3 follow each other in turn
    COLUMN(int, is_open, "IsOpen");
    COLUMN(int, level_score, "LevelScore");

public:
    static constexpr int kSubTypes = 3;

    bool is_of_party() const { return id_ >= 10000; }
};

class LevelsEndlessTbl final : public RowTable<LevelsEndless> {
public:
    LevelsEndlessTbl() : RowTable({.tag = "LevelsEndlessTbl", .online_name = "levels_endless_tbl_online"}) {}
    static LevelsEndlessTbl* SharedLevelsEndlessTbl();

    const LevelsEndless* levels_endless(int id) const { return Find(id); }
    const Rows& levels_endless_tbl() const { return rows(); }
};
