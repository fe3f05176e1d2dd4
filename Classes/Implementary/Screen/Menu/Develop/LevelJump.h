// Brings the player to any main level, also back to an earlier one. Replaces their save with a new one that
// has just reached the level.
#pragma once

namespace LevelJump {

// Jumps to `level`, with `wealth` coins and as many gems in the wallet. If `level` isn't the id of a main
// level, nothing changes, and a box says so.
void To(int level, int wealth);

}  // namespace LevelJump
