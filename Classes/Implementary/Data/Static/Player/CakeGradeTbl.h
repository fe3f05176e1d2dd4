// The grades of the oven that bakes free cakes, from 1 without gaps.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class CakeGrade final : public Row<CakeGrade> {
    COLUMN(int, id, "ID");
    COLUMN(int, get, "Get");                          // cakes in a batch
    COLUMN(int, max, "Max");                          // cakes that can be kept
    COLUMN(int, reward_duration, "RewardDuration");   // seconds for a batch
    COLUMN(EGameEconomyId, economy_id, "EconomyID");  // the gems that this grade costs
};

class CakeGradeTbl final : public RowTable<CakeGrade> {
public:
    CakeGradeTbl() : RowTable({.tag = "CakeGradeTbl"}) {}
    static CakeGradeTbl* SharedCakeGradeTbl();

    const CakeGrade* cake_grade(int grade) const { return Find(grade); }
    int cake_grade_size() const { return size(); }
};
