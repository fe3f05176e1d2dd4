// Names, heads and frames for simulated players, drawn among those that exist.
#pragma once

#include <set>

namespace RivalIdentities {

// The id of a name that is neither in `taken`, to which it's added, nor the player's own. If all are taken,
// any name.
int GetRandomUserNameID(std::set<int>& taken);
// A picture's id. The rank level decides how often it's a head from an event, not a plain one.
int GetRandomUserHeadIcon(int rank_level);
int GetRandomUserHeadFrameIcon();  // often RankingInfo::kNoFrame

}  // namespace RivalIdentities
