// Brings the player to any main level, also back to an earlier one: the old save goes, and one that has just
// come so far takes its place.
#pragma once

namespace LevelJump {

// The wallet holds `wealth` coins and as many gems. Another id changes nothing, and a box says so.
void To(int level, int wealth);

}  // namespace LevelJump
