// The fonts that texts are set in: files of the game, and those of the system, which serve every script that
// a file lacks. For the text layout only.
#pragma once

#include <pango/pangocairo.h>

#include <memory>
#include <string>
#include <unordered_map>

template <auto Free>
struct Freer {
    template <class T>
    void operator()(T* object) const {
        Free(object);
    }
};
using OwnedFont = std::unique_ptr<PangoFontDescription, Freer<pango_font_description_free>>;
using OwnedLayout = std::unique_ptr<PangoLayout, Freer<g_object_unref>>;

struct Face {
    OwnedFont description;
    float ascent = 0, height = 0;  // as shares of the font size
    bool is_file = false;
};

class TextFonts {
public:
    static TextFonts& Get();

    const Face& Find(const std::string& file_or_system_name);
    // All texts are laid out at one size and scaled: finding the fonts that a script needs takes
    // milliseconds for each size, and without hints and rounding the result is the same.
    static constexpr int kSize = 64;
    OwnedLayout NewLayout() const { return OwnedLayout(pango_layout_new(context_)); }
    void Purge();

private:
    TextFonts();
    Face Open(const std::string& name);

    void* config_;
    PangoFontMap* map_;
    PangoContext* context_;
    std::unordered_map<std::string, Face> faces_;
};
