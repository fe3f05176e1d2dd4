// The colours of texts in the developers' lists: plain, chosen, waiting, or not to be chosen. All are legible
// on dark rows.
#pragma once

#include "engine/base/Math.h"

namespace DevColors {

inline constexpr Color kPlain{255, 255, 255, 255}, kChosen{255, 255, 0, 255}, kPending{255, 165, 0, 255},
    kClosed{255, 90, 90, 255};

}  // namespace DevColors
