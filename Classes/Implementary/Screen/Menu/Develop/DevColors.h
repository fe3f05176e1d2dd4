// The colours by which rows of the developers' lists tell what is chosen, waits or can't be chosen. All of
// them are read on dark rows.
#pragma once

#include "engine/base/Math.h"

namespace DevColors {

inline constexpr Color kPlain{255, 255, 255, 255}, kChosen{255, 255, 0, 255}, kPending{255, 165, 0, 255},
    kClosed{255, 90, 90, 255};

}  // namespace DevColors
