// Colours texts as a table's row asks. Where the row names no colour, a text has that of its layout.
#pragma once

#include <vector>

#include "engine/widgets/Text.h"

struct FontStyle;

class TextColours {
public:
    void Wear(Text* text, const FontStyle& style);

private:
    struct Own {
        Weak<Text> text;
        Color fill, line;
        float line_width;
    };
    std::vector<Own> own_;
};
