/*
 * Places a value among a minigame's stages by binary search, so `objectives_` has to be ascending.
 */
#include "Implementary/Data/Static/Player/StaticMinigameTbl.h"

#include <algorithm>

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticMinigameTbl)

int StaticMinigame::objective_index(int value) const {
    // For objectives 10, 20 and 30, 9 gives -1 and 20 gives 1.
    return static_cast<int>(std::ranges::upper_bound(objectives_, value) - objectives_.begin()) - 1;
}

int StaticMinigame::objective_pre_index(int value) const {
    if (objectives_.empty()) return -1;
    // For the same objectives 20 gives 1 and 21 gives 2, but 31 gives 3, one past the last stage.
    return static_cast<int>(std::ranges::lower_bound(objectives_, value) - objectives_.begin());
}
