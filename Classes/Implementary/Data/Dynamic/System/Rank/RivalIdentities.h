// Names, heads and frames for simulated players, drawn among those that exist.
#pragma once

#include <set>

namespace RivalIdentities {

// Returns the id of a name that is neither the player's own nor in `taken`, and adds it there. If all are
// taken, returns any name.
int GetRandomUserNameID(std::set<int>& taken);
// A picture's id. The rank level decides how often it's a head from an event, not a plain one.
int GetRandomUserHeadIcon(int rank_level);
int GetRandomUserHeadFrameIcon();  // often RankingInfo::kNoFrame

}  // namespace RivalIdentities
