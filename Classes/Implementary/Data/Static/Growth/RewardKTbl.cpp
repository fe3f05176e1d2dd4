#include "Implementary/Data/Static/Growth/RewardKTbl.h"

#include "engine/base/Log.h"

RewardKTbl* RewardKTbl::SharedRewardKTbl() {
    static RewardKTbl table;
    return &table;
}

const RewardK* RewardKTbl::FindRewardK(int platform, int area_group, int area_id, int attribution,
                                       int revenue_label, int chapter, int level, int coins, int gems,
                                       int props) const {
    NOT_BUILT("coefficients of rewards");
    return nullptr;
}
