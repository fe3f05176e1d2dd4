// Coefficients by which rewards are eased or hardened for a segment of the players.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"

class RewardK final : public Row<RewardK> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, name, "Name");
};

class RewardKTbl {
public:
    static RewardKTbl* SharedRewardKTbl();

    // The first open row whose lists contain the values; an empty list contains any.
    const RewardK* FindRewardK(int platform, int area_group, int area_id, int attribution, int revenue_label,
                               int chapter, int level, int coins, int gems, int props) const;
};
