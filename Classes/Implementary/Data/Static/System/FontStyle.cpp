#include "Implementary/Data/Static/System/FontStyle.h"

namespace {

// False: the group has no colour, and `color` stays white.
bool ReadColor(const IntLists& colors, int group, Color& color) {
    if (group < 0 || group >= std::ssize(colors) || colors[group].size() < 2) return false;
    IntList parts = colors[group];
    parts.resize(4, 255);
    const auto part = [&](size_t index) { return static_cast<uint8_t>(parts[index]); };
    color = {part(0), part(1), part(2), part(3)};
    return true;
}

}  // namespace

FontStyle FontStyle::Of(const IntLists& colors, const IntLists& outlines, int group) {
    FontStyle style;
    style.has_color = ReadColor(colors, group, style.color);
    style.has_outline = group < std::ssize(colors) && ReadColor(outlines, group, style.outline_color);
    if (style.has_outline && outlines[group].size() > 4) style.outline_size = outlines[group][4];
    return style;
}
