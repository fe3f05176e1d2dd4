#include "Implementary/Data/Static/Growth/LevelKTbl.h"

#include "engine/base/Log.h"

LevelKTbl* LevelKTbl::SharedLevelKTbl() {
    static LevelKTbl table;
    return &table;
}

const LevelK* LevelKTbl::FindLevelK(int platform, int area_group, int area_id, int attribution,
                                    int revenue_label) const {
    NOT_BUILT("coefficients of levels");
    return nullptr;
}
