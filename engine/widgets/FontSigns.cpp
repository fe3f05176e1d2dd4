/*
 * Finds the characters of a text that a list of fonts lacks, using the character sets that
 * fontconfig reads from the font files. A set is read when its font is first asked about and then
 * kept in a static map, so later calls don't open the file again.
 */
#include "engine/widgets/FontSigns.h"

#include <fontconfig/fontconfig.h>
// Must come after fontconfig.h.
#include <fontconfig/fcfreetype.h>
#include <glib.h>

#include <algorithm>
#include <memory>
#include <unordered_map>

#include "engine/base/Files.h"
#include "engine/widgets/TextLayout.h"

namespace {

using Signs = std::shared_ptr<FcCharSet>;

Signs SignsIn(const std::string& font) {
    const std::string path = Files::Get().FullPath(font);
    int faces = 0;
    FcPattern* pattern =
        path.empty() ? nullptr
                     : FcFreeTypeQuery(reinterpret_cast<const FcChar8*>(path.c_str()), 0, nullptr, &faces);
    FcCharSet* signs = nullptr;
    if (pattern) FcPatternGetCharSet(pattern, FC_CHARSET, 0, &signs);
    // The set found belongs to the pattern, so it needs a reference of its own before the pattern
    // goes. A font that can't be read counts as having no characters.
    const Signs kept(signs ? FcCharSetCopy(signs) : FcCharSetCreate(), FcCharSetDestroy);
    if (pattern) FcPatternDestroy(pattern);
    return kept;
}

}  // namespace

std::string CharactersWithout(std::string_view text, const std::vector<std::string>& fonts) {
    static std::unordered_map<std::string, Signs> known;
    const auto has = [](const std::string& font, gunichar sign) {
        const auto [found, is_new] = known.try_emplace(font);
        if (is_new) found->second = SignsIn(font);
        return FcCharSetHasChar(found->second.get(), sign) != 0;
    };
    const std::string whole = WholeCharacters(text);
    std::string missing;
    for (const char *at = whole.data(), *next; *at; at = next) {
        next = g_utf8_next_char(at);
        const gunichar sign = g_utf8_get_char(at);
        const std::string_view bytes(at, static_cast<size_t>(next - at));
        // Control characters such as line breaks are left out. The search by bytes works because
        // one UTF-8 character can't match inside another.
        if (sign >= ' ' && missing.find(bytes) == missing.npos &&
            std::ranges::none_of(fonts, [&](const std::string& font) { return has(font, sign); }))
            missing += bytes;
    }
    return missing;
}
