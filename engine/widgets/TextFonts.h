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
    float ascent = 0, descent = 0;  // shares of the size
    bool is_file = false;
};

class TextFonts {
public:
    static TextFonts& Get();

    const Face& Find(const std::string& file_or_system_name);
    // Glyphs are made for the scale at which they are drawn, 0 for what is only measured.
    OwnedLayout NewLayout(float scale) const;
    void Purge();

private:
    TextFonts();
    Face Open(const std::string& name) const;

    void* config_;
    PangoFontMap* map_;
    PangoContext *measuring_, *drawing_;
    std::unordered_map<std::string, Face> faces_;
};
