/*
 * Remembers the colour and outline that a text has when it first comes here, before a row's are
 * put on, so that a later row without them can bring them back.
 */
#include "Implementary/Screen/View/TextColours.h"

#include <algorithm>

#include "Implementary/Data/Static/System/FontStyle.h"

void TextColours::Wear(Text* text, const FontStyle& style) {
    if (!text) return;
    // Texts that are gone leave the list, which would otherwise keep growing.
    std::erase_if(own_, [](const Own& each) { return !each.text; });
    auto own = std::ranges::find(own_, text, [](const Own& each) { return each.text.get(); });
    if (own == own_.end())
        own = own_.insert(own, {text, text->TextColor(), text->OutlineColor(), text->OutlineWidth()});
    text->SetTextColor(style.has_color ? style.color : own->fill);
    if (style.has_outline)
        text->SetOutline(style.outline_color, static_cast<float>(style.outline_size));
    else
        text->SetOutline(own->line, own->line_width);
}
