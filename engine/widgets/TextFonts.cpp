/*
 * Turns a font name into a Pango description and its line measures. Find() answers from a cache
 * and calls Open() for a new name; Open() adds a game file to the Fontconfig configuration that
 * the constructor has tied to the Pango font map, or falls back on a font of the system. The map
 * has to be told of each change to the configuration. Purge() empties the cache and the added
 * fonts together, so references from Find() are invalid from then on.
 */
#include "engine/widgets/TextFonts.h"

#include <fontconfig/fontconfig.h>
// Must come after fontconfig.h.
#include <fontconfig/fcfreetype.h>
#include <pango/pangofc-fontmap.h>

#include "engine/base/Files.h"
#include "engine/base/Leaks.h"
#include "engine/base/Log.h"

namespace {

// This font's Chinese characters match the round Latin letters of the game's other fonts.
constexpr char kHanFont[] = "fonts/font_han.ttf";

// The Chinese font isn't made bolder beside bold letters: it is strong enough, and small characters would
// fill up.
constexpr char kAsDrawn[] = R"(<fontconfig><match target="font">
    <test name="family"><string>ZCOOL KuaiLe</string></test>
    <edit name="embolden" mode="assign"><bool>false</bool></edit>
</match></fontconfig>)";

}  // namespace

TextFonts& TextFonts::Get() {
    static auto* fonts = [] {
        const KeptMemory kept;
        return new TextFonts;
    }();  // never destroyed, since texts may outlive the statics
    return *fonts;
}

TextFonts::TextFonts()
    : config_(FcInitLoadConfigAndFonts()),
      map_(pango_cairo_font_map_new_for_font_type(CAIRO_FONT_TYPE_FT)),
      context_(pango_font_map_create_context(map_)) {
    FcConfigParseAndLoadFromMemory(static_cast<FcConfig*>(config_),
                                   reinterpret_cast<const FcChar8*>(kAsDrawn), FcTrue);
    pango_fc_font_map_set_config(PANGO_FC_FONT_MAP(map_), static_cast<FcConfig*>(config_));
    cairo_font_options_t* options = cairo_font_options_create();
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
    cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
    cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
    pango_cairo_context_set_font_options(context_, options);
    // Layouts are scaled up too: at 128 px, a glyph that stood half a pixel off at kSize would be
    // a whole pixel off.
    pango_context_set_round_glyph_positions(context_, FALSE);
    cairo_font_options_destroy(options);
}

Face TextFonts::Open(const std::string& name) {
    const KeptMemory kept;
    Face face;
    const std::string path = name.empty() ? "" : Files::Get().FullPath(name);
    if (!path.empty()) {
        const auto* file = reinterpret_cast<const FcChar8*>(path.c_str());
        int faces = 0;
        FcPattern* pattern = FcFreeTypeQuery(file, 0, nullptr, &faces);
        if (pattern && FcConfigAppFontAddFile(static_cast<FcConfig*>(config_), file)) {
            // The map has to forget its earlier lookups before anything is measured with the new
            // family.
            pango_fc_font_map_config_changed(PANGO_FC_FONT_MAP(map_));
            face.description.reset(pango_fc_font_description_from_pattern(pattern, FALSE));
            // Letters that the font lacks come first from fonts whose shapes go with it.
            std::string families = pango_font_description_get_family(face.description.get());
            // Opening the Han font comes back here through Find(); the check on its name ends the
            // recursion.
            if (name != kHanFont && Files::Get().FileExists(kHanFont))
                families +=
                    std::string(",") + pango_font_description_get_family(Find(kHanFont).description.get());
            families += ",Noto Sans Arabic";
            pango_font_description_set_family(face.description.get(), families.c_str());
            face.is_file = true;
        }
        if (pattern) FcPatternDestroy(pattern);
    }
    if (!face.description) {
        const bool wants_file = name.find('/') != std::string::npos || name.ends_with(".ttf");
        if (wants_file) LogFault("%s: no font, or a broken one; the system's stands in", name.c_str());
        face.description.reset(pango_font_description_from_string(wants_file ? "sans bold" : name.c_str()));
        face.is_file = wants_file;
    }
    pango_font_description_set_absolute_size(face.description.get(), kSize * PANGO_SCALE);
    PangoFontMetrics* metrics = pango_context_get_metrics(context_, face.description.get(), nullptr);
    // Measures come in Pango units, 64 * 1024 to the font size: 49152 units make a share of 0.75.
    const auto share = [](int units) { return static_cast<float>(units) / (kSize * PANGO_SCALE); };
    face.ascent = share(pango_font_metrics_get_ascent(metrics));
    face.height = face.ascent + share(pango_font_metrics_get_descent(metrics));
    pango_font_metrics_unref(metrics);
    return face;
}

const Face& TextFonts::Find(const std::string& name) {
    const auto found = faces_.find(name);
    // Open() may insert the Han font while it runs, so `found` must not be used after it. Later
    // insertions leave references to the elements valid.
    return found != faces_.end() ? found->second : faces_.emplace(name, Open(name)).first->second;
}

void TextFonts::Purge() {
    faces_.clear();
    // Clears the added files only; the system's fonts stay in the configuration.
    FcConfigAppFontClear(static_cast<FcConfig*>(config_));
    pango_fc_font_map_config_changed(PANGO_FC_FONT_MAP(map_));
    pango_fc_font_map_cache_clear(PANGO_FC_FONT_MAP(map_));
}
