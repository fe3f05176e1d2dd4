/*
 * Shows a string through two cached results: a measure, which gives the widget its size, and a
 * picture, which is drawn. Setters that affect the layout go through Changed(), which drops both
 * and sets the size at once, while setters for looks drop only the picture. Draw() makes a missing
 * picture at a scale that suits the screen. Both results are made from the virtual Style(), so a
 * subclass can show something other than the stored string.
 */
#include "engine/widgets/Text.h"

#include "engine/render/Painter.h"
#include "engine/run/Stage.h"

namespace {

// Sets a field. Returns false if nothing changed: code may set texts in every frame, and only a change costs
// anything.
template <class T>
bool Change(T& field, T value) {
    if (field == value) return false;
    field = std::move(value);
    return true;
}

}  // namespace

// During construction this reaches Text's own Style(), not an override. A subclass whose style
// differs from the start has to call Changed() itself.
Text::Text() { Changed(); }

Text::Text(std::string text, const std::string& font, float px)
    : text_(std::move(text)), font_(font), px_(px), designed_px_(px) {
    Changed();
}

TextStyle Text::Style() const {
    return {.text = text_,
            .font = font_,
            .px = px_,
            .color = text_color_,
            .outline_color = outline_color_,
            .shadow_color = shadow_color_,
            .outline = outline_width_,
            .underline = underline_,
            .shadow_offset = shadow_offset_,
            .area = area_,
            .across = static_cast<TextStyle::Align>(across_),
            .down = static_cast<TextStyle::Align>(down_),
            .even = even_};
}

const TextMeasure& Text::Measure() const {
    if (!measure_) measure_ = MeasureText(Style());
    return *measure_;
}

// Each axis is decided alone: an area of {200, 0} gives a width of 200 and a measured height. The
// size is set through Widget, since Text::SetSize() would turn the measured size into a fixed area
// and come back here.
void Text::Changed() {
    measure_.reset();
    drawn_ = nullptr;
    Vec2 size = area_;
    if (size.x <= 0) size.x = Measure().size.x;
    if (size.y <= 0) size.y = Measure().size.y;
    Widget::SetSize(size);
}

void Text::Refill() {
    // After SetPx(30) and ShrinkTo(22), a new string is laid out at 30 again, so whoever shrinks
    // the text has to do so after each such change.
    px_ = designed_px_;
    Changed();
}

void Text::SetString(std::string text) {
    if (Change(text_, std::move(text))) Refill();
}
void Text::SetFont(const std::string& file_or_system_name) {
    if (Change(font_, file_or_system_name)) Refill();
}
void Text::SetPx(float px) {
    ShrinkTo(px);
    // Taken from px_ after clamping, so SetPx(0.5) stores 1 in both. It is set even if px_ stays
    // the same: SetPx(22) after ShrinkTo(22) makes 22 the designed size.
    designed_px_ = px_;
}
void Text::ShrinkTo(float px) {
    constexpr float kTallest = 1000;  // beyond any screen
    if (Change(px_, std::clamp(px, 1.f, kTallest))) Changed();
}
void Text::SetArea(Vec2 area) {
    if (Change(area_, area)) Refill();
}

void Text::SetTextColor(Color color) {
    if (Change(text_color_, color)) drawn_ = nullptr;
}
void Text::SetOutline(Color color, float width) {
    // A single | on purpose, here and in the setters below: with || a changed first field would
    // keep the second from being set.
    if (Change(outline_color_, color) | Change(outline_width_, width)) drawn_ = nullptr;
}
void Text::SetShadow(Color color, Vec2 offset) {
    if (Change(shadow_color_, color) | Change(shadow_offset_, offset)) drawn_ = nullptr;
}
void Text::SetUnderline(float width) {
    if (Change(underline_, width)) drawn_ = nullptr;
}
void Text::SetAlign(Align across, Align down) {
    if (Change(across_, across) | Change(down_, down)) drawn_ = nullptr;
}

void Text::SetEven(bool even) {
    if (Change(even_, even)) drawn_ = nullptr;
}

void Text::SetSize(Vec2 size) { SetArea(size); }

Vec2 Text::NaturalSize() const { return Measure().natural; }
int Text::Lines() const { return Measure().lines; }
float Text::LineHeight() const { return Measure().line_height; }

// Glyphs are drawn at the size in which they appear, so that they are crisp. While that size changes, as in
// a menu that opens, the earlier picture is stretched.
void Text::ChoosePicture(float scale) {
    const float stage = Stage::Get().ViewScale();
    const bool settled = std::abs(scale - last_scale_) <= 0.0001f * scale;
    last_scale_ = scale;
    // The limits bound the picture's size: with a stage scale of 2, text shown at 20 pixels a unit
    // gets a picture at 8, which is stretched.
    const float wanted = settled ? std::clamp(scale, stage / 4, stage * 4) : stage;
    // A first frame always counts as unsettled and uses the stage's scale. With a stage scale of 2
    // and text at half size, the first picture has scale 2, and the next frame, now settled at 1,
    // replaces it.
    if (drawn_ && (!settled || std::abs(drawn_->scale - wanted) <= 0.02f * wanted)) return;
    drawn_ = TextPicture::Of(Style(), wanted);
}

void Text::Draw(Painter& painter, const Transform& world, float opacity) {
    if (!HasGraphics()) return painter.Quad(nullptr, {0, 0, Size().x, Size().y}, world, Tint(), opacity);
    const Stage& stage = Stage::Get();
    // The square root of the area's growth, which rotation doesn't change: stretching by 2 across
    // and 0.5 down gives 1.
    const float grown = std::sqrt(std::abs(world.a * world.d - world.b * world.c));
    if (grown == 0) return;
    ChoosePicture(grown * stage.ViewScale());
    if (!drawn_->picture) return;

    Transform place = world;
    if (world.b == 0 && world.c == 0) {
        // Moves the text a little, so that its pixels fall on those of the surface.
        const Vec2 corner = world * drawn_->box.Origin() * stage.ViewScale() + stage.ViewOffset();
        // With a view scale of 2, a corner at pixel 10.4 moves by -0.4 pixels, which is -0.2
        // units.
        place.tx += (std::round(corner.x) - corner.x) / stage.ViewScale();
        place.ty += (std::round(corner.y) - corner.y) / stage.ViewScale();
    }
    painter.Quad(drawn_->picture, drawn_->box, place, Tint(), opacity, {}, Program());
}

void Text::CopyFrom(const Node& from) {
    Widget::CopyFrom(from);  // first, since it sets the area to the size
    const auto& text = static_cast<const Text&>(from);
    text_ = text.text_;
    font_ = text.font_;
    px_ = text.px_;
    designed_px_ = text.designed_px_;
    outline_width_ = text.outline_width_;
    underline_ = text.underline_;
    text_color_ = text.text_color_;
    outline_color_ = text.outline_color_;
    shadow_color_ = text.shadow_color_;
    shadow_offset_ = text.shadow_offset_;
    area_ = text.area_;
    across_ = text.across_;
    down_ = text.down_;
    even_ = text.even_;
    // The caches were made from the fields copied above, so they stay valid, and the copy needs no
    // Changed().
    measure_ = text.measure_;
    drawn_ = text.drawn_;
}
