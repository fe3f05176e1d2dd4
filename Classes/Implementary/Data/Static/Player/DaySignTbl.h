// The seven days of the sign-in.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class DaySign final : public Row<DaySign> {
    COLUMN(int, id, "ID");
    COLUMN(EStringId, name_id, "NameID");
    COLUMN(int, reward_id, "RewardID");
};

// Rows are found by their ID column, so a day is the ID from the data and not a position in the
// table.
class DaySignTbl final : public RowTable<DaySign> {
public:
    // Sets just a tag, unlike the level and map tables, which also name an online parameter.
    DaySignTbl() : RowTable({.tag = "DaySignTbl"}) {}
    static DaySignTbl* SharedDaysSignTbl();

    const DaySign* day_sign(int day) const { return Find(day); }
    const Rows& days_sign() const { return rows(); }
    int days_sign_size() const { return size(); }
};
