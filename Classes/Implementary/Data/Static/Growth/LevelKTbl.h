// Coefficients by which levels are eased or hardened for a segment of the players.
#pragma once

#include "Implementary/Data/Static/Growth/LevelK.h"

class LevelKTbl {
public:
    static LevelKTbl* SharedLevelKTbl();

    // The first open row whose lists contain the values; an empty list contains any.
    const LevelK* FindLevelK(int platform, int area_group, int area_id, int attribution,
                             int revenue_label) const;
};
