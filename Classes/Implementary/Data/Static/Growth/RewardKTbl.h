// Coefficients by which rewards are eased or hardened for a segment of the players.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"

class RewardK final : public Row<RewardK> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, name, "Name");
    COLUMN(int, economy_k_index, "EconomyKIndex");  // this segment's step on the way between the ends
    COLUMN(int, economy_k_range, "EconomyKRange");  // the number of steps

public:
    int economy_value(int first, int second) const;
};

class RewardKTbl {
public:
    static RewardKTbl* SharedRewardKTbl();

    // The first open row whose lists contain the values; an empty list contains any.
    const RewardK* FindRewardK(int platform, int area_group, int area_id, int attribution, int revenue_label,
                               int chapter, int level, int coins, int gems, int props) const;
};
