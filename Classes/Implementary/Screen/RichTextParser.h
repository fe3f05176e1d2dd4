// One row of text in several looks, from a text with tags:
//
//     Earn [color=#ff0000 size=30]350[/] coins
//
// A tag changes what it names for the text up to the next closing tag, whose name doesn't matter. Tags nest.
//     size=30  font=fonts/num.ttf  color=#RRGGBB
//     stroke=#RRGGBBAA,WIDTH       shadow=#RRGGBBAA,X,Y,BLUR  (shadows are drawn sharp)
// Unknown words in a tag change nothing.
#pragma once

#include <string>
#include <vector>

#include "Core/Ids.h"
#include "engine/widgets/RichText.h"
#include "engine/widgets/Text.h"

class RichTextParser final : public RichText {
public:
    static Ref<RichTextParser> create(const std::string& markup, const std::string& font, int px,
                                      Color color);
    static Ref<RichTextParser> createEmpty(const std::string& font = "fonts/font_ui.ttf", int px = 24,
                                           Color color = kWhite);
    RichTextParser(const std::string& font, int px, Color color);
    // Shows `markup` in place of a layout's text and in its look: on one row, in the middle of its box.
    static void ShowIn(Text* place, const std::string& markup);

    void setFormattedText(const std::string& markup);
    void setFormattedText(EStringId id);
    void appendFormattedText(const std::string& markup);  // in the looks of the tags that are still open

    // Aligns the whole row in the widget's box.
    void setHorizontalAlignment(Text::Align across);
    void setVerticalAlignment(Text::Align down);
    void setAutoScaleEnabled(bool on);  // shrinks a row that the box has no room for; on at first
    bool isAutoScaleEnabled() const { return auto_scale_; }

protected:
    void OnSizeChanged(Vec2 old_size) override;

private:
    struct TextStyle {
        std::string font;
        int px;
        Color color, outline_color{}, shadow_color{};
        int outline = 0;
        Vec2 shadow_offset;
        bool has_shadow = false;
    };
    static void Change(TextStyle& style, const std::string& name, const char* value);
    void OpenTag(const std::string& tag);
    void CloseTag();
    void AddText(const std::string& text);
    void AlignRow();

    std::vector<TextStyle> styles_;  // the base style, then one for each open tag
    Text::Align across_ = Text::Align::Left, down_ = Text::Align::Top;
    bool auto_scale_ = true;
};
