/*
 * Turns text with tags into a row of labels, each in one style. A stack of styles drives it: the
 * base style stays at the bottom, an opening tag pushes a changed copy of the top, a closing tag
 * pops it, and the text between tags takes the style on top. The stack outlives a call, so
 * appended text continues in the open tags, while setting a text starts from the base again. After
 * a change of text, size or alignment the whole row is scaled and placed anew.
 */
#include "Implementary/Screen/RichTextParser.h"

#include <algorithm>
#include <cstdio>
#include <sstream>

#include "Implementary/Data/Static/Core/GameStringTbl.h"

namespace {

Color FromRgba(unsigned rgba) {
    // The cast keeps the lowest eight bits of each shift: 0xff000080 gives 255, 0, 0 and an alpha
    // of 128.
    const auto byte = [rgba](int shift) { return static_cast<uint8_t>(rgba >> shift); };
    return {byte(24), byte(16), byte(8), byte(0)};
}

// The part of the spare room that goes before the row: the values 0, 1 and 2 give none, half and
// the whole of it.
float Share(Text::Align align) { return static_cast<float>(align) / 2; }

}  // namespace

RichTextParser::RichTextParser(const std::string& font, int px, Color color)
    : styles_{{.font = font, .px = px, .color = color}} {}

Ref<RichTextParser> RichTextParser::create(const std::string& markup, const std::string& font, int px,
                                           Color color) {
    auto text = createEmpty(font, px, color);
    text->setFormattedText(markup);
    return text;
}
Ref<RichTextParser> RichTextParser::createEmpty(const std::string& font, int px, Color color) {
    return Make<RichTextParser>(font, px, color);
}

void RichTextParser::ShowIn(Text* place, const std::string& markup) {
    constexpr const char* kName = "RichText_row";
    if (!place) return;
    auto* row = dynamic_cast<RichTextParser*>(place->Child(kName));
    if (!row) {
        // The look is copied only when the row is made. Later calls find the row by its name and
        // keep that look, even if the place has changed since.
        const auto made = createEmpty(place->Font(), static_cast<int>(place->Px()), place->TextColor());
        made->styles_.front().outline_color = place->OutlineColor();
        made->styles_.front().outline = static_cast<int>(place->OutlineWidth());
        made->SetName(kName);
        // Gives the row a box; without one AlignRow would neither centre nor shrink it.
        made->SetSize(place->Size());
        made->SetPosition(place->Size() / 2);
        made->setHorizontalAlignment(Text::Align::Center);
        made->setVerticalAlignment(Text::Align::Center);
        place->SetString("");
        place->AddChild(made);
        row = made.get();
    }
    row->setFormattedText(markup);
}

void RichTextParser::setFormattedText(const std::string& markup) {
    // Drops the styles of tags left open. The stack never has fewer than one style, so the second
    // argument is never needed as a filler.
    styles_.resize(1, styles_.front());
    while (Elements() > 0) Remove(Elements() - 1);
    appendFormattedText(markup);
}
void RichTextParser::setFormattedText(EStringId id) {
    setFormattedText(GameStringTbl::SharedGameStringTbl()->str(id));
}

void RichTextParser::appendFormattedText(const std::string& markup) {
    for (size_t at = 0; at < markup.size();) {
        const bool is_tag = markup[at] == '[';
        // A tag has to end on its own line. In "a[size=30]b", the text "a" ends at 1, the tag runs
        // from 1 to 9, and "b" ends at the size of the string, since no further bracket is found.
        const size_t end =
            is_tag ? markup.find_first_of("]\n", at) : std::min(markup.find('[', at), markup.size());
        if (!is_tag) {
            AddText(markup.substr(at, end - at));
            at = end;
        } else if (end == markup.npos || markup[end] == '\n') {
            ++at;  // a bracket that nobody closes isn't shown
        } else {
            const std::string tag = markup.substr(at + 1, end - at - 1);
            if (tag.starts_with('/'))
                CloseTag();
            else
                OpenTag(tag);
            at = end + 1;
        }
    }
    AlignRow();
}

void RichTextParser::CloseTag() {
    // The base style stays even if there are more closing tags than open ones, so styles_.back()
    // is valid everywhere.
    if (styles_.size() > 1) styles_.pop_back();
}

void RichTextParser::OpenTag(const std::string& tag) {
    // Starts from the style around the tag, so what the tag doesn't name is inherited. A tag that
    // changes nothing is pushed as well; otherwise its closing tag would pop the style of an outer
    // one.
    TextStyle style = styles_.back();
    std::istringstream words(tag);
    for (std::string word; std::getline(words, word, ' ');)
        if (const size_t equals = word.find('='); equals != word.npos)
            Change(style, word.substr(0, equals), word.c_str() + equals + 1);
    styles_.push_back(std::move(style));
}

void RichTextParser::Change(TextStyle& style, const std::string& name, const char* value) {
    unsigned color = 0;
    int width = 0, x = 0, y = 0, blur = 0;
    // "%*c" skips the number sign.
    if (name == "size") {
        if (std::sscanf(value, "%d", &width) == 1 && width > 0) style.px = width;
    } else if (name == "font") {
        style.font = value;
    } else if (name == "color") {
        // Colours of text have no alpha digits, so an opaque one is added: "#ff0000" is read as
        // 0xff0000 and becomes 0xff0000ff.
        if (std::sscanf(value, "%*c%x", &color) == 1) style.color = FromRgba(color << 8 | 0xff);
    } else if (name == "stroke") {
        // sscanf doesn't count the skipped sign, so a full stroke yields 2 and a full shadow 4.
        // With fewer parts the style stays as it was; a shadow needs its blur, too, although the
        // number isn't used.
        if (std::sscanf(value, "%*c%x,%d", &color, &width) < 2) return;
        style.outline_color = FromRgba(color);
        style.outline = width;
    } else if (name == "shadow") {
        if (std::sscanf(value, "%*c%x,%d,%d,%d", &color, &x, &y, &blur) < 4) return;
        style.shadow_color = FromRgba(color);
        style.shadow_offset = {static_cast<float>(x), static_cast<float>(y)};
        style.has_shadow = true;
    }
}

void RichTextParser::AddText(const std::string& text) {
    const TextStyle& style = styles_.back();
    auto label = Make<Text>(text, style.font, static_cast<float>(style.px));
    label->SetTextColor(style.color);
    label->SetOutline(style.outline_color, static_cast<float>(style.outline));
    if (style.has_shadow) label->SetShadow(style.shadow_color, style.shadow_offset);
    // AlignRow sets the lower left corner of each text, so the anchor has to be there.
    label->SetAnchor({});
    Push(Make<RichElement>(0, kWhite, 255, label));
}

void RichTextParser::AlignRow() {
    const Vec2 box = Size();
    if (box.x <= 0 && box.y <= 0) return;  // no box: the texts stay side by side, where RichText puts them
    Vec2 row;
    for (int i = 0; i < Elements(); ++i) {
        const Vec2 size = Element(i)->Shown()->Size();
        row = {row.x + size.x, std::max(row.y, size.y)};
    }
    float scale = 1;
    // A side of the box that is 0 sets no limit. A row of 400 x 50 in a box of 200 x 40 gets the
    // smaller of 0.5 and 0.8, so it's drawn at 200 x 25 and keeps its proportions.
    if (auto_scale_ && box.x > 0 && row.x > box.x) scale = box.x / row.x;
    if (auto_scale_ && box.y > 0 && row.y > box.y) scale = std::min(scale, box.y / row.y);

    // Texts of different sizes share their upper edge.
    float x = (box.x - row.x * scale) * Share(across_);
    // Heights count from the lower edge. With 25 of 40 used and a share of a half, the upper edge
    // is at 40 - 15 / 2 = 32.5. Without auto scale the spare room can be negative; a centred row
    // then sticks out equally on both sides.
    const float top = box.y - (box.y - row.y * scale) * Share(down_);
    for (int i = 0; i < Elements(); ++i) {
        Node* text = Element(i)->Shown();
        text->SetScale(scale);
        text->SetPosition(x, top - text->Size().y * scale);
        x += text->Size().x * scale;
    }
}

void RichTextParser::setHorizontalAlignment(Text::Align across) {
    across_ = across;
    AlignRow();
}
void RichTextParser::setVerticalAlignment(Text::Align down) {
    down_ = down;
    AlignRow();
}
void RichTextParser::setAutoScaleEnabled(bool on) {
    auto_scale_ = on;
    // AlignRow starts from a scale of 1, so switching off also undoes an earlier shrinking.
    AlignRow();
}
void RichTextParser::OnSizeChanged(Vec2 old_size) {
    // The base class goes first, so that the positions from AlignRow are the ones that remain.
    RichText::OnSizeChanged(old_size);
    AlignRow();
}
