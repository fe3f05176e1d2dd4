// Each language must have the first one's texts, with the same signs, in characters that the fonts have.
#include <algorithm>

#include "Content.h"
#include "Core/Names/TextIds.h"
#include "engine/base/Files.h"
#include "engine/widgets/FontSigns.h"

namespace {

// Compares each language's text file with GameStringTbl, which holds the first language's texts.
// CheckLanguages reads the file that a row of LanguesTbl names and indexes its texts by number,
// then goes through the numbers in both directions. SignsOf turns a text into a string that
// doesn't depend on word order, so two texts can be compared with a plain test. A language whose
// file can't be read gets one fault and is skipped, and the others are still checked.
const std::vector<std::string> kFonts = {"fonts/font_ui.ttf", "fonts/font_han.ttf"};

// The signs that values replace ("#1", "^"), sorted: each language puts them in an order of its own.
std::string SignsOf(std::string_view text) {
    std::vector<std::string> signs;
    for (size_t at = 0; at < text.size(); ++at) {
        if (std::string_view("#^&*%").find(text[at]) == std::string_view::npos) continue;
        // A single digit from 1 to 9 belongs to the sign: "#12" gives "#1", and "#0" gives "#". "^
        // for #2" becomes "#2 ^".
        const bool is_numbered = at + 1 < text.size() && text[at + 1] >= '1' && text[at + 1] <= '9';
        signs.emplace_back(text.substr(at, is_numbered ? 2 : 1));
    }
    std::ranges::sort(signs);
    std::string all;
    for (const std::string& sign : signs) all += (all.empty() ? "" : " ") + sign;
    return all;
}

}  // namespace

void CheckLanguages(Content& content) {
    const Content::Rows& first = content.Table("GameStringTbl");
    for (const auto& [id, row] : content.Table("LanguesTbl")) {
        for (const char* column : {"Logo", "Sensitive"})
            if (const std::string named = (*row)[column].Text();
                !named.empty() && !Files::Get().FileExists(named))
                content.Fault("LanguesTbl", id, "there is no file \"%s\"", named.c_str());
        const auto file = JsonFile::Read((*row)["File"].Text());
        if (!file) {
            content.Fault("LanguesTbl", id, "there is no file \"%s\"", (*row)["File"].Text().c_str());
            continue;
        }
        // The pointers lead into `file`, so they hold only for this pass of the loop. If a number
        // is given twice, the later text is kept, but the characters of both are checked.
        std::map<int, const Json*> texts;
        for (const Json& text : file->Root().Items()) {
            texts[text["ID"].Int()] = &text;
            const std::string missing = CharactersWithout(text["Text"].View(), kFonts);
            if (!missing.empty()) content.Fault(text, "no font of the game has \"%s\"", missing.c_str());
        }
        for (const auto& [number, text] : texts) {
            const auto same = first.find(number);
            if (same == first.end()) {
                content.Fault(*text, "the first language has no text %d", number);
                continue;
            }
            // China counts the tenths that are left of a price, not the share that is off.
            if (number == TextId::kTenthsOfPrice) continue;
            const std::string own = SignsOf((*text)["Text"].View()),
                              wanted = SignsOf((*same->second)["Text"].View());
            if (own != wanted)
                content.Fault(*text, "text %d has the signs \"%s\", in the first language \"%s\"", number,
                              own.c_str(), wanted.c_str());
        }
        // The other direction. The language has no row to point at, so the fault stands at the
        // first language's text and names the file.
        for (const auto& [number, text] : first)
            if (!texts.contains(number))
                content.Fault(*text, "%s lacks the text %d", file->Name().c_str(), number);
    }
}
