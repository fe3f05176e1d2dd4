// The grades of the piggy bank, from 1 without gaps.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class PiggyGrade final : public Row<PiggyGrade> {
    COLUMN(int, id, "ID");
    COLUMN(int, purchase_id, "PurchaseId");  // breaks the bank; this purchase's gems are the bank's capacity
    COLUMN(int, level_gem, "LevelGem");      // added by each level won
    COLUMN(int, limit_gem, "LimitGem");      // gems from which the bank can be broken
};

class PiggyGradeTbl final : public RowTable<PiggyGrade> {
public:
    PiggyGradeTbl() : RowTable({.tag = "PiggyGradeTbl", .loads_once = true}) {}
    static PiggyGradeTbl* SharedPiggyGradeTbl();

    const PiggyGrade* piggy_grade(int grade) const { return Find(grade); }
    const Rows& piggy_grade_tbl() const { return rows(); }
    int GetPiggyGradeMax() const { return size(); }
};
