// Coefficients by which rewards grow or shrink for a segment of the players.
#pragma once

#include "Implementary/Data/Static/Core/RowTable.h"
#include "Implementary/Data/Static/Growth/Coefficients.h"

class RewardK final : public Row<RewardK, SegmentRow> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, name, "Name");
    SEGMENT_COLUMNS();
    COLUMN(IntLists, content_progress, "ContentProgress");  // each: chapter, first and last level; empty: any
    COLUMN(IntList, resource_stock, "ResourceStock");       // least and most coins, then gems, then props
    COLUMN(int, economy_k_index, "EconomyKIndex");
    COLUMN(int, economy_k_range, "EconomyKRange");

public:
    bool judge_content_progress(int chapter, int level) const;
    bool judge_resource_stock(int coins, int gems, int props) const;
    int economy_value(int a, int b) const { return Between(a, b, economy_k_index_, economy_k_range_); }
};

class RewardKTbl final : public RowTable<RewardK> {
public:
    RewardKTbl();
    static RewardKTbl* SharedRewardKTbl();

    // The online table takes the place of the file.
    bool Load(const std::string& path) override { return ReplaceOnlineParam() || RowTable::Load(path); }

    const Rows& reward_k_tbl() const { return rows(); }
    const RewardK* reward_k(int id) const { return Find(id); }
    // The first that fits.
    const RewardK* FindRewardK(const Segment& player, int chapter, int level, int coins, int gems,
                               int props) const;
};
