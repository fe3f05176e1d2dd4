// Draws names, avatars and avatar frames for simulated players.
#pragma once

#include <set>

namespace RivalIdentities {

// Returns the id of a name that is neither the player's own nor in `taken`, and adds it there. If all are
// taken, returns any name.
int GetRandomUserNameID(std::set<int>& taken);
// Returns the id of an avatar's picture. `rank_level` decides how often it's one that players have to win.
int GetRandomUserHeadIcon(int rank_level);
int GetRandomUserHeadFrameIcon();  // often RankingInfo::kNoFrame

}  // namespace RivalIdentities
