/*
 * Parses the conditions for parameter values, and picks an event's code for this build and the
 * areas it applies to.
 */
#include "Implementary/Data/Static/Growth/AttributionEvent.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

// An operator takes up two characters, so the number is read from index 2: ">=5" becomes kAtLeast
// with 5. Text without an operator must match exactly.
ParamTest ReadTest(std::string_view text) {
    if (text.size() < 2 || (text[0] != '>' && text[0] != '<')) return {ParamTest::kEqual, Utils::ToInt(text)};
    return {text[0] == '>' ? ParamTest::kAtLeast : ParamTest::kAtMost, Utils::ToInt(text.substr(2))};
}

}  // namespace

bool ReadCell(const rapidjson::Value& cell, ParamTests& value) {
    std::string text;
    const bool is_text = ReadCell(cell, text);
    Utils::Rows<std::string> groups;
    Utils::SplitString2d(text, groups);
    value.clear();
    for (const TextList& group : groups) {
        value.emplace_back();
        for (const std::string& test : group) value.back().push_back(ReadTest(test));
    }
    return is_text;
}

const std::string& AttributionEvent::event_code() const {
    // A gravity code takes precedence on every channel, Amazon included.
    if (!gravity_code_.empty()) return gravity_code_;
    return Channel().IsAmazonChannel() ? amazon_code_ : usual_code_;
}

// An exclusion also admits every area it doesn't name: with "!CN" alone, US passes and CN fails,
// while with "US" alone only US passes.
bool AttributionEvent::IsForArea(const std::string& area_code) const {
    if (std::ranges::count(geo_, "!" + area_code) > 0) return false;
    return geo_.empty() || std::ranges::any_of(geo_, [&](const std::string& entry) {
               return entry == area_code || entry.starts_with('!');
           });
}
