#include "engine/widgets/TextLayout.h"

#include <fontconfig/fontconfig.h>
// After its own header.
#include <fontconfig/fcfreetype.h>
#include <pango/pangocairo.h>
#include <pango/pangofc-fontmap.h>

#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace {

template <auto Free>
struct Freer {
    template <class T>
    void operator()(T* object) const {
        Free(object);
    }
};
template <class T, auto Free>
using Owned = std::unique_ptr<T, Freer<Free>>;

using OwnedFont = Owned<PangoFontDescription, pango_font_description_free>;
using OwnedLayout = Owned<PangoLayout, g_object_unref>;

struct Face {
    OwnedFont description;
    float ascent = 0, descent = 0;  // shares of the size
};

// All fonts: those of the system, which serve every script, and the files of the game.
class Fonts {
public:
    static Fonts& Get() {
        static auto* fonts = new Fonts;  // texts may still die after the statics have gone
        return *fonts;
    }

    const Face& Find(const std::string& name);
    // Glyphs are made for the scale at which they are drawn, 0 for what is only measured.
    OwnedLayout NewLayout(float scale) const {
        if (scale == 0) return OwnedLayout(pango_layout_new(measuring_));
        const PangoMatrix matrix{scale, 0, 0, scale, 0, 0};
        pango_context_set_matrix(drawing_, &matrix);
        return OwnedLayout(pango_layout_new(drawing_));
    }
    void Purge() {
        faces_.clear();
        pango_cairo_font_map_set_default(nullptr);
        pango_fc_font_map_cache_clear(PANGO_FC_FONT_MAP(map_));
    }

private:
    Fonts();
    Face Open(const std::string& name) const;

    FcConfig* config_;
    PangoFontMap* map_;
    PangoContext *measuring_, *drawing_;
    std::unordered_map<std::string, Face> faces_;
};

Fonts::Fonts()
    : config_(FcInitLoadConfigAndFonts()), map_(pango_cairo_font_map_new_for_font_type(CAIRO_FONT_TYPE_FT)) {
    pango_fc_font_map_set_config(PANGO_FC_FONT_MAP(map_), config_);
    pango_cairo_font_map_set_resolution(PANGO_CAIRO_FONT_MAP(map_), 72);  // a point is a unit
    measuring_ = pango_font_map_create_context(map_);
    drawing_ = pango_font_map_create_context(map_);
    // Lines break at the same place whatever the size of the surface.
    cairo_font_options_t* options = cairo_font_options_create();
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
    cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
    cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
    for (PangoContext* context : {measuring_, drawing_}) {
        pango_cairo_context_set_font_options(context, options);
        pango_context_set_round_glyph_positions(context, FALSE);
    }
    cairo_font_options_destroy(options);
}

Face Fonts::Open(const std::string& name) const {
    Face face;
    const std::string path = name.empty() ? "" : Files::Get().FullPath(name);
    if (!path.empty()) {
        const auto* file = reinterpret_cast<const FcChar8*>(path.c_str());
        int faces = 0;
        FcPattern* pattern = FcFreeTypeQuery(file, 0, nullptr, &faces);
        if (pattern && FcConfigAppFontAddFile(config_, file)) {
            pango_fc_font_map_config_changed(PANGO_FC_FONT_MAP(map_));
            face.description.reset(pango_fc_font_description_from_pattern(pattern, FALSE));
        }
        if (pattern) FcPatternDestroy(pattern);
    }
    if (!face.description) {
        const bool is_file = name.find('/') != std::string::npos || name.ends_with(".ttf");
        if (is_file) LogFault("font %s: missing or broken, the system's font takes its place", name.c_str());
        face.description.reset(pango_font_description_from_string(is_file ? "sans bold" : name.c_str()));
    }
    pango_font_description_set_absolute_size(face.description.get(), 100 * PANGO_SCALE);
    PangoFontMetrics* metrics = pango_context_get_metrics(measuring_, face.description.get(), nullptr);
    face.ascent = static_cast<float>(pango_font_metrics_get_ascent(metrics)) / (100 * PANGO_SCALE);
    face.descent = static_cast<float>(pango_font_metrics_get_descent(metrics)) / (100 * PANGO_SCALE);
    pango_font_metrics_unref(metrics);
    return face;
}

const Face& Fonts::Find(const std::string& name) {
    const auto found = faces_.find(name);
    return found != faces_.end() ? found->second : faces_.emplace(name, Open(name)).first->second;
}

// Chinese and Japanese share characters that each draws in its own way.
const char* LanguageOf(std::string_view text) {
    for (const char* at = text.data(); at < text.data() + text.size(); at = g_utf8_next_char(at)) {
        const gunichar c = g_utf8_get_char(at);
        if (c >= 0x3040 && c <= 0x30ff) return "ja";
    }
    return "zh-cn";
}

bool HasHan(std::string_view text) {
    for (const char c : text)
        if (static_cast<unsigned char>(c) >= 0xe3 && static_cast<unsigned char>(c) <= 0xe9) return true;
    return false;
}

// The real height of a line, also where the measure for a system font is its size alone.
float Pitch(const TextStyle& style) {
    const Face& face = Fonts::Get().Find(style.font);
    return (face.ascent + face.descent) * style.px;
}

OwnedLayout SetInType(const TextStyle& style, float width, float scale = 0) {
    OwnedLayout layout = Fonts::Get().NewLayout(scale);
    const std::string text = WholeCharacters(style.text);
    pango_layout_set_text(layout.get(), text.data(), static_cast<int>(text.size()));
    const OwnedFont font(pango_font_description_copy(Fonts::Get().Find(style.font).description.get()));
    pango_font_description_set_absolute_size(font.get(), style.px * PANGO_SCALE);
    pango_layout_set_font_description(layout.get(), font.get());

    // One distance for all lines, whatever scripts stand in them.
    PangoAttrList* attributes = pango_attr_list_new();
    pango_attr_list_insert(attributes, pango_attr_line_height_new_absolute(
                                           static_cast<int>(std::round(Pitch(style) * PANGO_SCALE))));
    if (HasHan(text))
        pango_attr_list_insert(attributes,
                               pango_attr_language_new(pango_language_from_string(LanguageOf(text))));
    pango_layout_set_attributes(layout.get(), attributes);
    pango_attr_list_unref(attributes);

    if (width > 0) {
        // The tenth forgives rounding: a text fits the width that was measured for it.
        pango_layout_set_width(layout.get(), static_cast<int>((width + 0.1f) * PANGO_SCALE));
        pango_layout_set_wrap(layout.get(), PANGO_WRAP_WORD_CHAR);
    }
    pango_layout_set_alignment(layout.get(), style.across == TextStyle::Align::Start    ? PANGO_ALIGN_LEFT
                                             : style.across == TextStyle::Align::Middle ? PANGO_ALIGN_CENTER
                                                                                        : PANGO_ALIGN_RIGHT);
    // Lines that begin with a Chinese character would lift or lower other scripts.
    for (GSList* line = pango_layout_get_lines(layout.get()); line; line = line->next)
        for (GSList* run = static_cast<PangoLayoutLine*>(line->data)->runs; run; run = run->next)
            static_cast<PangoGlyphItem*>(run->data)->y_offset = 0;
    return layout;
}

void SetSource(cairo_t* cairo, Color color) {
    cairo_set_source_rgba(cairo, color.r / 255., color.g / 255., color.b / 255., color.a / 255.);
}

// The outline lies behind the glyphs, so half of its stroke shows.
void Ink(cairo_t* cairo, PangoLayout* layout, float outline, Color outline_color, Color color) {
    if (outline > 0) {
        cairo_set_line_join(cairo, CAIRO_LINE_JOIN_ROUND);
        cairo_set_line_width(cairo, outline * 2);
        SetSource(cairo, outline_color);
        cairo_move_to(cairo, 0, 0);
        pango_cairo_layout_path(cairo, layout);
        cairo_stroke(cairo);
    }
    SetSource(cairo, color);
    cairo_move_to(cairo, 0, 0);
    pango_cairo_show_layout(cairo, layout);
}

Pixels FromSurface(cairo_surface_t* surface) {
    Pixels pixels;
    pixels.width = cairo_image_surface_get_width(surface);
    pixels.height = cairo_image_surface_get_height(surface);
    pixels.premultiplied = true;
    pixels.rgba.resize(static_cast<size_t>(pixels.width) * static_cast<size_t>(pixels.height) * 4);
    const int stride = cairo_image_surface_get_stride(surface);
    const unsigned char* from = cairo_image_surface_get_data(surface);
    uint8_t* to = pixels.rgba.data();
    for (int y = 0; from && y < pixels.height; ++y, from += stride) {
        const auto* row = reinterpret_cast<const uint32_t*>(from);
        for (int x = 0; x < pixels.width; ++x, to += 4) {
            const uint32_t argb = row[x];
            to[0] = static_cast<uint8_t>(argb >> 16);
            to[1] = static_cast<uint8_t>(argb >> 8);
            to[2] = static_cast<uint8_t>(argb);
            to[3] = static_cast<uint8_t>(argb >> 24);
        }
    }
    return pixels;
}

Vec2 SizeOf(PangoLayout* layout) {
    int width = 0, height = 0;
    pango_layout_get_size(layout, &width, &height);
    return {static_cast<float>(width) / PANGO_SCALE, static_cast<float>(height) / PANGO_SCALE};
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

TextMeasure MeasureText(const TextStyle& style) {
    TextMeasure measure;
    measure.line_height = Pitch(style);
    OwnedLayout layout = SetInType(style, 0);
    measure.natural = measure.size = SizeOf(layout.get());
    if (style.area.x > 0 && measure.natural.x > style.area.x) {
        layout = SetInType(style, style.area.x);
        measure.size = SizeOf(layout.get());
    }
    measure.lines = pango_layout_get_line_count(layout.get());
    return measure;
}

TextImage DrawText(const TextStyle& style, float scale) {
    OwnedLayout layout = SetInType(style, style.area.x, scale);
    const float text_height = SizeOf(layout.get()).y;
    const float height = style.area.y > 0 ? style.area.y : text_height;
    const float down = style.down == TextStyle::Align::Start    ? 0
                       : style.down == TextStyle::Align::Middle ? (height - text_height) / 2
                                                                : height - text_height;

    // The ink decides the picture's size: accents, outlines and shadows reach beyond the lines.
    PangoRectangle ink;
    pango_layout_get_extents(layout.get(), &ink, nullptr);
    if (ink.width <= 0 || ink.height <= 0) return {};
    const auto unit = [](int value) { return static_cast<float>(value) / PANGO_SCALE; };
    const float pad = style.outline + 2 / scale;
    float left = unit(ink.x) - pad, right = unit(ink.x + ink.width) + pad;
    float top = down + unit(ink.y) - pad, bottom = down + unit(ink.y + ink.height) + pad;
    const Vec2 shadow = style.shadow_color.a > 0 ? style.shadow_offset : Vec2{};
    left += std::min(0.f, shadow.x), right += std::max(0.f, shadow.x);
    top += std::min(0.f, -shadow.y), bottom += std::max(0.f, -shadow.y);

    const int x0 = static_cast<int>(std::floor(left * scale)),
              x1 = static_cast<int>(std::ceil(right * scale));
    // Rows count from the box's lower edge, so that it lies between two pixels.
    const int y0 = static_cast<int>(std::floor((height - bottom) * scale));
    const int y1 = static_cast<int>(std::ceil((height - top) * scale));

    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, x1 - x0, y1 - y0);
    cairo_t* cairo = cairo_create(surface);
    cairo_translate(cairo, -x0, y1);
    cairo_scale(cairo, scale, scale);
    cairo_translate(cairo, 0, down - height);
    if (style.shadow_color.a > 0) {
        cairo_push_group(cairo);
        cairo_translate(cairo, shadow.x, -shadow.y);
        Color solid = style.shadow_color;
        solid.a = 255;
        Ink(cairo, layout.get(), style.outline, solid, solid);
        cairo_pop_group_to_source(cairo);
        cairo_paint_with_alpha(cairo, style.shadow_color.a / 255.);
    }
    Ink(cairo, layout.get(), style.outline, style.outline_color, style.color);
    cairo_destroy(cairo);
    cairo_surface_flush(surface);

    TextImage image;
    image.pixels = FromSurface(surface);
    image.box = {static_cast<float>(x0) / scale, static_cast<float>(y0) / scale,
                 static_cast<float>(x1 - x0) / scale, static_cast<float>(y1 - y0) / scale};
    cairo_surface_destroy(surface);
    return image;
}

void PurgeFonts() { Fonts::Get().Purge(); }
