#include "Implementary/Data/Static/Growth/RewardKTbl.h"

#include <algorithm>

#include "engine/base/Log.h"

int RewardK::economy_value(int first, int second) const {
    if (economy_k_range_ <= 0) return 0;
    const int step = std::clamp(economy_k_index_, 0, economy_k_range_);
    return first + static_cast<int>(static_cast<float>(second - first) /
                                    static_cast<float>(economy_k_range_) * static_cast<float>(step));
}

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
