#include "engine/widgets/TextLayout.h"

#include "engine/base/Leaks.h"
#include "engine/widgets/TextFonts.h"
#include "engine/widgets/TextInk.h"

namespace {

constexpr float kLongestSide = 4000;  // pixels of a drawn text

// Chinese and Japanese share characters, but draw them differently. Only Japanese texts have kana.
const char* LanguageOf(std::string_view text) {
    bool han = false;
    for (const char* at = text.data(); at < text.data() + text.size(); at = g_utf8_next_char(at)) {
        const gunichar c = g_utf8_get_char(at);
        if (c >= 0x3040 && c <= 0x30ff) return "ja";
        han |= c >= 0x3400 && c <= 0x9fff;
    }
    return han ? "zh-cn" : nullptr;
}

// Chinese lines may end anywhere. This keeps a number with what it counts, and an ordinal with its sign:
// "第3关". With `clauses`, lines end only after a full stop or a comma.
std::string WithChineseKept(const std::string& text, bool clauses) {
    constexpr char kJoiner[] = "\u2060";
    constexpr gunichar kOrdinal = 0x7b2c;
    const auto is_digit = [](gunichar c) { return c < 128 && g_ascii_isdigit(c); };
    const auto is_han = [](gunichar c) { return c >= 0x3400 && c <= 0x9fff; };
    const auto is_whole = [&](gunichar c) { return is_han(c) || is_digit(c); };
    std::string kept;
    gunichar last = 0;
    for (const char *at = text.data(), *next; *at; at = next) {
        next = g_utf8_next_char(at);
        const gunichar now = g_utf8_get_char(at);
        if ((is_digit(last) && is_han(now)) || (last == kOrdinal && is_digit(now)) ||
            (clauses && is_whole(last) && is_whole(now)))
            kept += kJoiner;
        kept.append(at, static_cast<size_t>(next - at));
        last = now;
    }
    return kept;
}

// A text set in lines. Each line has the height and baseline of the text's own font, whatever scripts are in
// it.
class Lines {
public:
    Lines(const TextStyle& style, float width);

    Vec2 Size() const { return {width_, height_ * static_cast<float>(Count())}; }
    int Count() const { return pango_layout_get_line_count(layout_.get()); }

    // Ink() and End() count from the upper left corner, y downwards.
    Rect Ink() const;  // the box around all that is painted
    Vec2 End() const;  // where the next character would stand on its baseline
    void Paint(cairo_t* cairo) const;

private:
    void EndWithClauses(const std::string& text);
    void EvenOut();
    // Calls `run` with each line, its start on the baseline and its width.
    template <class Run>
    void Each(Run run) const;

    OwnedLayout layout_;
    float zoom_;  // the text's size, divided by TextFonts::kSize
    float unit_;  // length of a Pango unit, in which `layout_` measures
    float width_ = 0, height_ = 0, ascent_ = 0;
    float spare_ = 0;                 // width that the lines were made narrower by
    float across_ = 0;                // where the lines stand in `spare_`, as a share
    float underline_ = 0, drop_ = 0;  // thickness, and how far below the baseline
};

Lines::Lines(const TextStyle& style, float width)
    : layout_(TextFonts::Get().NewLayout()),
      zoom_(style.px / TextFonts::kSize),
      unit_(zoom_ / PANGO_SCALE),
      across_(static_cast<float>(style.across) / 2),
      underline_(style.underline),
      drop_(style.px / 10) {
    const KeptMemory kept;  // fonts that are opened for new letters are no leak
    PangoLayout* layout = layout_.get();
    const Face& face = TextFonts::Get().Find(style.font);
    height_ = face.height * style.px;
    ascent_ = face.ascent * style.px;

    std::string text = WholeCharacters(style.text);
    const char* language = LanguageOf(text);
    if (language && width > 0) text = WithChineseKept(text, false);
    pango_layout_set_text(layout, text.data(), static_cast<int>(text.size()));
    pango_layout_set_font_description(layout, face.description.get());
    if (language) {
        PangoAttrList* attributes = pango_attr_list_new();
        pango_attr_list_insert(attributes, pango_attr_language_new(pango_language_from_string(language)));
        pango_layout_set_attributes(layout, attributes);
        pango_attr_list_unref(attributes);
    }
    if (width > 0) {
        // The tenth forgives rounding: a text fits the width that was measured for it.
        pango_layout_set_width(layout, static_cast<int>((width + 0.1f) / unit_));
        pango_layout_set_wrap(layout, PANGO_WRAP_WORD_CHAR);
        if (style.even && language) EndWithClauses(text);
        if (style.even) EvenOut();
    }
    static constexpr PangoAlignment kAlignments[] = {PANGO_ALIGN_LEFT, PANGO_ALIGN_CENTER, PANGO_ALIGN_RIGHT};
    pango_layout_set_alignment(layout, kAlignments[static_cast<size_t>(style.across)]);

    // A line that begins with a Chinese character would lift or lower the other scripts in it.
    for (GSList* line = pango_layout_get_lines(layout); line; line = line->next)
        for (GSList* run = static_cast<PangoLayoutLine*>(line->data)->runs; run; run = run->next)
            static_cast<PangoGlyphItem*>(run->data)->y_offset = 0;

    int units = 0;
    pango_layout_get_size(layout, &units, nullptr);
    width_ = static_cast<float>(units) * unit_;
}

// Makes each line of a Chinese text one or several whole clauses, if that takes no further line.
void Lines::EndWithClauses(const std::string& text) {
    PangoLayout* layout = layout_.get();
    const int count = Count(), width = pango_layout_get_width(layout);
    if (count < 2 || count > 5) return;
    const auto set = [&](const std::string& words) {
        pango_layout_set_text(layout, words.data(), static_cast<int>(words.size()));
    };
    pango_layout_set_wrap(layout, PANGO_WRAP_WORD);
    set(WithChineseKept(text, true));
    int longest = 0;
    pango_layout_get_size(layout, &longest, nullptr);
    if (Count() > count || longest > width) set(text);
    pango_layout_set_wrap(layout, PANGO_WRAP_WORD_CHAR);
}

// Finds the least width in which the text takes no further line.
void Lines::EvenOut() {
    PangoLayout* layout = layout_.get();
    const int count = Count(), whole = pango_layout_get_width(layout);
    if (count < 2 || count > 5) return;
    const auto fits = [&](int width) {
        pango_layout_set_width(layout, width);
        int longest = 0;
        pango_layout_get_size(layout, &longest, nullptr);
        return Count() <= count && longest <= width;
    };
    // Words stay whole, unless one is longer than the area itself.
    pango_layout_set_wrap(layout, PANGO_WRAP_WORD);
    int least = whole;
    if (fits(whole))
        for (int step = whole / 4; step > whole / 100; step /= 2)
            if (fits(least - step)) least -= step;
    pango_layout_set_wrap(layout, PANGO_WRAP_WORD_CHAR);
    pango_layout_set_width(layout, least);
    spare_ = static_cast<float>(whole - least) * unit_;
}

template <class Run>
void Lines::Each(Run run) const {
    PangoLayoutIter* at = pango_layout_get_iter(layout_.get());
    float baseline = ascent_;
    do {
        PangoRectangle logical;
        pango_layout_iter_get_line_extents(at, nullptr, &logical);
        PangoLayoutLine* line = pango_layout_iter_get_line_readonly(at);
        // Arabic starts at the right.
        const float left = spare_ * (line->resolved_dir == PANGO_DIRECTION_RTL ? 1 - across_ : across_);
        run(line, Vec2{left + static_cast<float>(logical.x) * unit_, baseline},
            static_cast<float>(logical.width) * unit_);
        baseline += height_;
    } while (pango_layout_iter_next_line(at));
    pango_layout_iter_free(at);
}

Rect Lines::Ink() const {
    std::optional<Rect> all;
    Each([&](PangoLayoutLine* line, Vec2 start, float width) {
        PangoRectangle ink;
        pango_layout_line_get_extents(line, &ink, nullptr);
        if (ink.width <= 0 || ink.height <= 0) return;
        const auto units = [this](int length) { return static_cast<float>(length) * unit_; };
        Rect box{start.x + units(ink.x), start.y + units(ink.y), units(ink.width), units(ink.height)};
        if (underline_ > 0) box = box.With({start.x, start.y + drop_, width, underline_});
        all = all ? all->With(box) : box;
    });
    return all.value_or(Rect{});
}

Vec2 Lines::End() const {
    Vec2 end;
    Each([&](PangoLayoutLine* line, Vec2 start, float width) {
        end = {start.x + (line->resolved_dir == PANGO_DIRECTION_RTL ? 0 : width), start.y};
    });
    return end;
}

void Lines::Paint(cairo_t* cairo) const {
    cairo_scale(cairo, zoom_, zoom_);
    Each([&](PangoLayoutLine* line, Vec2 start, float width) {
        cairo_move_to(cairo, start.x / zoom_, start.y / zoom_);
        pango_cairo_show_layout_line(cairo, line);
        if (underline_ <= 0) return;
        cairo_rectangle(cairo, start.x / zoom_, (start.y + drop_) / zoom_, width / zoom_, underline_ / zoom_);
        cairo_fill(cairo);
    });
}

}  // namespace

std::string WholeCharacters(std::string_view text) {
    std::string whole;
    whole.reserve(text.size());
    while (!text.empty()) {
        const char* end = nullptr;
        g_utf8_validate(text.data(), static_cast<gssize>(text.size()), &end);
        whole.append(text.data(), end);
        text.remove_prefix(static_cast<size_t>(end - text.data()));
        if (!text.empty()) text.remove_prefix(1);  // a byte that belongs to no character
    }
    return whole;
}

int CountCharacters(std::string_view text) {
    const auto starts = [](char c) { return (static_cast<unsigned char>(c) & 0xc0) != 0x80; };
    return static_cast<int>(std::count_if(text.begin(), text.end(), starts));
}

TextMeasure MeasureText(const TextStyle& style) {
    const Face& face = TextFonts::Get().Find(style.font);
    const float height = face.height * style.px;
    // For a font of the system, the line height is the font size.
    TextMeasure measure{{0, height}, {0, height}, 1, face.is_file ? height : style.px};
    if (style.text.empty()) return measure;  // every text begins empty when a layout is built

    const Lines natural(style, 0);
    measure.natural = measure.size = natural.Size();
    measure.lines = natural.Count();
    if (style.area.x > 0 && measure.natural.x > style.area.x) {
        const Lines wrapped(style, style.area.x);
        measure.size = wrapped.Size();
        measure.lines = wrapped.Count();
    }
    return measure;
}

Vec2 EndOfText(const TextStyle& style) { return Lines(style, style.area.x).End(); }

TextImage DrawText(const TextStyle& style, float scale) {
    const Lines lines(style, style.area.x);
    const float own = lines.Size().y, height = style.area.y > 0 ? style.area.y : own;
    const float down = (height - own) * static_cast<float>(style.down) / 2;

    const Rect ink = lines.Ink();
    if (ink.w <= 0) return {};
    const float outline = std::clamp(style.outline, 0.f, style.px);
    const Vec2 shadow = style.shadow_color.a > 0 ? style.shadow_offset : Vec2{};
    // A text longer than any texture is drawn coarser and stretched.
    const float longest = std::max(ink.w + std::abs(shadow.x), ink.h + std::abs(shadow.y)) + 2 * outline;
    scale = std::min(scale, kLongestSide / longest);

    // The picture's edges, in whole pixels from the box's lower left corner.
    const float pad = outline + 2 / scale;  // glyphs may reach a little beyond their reported size
    const int x0 = static_cast<int>(std::floor((ink.x - pad + std::min(0.f, shadow.x)) * scale));
    const int x1 = static_cast<int>(std::ceil((ink.Right() + pad + std::max(0.f, shadow.x)) * scale));
    const float from_below = height - down;
    const int y0 =
        static_cast<int>(std::floor((from_below - ink.Top() - pad + std::min(0.f, shadow.y)) * scale));
    const int y1 = static_cast<int>(std::ceil((from_below - ink.y + pad + std::max(0.f, shadow.y)) * scale));

    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, x1 - x0, y1 - y0);
    cairo_t* cairo = cairo_create(surface);
    cairo_translate(cairo, -x0, static_cast<float>(y1) - from_below * scale);
    cairo_scale(cairo, scale, scale);
    cairo_set_source_rgba(cairo, style.color.r / 255., style.color.g / 255., style.color.b / 255.,
                          style.color.a / 255.);
    lines.Paint(cairo);
    cairo_destroy(cairo);

    TextImage image;
    image.pixels = FromSurface(surface);
    cairo_surface_destroy(surface);
    const std::vector<uint8_t> glyphs = AlphaOf(image.pixels);
    const std::vector<uint8_t> wide =
        outline > 0 ? Widen(glyphs, image.pixels.width, outline * scale) : glyphs;
    if (outline > 0) PutBehind(image.pixels, wide, style.outline_color, {});
    if (style.shadow_color.a > 0) PutBehind(image.pixels, wide, style.shadow_color, shadow * scale);
    image.box = {static_cast<float>(x0) / scale, static_cast<float>(y0) / scale,
                 static_cast<float>(x1 - x0) / scale, static_cast<float>(y1 - y0) / scale};
    return image;
}

void PurgeFonts() { TextFonts::Get().Purge(); }
