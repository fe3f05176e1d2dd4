// Fits a size or a place to the window's width: `narrow` is for the narrowest window, `wide` for the width
// that layouts are drawn in.
#pragma once

#include <algorithm>

#include "engine/run/Stage.h"

inline float ForWidth(float narrow, float wide) {
    constexpr float kNarrowest = 960, kDrawn = 1580;
    const float width = std::clamp(Stage::Get().VisibleSize().x, kNarrowest, kDrawn);
    return narrow + (wide - narrow) * (width - kNarrowest) / (kDrawn - kNarrowest);
}
