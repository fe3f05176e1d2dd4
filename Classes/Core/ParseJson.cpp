#include "Core/ParseJson.h"

namespace {

bool IsShallow(std::string_view text) {
    constexpr int kDeepest = 200;
    int depth = 0;
    for (size_t at = 0; at < text.size(); ++at) {
        if (text[at] == '"') {
            for (++at; at < text.size() && text[at] != '"'; ++at) at += text[at] == '\\';
        } else if (text[at] == '[' || text[at] == '{') {
            if (++depth > kDeepest) return false;
        } else if (text[at] == ']' || text[at] == '}') {
            --depth;
        }
    }
    return true;
}

// Swaps a text that is nested too deeply for an empty one, which the parser reports as an error.
std::string_view Checked(std::string_view text) { return IsShallow(text) ? text : ""; }

}  // namespace

bool ParseJsonText(rapidjson::Document& document, std::string_view text) {
    text = Checked(text);
    return !document.Parse(text.data(), text.size()).HasParseError();
}

bool ParseJsonStart(rapidjson::Document& document, std::string_view text) {
    text = Checked(text);
    return !document.Parse<rapidjson::kParseStopWhenDoneFlag>(text.data(), text.size()).HasParseError();
}

bool ParseJsonInPlace(rapidjson::Document& document, std::string& text) {
    if (!IsShallow(text)) text.clear();
    return !document.ParseInsitu(text.data()).HasParseError();
}
