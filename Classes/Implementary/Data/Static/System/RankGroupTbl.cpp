/*
 * Finds the reward bracket for a place in a ranking. `FindRankGroup()` searches the rows that
 * `GetRankGroups()` selects by ranking type and level.
 */
#include "Implementary/Data/Static/System/RankGroupTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(RankGroupTbl)

std::string RankGroup::range_str() const {
    const std::string start = std::to_string(range_start_);
    if (range_end_ == -1) return ">" + start;
    return range_start_ == range_end_ ? start : start + "-" + std::to_string(range_end_);
}

// If brackets overlap, the first in the order of the rows wins; null if none holds the place. With
// `kAnyGroup` the brackets of all levels compete.
const RankGroup* RankGroupTbl::FindRankGroup(ERankSubType type, int place, ERankGroup group) const {
    for (const RankGroup* bracket : GetRankGroups(type, group))
        if (bracket->is_in_range(place)) return bracket;
    return nullptr;
}

// The pointers refer to the table's own rows.
std::vector<const RankGroup*> RankGroupTbl::GetRankGroups(ERankSubType type, ERankGroup group) const {
    std::vector<const RankGroup*> brackets;
    for (const auto& [id, row] : rows())
        if (row->type() == type && row->is_match_group_type(group)) brackets.push_back(row);
    return brackets;
}
