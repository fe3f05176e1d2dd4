// The weights of the fields on the dials of kOvercomeDial events.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class Probability final : public Row<Probability> {
    COLUMN(int, id, "ID");
    COLUMN(int, probability, "Probability");  // weight within the group
    COLUMN(int, reward_pos, "RewardPos");
    COLUMN(int, num, "Num");
    COLUMN(int, group, "Group");  // level of the dial
};

class ProbabilityTbl final : public RowTable<Probability> {
public:
    ProbabilityTbl() : RowTable({.tag = "ProbabilityTbl"}) {}
    static ProbabilityTbl* SharedProbabilityTbl();

    const Probability* static_probability(int id) const { return Find(id); }
    const Rows& static_probabilitys() const { return rows(); }
    int static_probabilitys_size() const { return size(); }
    std::vector<const Probability*> static_level_probabilitys(int group) const;
    // Returns the running totals of the group's weights: 0 first, the sum of all last.
    IntList GetProbabilityNumArea(int group) const;
};
