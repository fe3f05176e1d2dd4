// Sets text in type: measures it and draws it into pixels, in any script. Works without a graphics context.
#pragma once

#include <string>

#include "engine/base/Math.h"
#include "engine/render/Picture.h"

struct TextStyle {
    enum class Align : uint8_t { Start, Middle, End };

    std::string text;
    std::string font;  // a file of the resources, or the name of a font of the system
    float px = 30;
    Color color, outline_color, shadow_color{0, 0, 0, 0};
    float outline = 0;    // width around the glyphs, in units
    float underline = 0;  // its thickness, in units
    Vec2 shadow_offset;
    Vec2 area;  // lines wrap at its width; 0: free on that axis
    Align across = Align::Start, down = Align::Start;
    bool even = false;  // makes two to five lines about equally long, so that no word stands alone

    bool operator==(const TextStyle&) const = default;
};

struct TextMeasure {
    Vec2 natural;  // without wrapping
    Vec2 size;     // as wrapped
    int lines = 1;
    float line_height = 0;
};
TextMeasure MeasureText(const TextStyle& style);
// Where the next character would stand on its baseline, from the upper left corner of the lines, y downwards.
Vec2 EndOfText(const TextStyle& style);

struct TextImage {
    Pixels pixels;
    Rect box;  // in units, from the lower left corner of the text's own box; holds outline and shadow
};
// `scale` is the number of pixels for a unit.
TextImage DrawText(const TextStyle& style, float scale);

// The text without bytes that belong to no whole character.
std::string WholeCharacters(std::string_view text);
int CountCharacters(std::string_view text);

// Closes all fonts. They are opened again when needed.
void PurgeFonts();
