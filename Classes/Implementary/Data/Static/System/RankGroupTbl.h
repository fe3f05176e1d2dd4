// The brackets of places in a ranking, for each rank level, with their rewards.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

using ERankSubType = int;
using ERankGroup = int;  // a rank level; 0 is the top, and higher numbers are lower levels

class RankGroup final : public Row<RankGroup> {
    COLUMN(int, id, "ID");
    COLUMN(ERankSubType, type, "Type");
    COLUMN(ERankGroup, group_type, "GroupType");
    COLUMN(int, range_start, "RangeStart");
    COLUMN(int, range_end, "RangeEnd");  // -1: all further places
    COLUMN(int, reward_id, "RewardID");

public:
    static constexpr ERankSubType kContests = 1;
    static constexpr ERankGroup kAnyGroup = -1;

    bool is_match_group_type(ERankGroup group) const { return group == kAnyGroup || group == group_type_; }
    bool is_in_range(int place) const {
        return place >= range_start_ && (range_end_ == -1 || place <= range_end_);
    }
    std::string range_str() const;  // "7", "4-10", ">30"
};

class RankGroupTbl final : public RowTable<RankGroup> {
public:
    RankGroupTbl() : RowTable({.tag = "RankGroupTbl"}) {}
    static RankGroupTbl* SharedRankGroupTbl();

    const RankGroup* rank_group(int id) const { return Find(id); }
    const Rows& rank_group_tbl() const { return rows(); }
    int rank_group_tbl_size() const { return size(); }
    const RankGroup* FindRankGroup(ERankSubType type, int place, ERankGroup group) const;
    std::vector<const RankGroup*> GetRankGroups(ERankSubType type,
                                                ERankGroup group = RankGroup::kAnyGroup) const;
};
