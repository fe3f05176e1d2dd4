// Coefficients that make levels easier or harder for a segment of the players.
#pragma once

#include "Implementary/Data/Static/Core/RowTable.h"
#include "Implementary/Data/Static/Growth/LevelK.h"

class LevelKTbl final : public RowTable<LevelK> {
public:
    LevelKTbl() : RowTable({.tag = "LevelKTbl", .online_name = "level_k_tbl_online"}) {}
    static LevelKTbl* SharedLevelKTbl();

    bool Load(const std::string& path) override;
    bool ReplaceOnlineParam() override;  // does nothing while a developer tries the levels as the files say

    const Rows& level_k_tbl() const { return rows(); }
    const LevelK* level_k(int id) const { return Find(id); }
    const LevelK* FindLevelK(const Segment& player) const;  // the first that fits
};
