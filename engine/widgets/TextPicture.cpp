/*
 * Shares one picture among equal texts of equal scale. Of() looks in a table that holds the
 * pictures weakly, and draws on a miss; ForgetUnused() now and then drops entries whose pictures
 * are gone.
 */
#include "engine/widgets/TextPicture.h"

#include <unordered_map>

namespace {

struct Key {
    TextStyle style;
    float scale;
    bool operator==(const Key&) const = default;
};

struct HashKey {
    size_t operator()(const Key& key) const {
        const auto& [style, scale] = key;
        // Leaves out most of the style; texts that differ only there collide, and Key's comparison
        // tells them apart.
        const auto numbers = static_cast<size_t>(style.px * 16 + style.area.x * 3 + scale * 1024);
        const size_t colors = style.color.r + style.color.g * 256u + style.outline_color.r * 65536u;
        return std::hash<std::string>()(style.text) ^ (numbers * 0x9e3779b9u) ^ (colors * 0x85ebca6bu);
    }
};

using Shown = std::unordered_map<Key, Weak<TextPicture>, HashKey>;

void ForgetUnused(Shown& shown) {
    static size_t limit = 256;
    if (shown.size() < limit) return;
    std::erase_if(shown, [](const auto& entry) { return !entry.second; });
    // Sweeps stay rare as the table grows: if 300 entries are left, the next sweep comes at 600.
    limit = std::max<size_t>(256, shown.size() * 2);
}

}  // namespace

Ref<TextPicture> TextPicture::Of(const TextStyle& style, float scale) {
    static auto* shown = new Shown;  // never destroyed, since texts may outlive the statics
    Weak<TextPicture>& known = (*shown)[{style, scale}];
    if (known) return known.get();

    const TextImage image = DrawText(style, scale);
    auto made = Make<TextPicture>();
    made->picture = Picture::FromPixels(image.pixels, {}, [=] { return DrawText(style, scale).pixels; });
    made->box = image.box;
    made->scale = scale;
    // Must precede the sweep, which would erase this entry while it is still empty.
    known = made;
    ForgetUnused(*shown);
    return made;
}
