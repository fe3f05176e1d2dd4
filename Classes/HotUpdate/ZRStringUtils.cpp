/*
 * Cuts texts at a delimiter, reads leading numbers and formats byte counts, without keeping state.
 */
#include "HotUpdate/ZRStringUtils.h"

#include <cstdio>

void ZRStringUtils::Split(const std::string& text, const std::string& delimiter,
                          std::vector<std::string>& pieces) {
    if (text.empty()) return;
    size_t from = 0;
    // "a,,b" cut at "," gives "a", "" and "b". An empty delimiter would match without end, so it
    // leaves the text in one piece.
    for (size_t at; !delimiter.empty() && (at = text.find(delimiter, from)) != text.npos;) {
        pieces.push_back(text.substr(from, at - from));
        from = at + delimiter.size();
    }
    pieces.push_back(text.substr(from));
}

int ZRStringUtils::ToInt(const std::string& text, int fallback) {
    char* end = nullptr;
    // Called just for `end`, which shows whether a number is there: "12ab" moves it, "ab" doesn't
    // and yields the fallback.
    std::strtol(text.c_str(), &end, 10);
    return end == text.c_str() ? fallback : Utils::ToInt(text);
}

std::string ZRStringUtils::FormatBytesWithMB(int bytes) {
    char text[16];
    std::snprintf(text, sizeof text, "%.1f", static_cast<float>(bytes) / 1024 / 1024);
    return text;
}
