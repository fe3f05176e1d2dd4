// How one group of texts of an offer or event is coloured.
#pragma once

#include "Implementary/Data/Static/Core/Cells.h"
#include "engine/base/Math.h"

struct FontStyle {
    // From a row's two columns: red, green, blue and alpha for each group, and for outlines their width too.
    // A group beyond the end of `colors` has no outline either.
    static FontStyle Of(const IntLists& colors, const IntLists& outlines, int group);

    Color color, outline_color;
    int outline_size = 2;
    bool has_color = false, has_outline = false;
};
