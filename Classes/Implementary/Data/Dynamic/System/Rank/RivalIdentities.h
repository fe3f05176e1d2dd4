// Names, heads and frames for simulated players, drawn among those that exist.
#pragma once

#include <set>

namespace RivalIdentities {

// A text's id that is neither in `taken`, which it joins, nor the player's own; when all are, any.
int GetRandomUserNameID(std::set<int>& taken);
// A picture's id. The rank level weighs the heads of events against the plain ones.
int GetRandomUserHeadIcon(int rank_level);
int GetRandomUserHeadFrameIcon();  // often none

}  // namespace RivalIdentities
