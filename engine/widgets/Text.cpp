#include "engine/widgets/Text.h"

#include "engine/render/Painter.h"
#include "engine/run/Stage.h"

Text::Text() { Changed(); }

Text::Text(std::string text, const std::string& font, float px)
    : text_(std::move(text)), font_(font), px_(px) {
    Changed();
}

TextStyle Text::Style() const {
    return {.text = Shown(),
            .font = font_,
            .px = px_,
            .color = ShownColor(),
            .outline_color = outline_color_,
            .shadow_color = shadow_color_,
            .outline = outline_width_,
            .shadow_offset = shadow_offset_,
            .area = area_,
            .across = static_cast<TextStyle::Align>(across_),
            .down = static_cast<TextStyle::Align>(down_)};
}

const TextMeasure& Text::Measure() const {
    if (!measure_) measure_ = MeasureText(Style());
    return *measure_;
}

void Text::Changed() {
    measure_.reset();
    Repaint();
    Vec2 size = area_;
    if (size.x <= 0) size.x = Measure().size.x;
    if (size.y <= 0) size.y = Measure().size.y;
    Widget::SetSize(size);
}

void Text::Repaint() {
    painted_ = false;
    picture_ = nullptr;
}

void Text::SetString(std::string text) {
    if (text == text_) return;
    text_ = std::move(text);
    Changed();
}

void Text::SetFont(const std::string& file_or_system_name) {
    if (file_or_system_name == font_) return;
    font_ = file_or_system_name;
    Changed();
}

void Text::SetPx(float px) {
    if (px == px_) return;
    px_ = px;
    Changed();
}

void Text::SetTextColor(Color color) {
    if (color == text_color_) return;
    text_color_ = color;
    Repaint();
}

void Text::SetOutline(Color color, float width) {
    if (color == outline_color_ && width == outline_width_) return;
    outline_color_ = color;
    outline_width_ = width;
    Repaint();
}

void Text::SetShadow(Color color, Vec2 offset) {
    if (color == shadow_color_ && offset == shadow_offset_) return;
    shadow_color_ = color;
    shadow_offset_ = offset;
    Repaint();
}

void Text::SetAlign(Align across, Align down) {
    if (across == across_ && down == down_) return;
    across_ = across;
    down_ = down;
    Repaint();
}

void Text::SetArea(Vec2 area) {
    if (area == area_) return;
    area_ = area;
    Changed();
}

void Text::SetSize(Vec2 size) { SetArea(size); }

Vec2 Text::NaturalSize() const { return Measure().natural; }
int Text::Lines() const { return Measure().lines; }
float Text::LineHeight() const { return Measure().line_height; }

void Text::MakePicture(float scale) {
    painted_ = true;
    picture_scale_ = scale;
    const TextImage image = DrawText(Style(), scale);
    picture_ = image.pixels.Empty() ? nullptr : Picture::FromPixels(image.pixels);
    picture_box_ = image.box;
}

void Text::Draw(Painter& painter, const Transform& world, float opacity) {
    const float scale = Stage::Get().ViewScale();
    if (!painted_) MakePicture(scale);
    if (picture_) painter.Quad(picture_, picture_box_, world, Tint(), opacity, {}, Program());
}

void Text::CopyFrom(const Node& from) {
    const auto& text = static_cast<const Text&>(from);
    text_ = text.text_;
    font_ = text.font_;
    px_ = text.px_;
    outline_width_ = text.outline_width_;
    text_color_ = text.text_color_;
    outline_color_ = text.outline_color_;
    shadow_color_ = text.shadow_color_;
    shadow_offset_ = text.shadow_offset_;
    area_ = text.area_;
    across_ = text.across_;
    down_ = text.down_;
    Widget::CopyFrom(from);
    Changed();
}
