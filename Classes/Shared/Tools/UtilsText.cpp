/*
 * Edits std::string texts byte by byte and cuts fields out of them. The replacing functions work
 * in place and turn away an empty search text first, since find would match it at every position.
 * A field is located by GetStringSignIndexPos and then cut out by GetStringSub.
 */
#include "Shared/Tools/UtilsText.h"

namespace Utils {
namespace {

constexpr std::string_view kSpace = " \t\n\v\f\r";

}  // namespace

void trim(std::string& text) {
    std::erase_if(text, [](char c) { return kSpace.find(c) != kSpace.npos; });
}

// For a text of blanks only, find_last_not_of gives npos, and npos + 1 wraps to 0, so the result
// is empty.
std::string trim_end(const std::string& text) { return text.substr(0, text.find_last_not_of(kSpace) + 1); }

std::string trim_all(const std::string& text) {
    const size_t start = text.find_first_not_of(kSpace);
    return start == text.npos ? std::string() : trim_end(text.substr(start));
}

std::string& replace_all_str(std::string& text, const std::string& searched, const std::string& replacement) {
    if (searched.empty()) return text;
    // The loop below would never end.
    if (replacement.find(searched) != replacement.npos)
        return replace_all_distinct_str(text, searched, replacement);
    for (size_t at; (at = text.find(searched)) != text.npos;) text.replace(at, searched.size(), replacement);
    return text;
}

std::string& replace_all_distinct_str(std::string& text, const std::string& searched,
                                      const std::string& replacement) {
    if (searched.empty()) return text;
    for (size_t at = 0; (at = text.find(searched, at)) != text.npos; at += replacement.size())
        text.replace(at, searched.size(), replacement);
    return text;
}

void replaceSignString(std::string& text, const char* sign, const char* replacement, int count) {
    if (!sign || !*sign || !replacement || !*replacement || count < 0) return;
    const std::string_view inserted = replacement;
    // Continuing behind the inserted text keeps a sign inside the replacement from being filled
    // again.
    for (size_t at = 0; (at = text.find(sign, at)) != text.npos; at += inserted.size())
        text.replace(at, static_cast<size_t>(count), inserted);
}

void removeSignString(std::string& text, const char* sign, int count) {
    if (!sign || !*sign || count < 0) return;
    if (const size_t at = text.find(sign); at != text.npos) text.erase(at, static_cast<size_t>(count));
}

// Steps over n separators: field 2 of "a,b,c" begins at 4. Zero or a negative n gives 0.
int GetStringSignIndexPos(const std::string& text, int n, const std::string& separator) {
    size_t at = 0;
    for (; n > 0; --n) {
        at = text.find(separator, at);
        if (at == text.npos) return -1;
        at += separator.size();
    }
    return static_cast<int>(at);
}

std::string GetStringSub(const std::string& text, int n, const std::string& separator) {
    const int start = GetStringSignIndexPos(text, n, separator);
    if (start < 0) return {};
    // For the last field, find gives npos; the huge length that results is cut by substr at the
    // text's end.
    return text.substr(start, text.find(separator, start) - start);
}

std::string JsonStr(const std::string& key, const std::string& value) {
    return '"' + key + "\":\"" + value + '"';
}

}  // namespace Utils
