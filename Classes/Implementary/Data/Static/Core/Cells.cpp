/*
 * Turns one JSON cell of a table into a typed value: numbers go through ReadNumber, list texts
 * through ReadList, and Vec2 and Rect build on the list of floats. Each overload writes its output
 * even when it returns false, so an earlier value never survives a bad cell. Lists of ints, and
 * lists of such lists, are first tried with the quick ReadPlain parsers and go to the Utils
 * splitters only if their text has another form.
 */
#include "Implementary/Data/Static/Core/Cells.h"

#include <rapidjson/document.h>

#include <charconv>
#include <cmath>
#include <limits>

#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Math.h"

namespace {

// For whole types a fraction is cut toward zero: 2.9 gives 2, and -2.9 gives -2.
template <class Number>
bool ReadNumber(const rapidjson::Value& cell, Number& value) {
    value = 0;
    if (!cell.IsNumber()) return false;
    if constexpr (std::is_integral_v<Number>) {
        if (cell.IsInt64()) {
            value = static_cast<Number>(cell.GetInt64());
            return value == cell.GetInt64();
        }
        const double whole = cell.GetDouble();
        // Casting a double beyond the type's range is undefined, so such a cell is refused and
        // stays 0. The negated "less than" refuses NaN too. The limit itself is left out because
        // the largest int64_t rounds up to 2^63 as a double, which no longer fits.
        if (!(std::abs(whole) < static_cast<double>(std::numeric_limits<Number>::max()))) return false;
        value = static_cast<Number>(whole);
    } else {
        value = static_cast<Number>(cell.GetDouble());
    }
    return true;
}

// Reads a list from its text; "" and "null" are an empty list. Any other text must begin with `bracket`: a
// row for "player9" alone must not be read as an empty list, which means everybody.
template <class List, class Split>
bool ReadList(const rapidjson::Value& cell, List& value, char bracket, Split split) {
    value.clear();
    if (!cell.IsString()) return false;
    const std::string_view text(cell.GetString(), cell.GetStringLength());
    if (text.empty() || text == "null") return true;
    if (text.front() != bracket) return false;
    split(text, value);
    return true;
}

// Reads the plain form "{12,-3}", which nearly every list of a large table has. Returns false for other
// forms.
bool ReadPlain(const char*& at, const char* end, IntList& out) {
    // The shortest list is "{}", so two characters must be left; this also makes it valid to read
    // the one after the brace. `at` is a reference and ends up behind the closing brace, where the
    // parser for lists of lists goes on.
    if (end - at < 2 || *at++ != '{') return false;
    if (*at == '}') {
        ++at;
        return true;
    }
    out.reserve(4);
    while (true) {
        int value = 0;
        const auto [next, error] = std::from_chars(at, end, value);
        // from_chars skips no spaces, so "{1, 2}" fails at its second number, as does a number too
        // large for int. `next` is compared with `end` before it is read.
        if (error != std::errc() || next == end || (*next != ',' && *next != '}')) return false;
        out.push_back(value);
        // This may reach `end`, as for "{1,"; from_chars then reports an error for the empty
        // range, and the loop ends.
        at = next + 1;
        if (*next == '}') return true;
    }
}

bool ReadPlain(std::string_view text, IntList& out) {
    const char* at = text.data();
    return ReadPlain(at, at + text.size(), out);
}

bool ReadPlain(std::string_view text, IntLists& out) {
    const char *at = text.data(), *end = at + text.size();
    if (at == end || *at++ != '[') return false;
    out.reserve(4);
    while (true) {
        // For "[{1,2}.{3}]" the first round reads {1,2} and stops at '.', the second reads {3} and
        // stops at ']'. "[]" fails here, as each round needs a list in braces.
        if (!ReadPlain(at, end, out.emplace_back()) || at == end || (*at != '.' && *at != ']')) return false;
        if (*at++ == ']') return true;
    }
}

}  // namespace

bool ReadCell(const rapidjson::Value& cell, int& value) { return ReadNumber(cell, value); }
bool ReadCell(const rapidjson::Value& cell, int64_t& value) { return ReadNumber(cell, value); }
bool ReadCell(const rapidjson::Value& cell, float& value) { return ReadNumber(cell, value); }
bool ReadCell(const rapidjson::Value& cell, double& value) { return ReadNumber(cell, value); }

bool ReadCell(const rapidjson::Value& cell, bool& value) {
    value = cell.IsBool() ? cell.GetBool() : cell.IsNumber() && cell.GetDouble() != 0;
    return cell.IsBool() || cell.IsNumber();
}

bool ReadCell(const rapidjson::Value& cell, OnUnlessSet& value) {
    int set = 0;
    const bool good = ReadCell(cell, set);
    // A text or a bool leaves `set` at 0, so the switch is on although the cell is refused. A
    // fraction is cut first: 0.5 counts as 0.
    value.on = set == 0;
    return good;
}

bool ReadCell(const rapidjson::Value& cell, std::string& value) {
    value = cell.IsString() ? std::string(cell.GetString(), cell.GetStringLength()) : std::string();
    return cell.IsString();
}

bool ReadCell(const rapidjson::Value& cell, std::optional<std::string>& value) {
    // emplace makes a text before the cell is read, so a cell of another kind gives an empty text,
    // not nullopt.
    return ReadCell(cell, value.emplace());
}

bool ReadCell(const rapidjson::Value& cell, IntList& value) {
    return ReadList(cell, value, '{', [](std::string_view text, IntList& out) {
        if (ReadPlain(text, out)) return;
        // ReadPlain may have stored numbers before it gave up, such as the 1 of "{1, 2}"; the
        // splitter must start with an empty list.
        out.clear();
        Utils::SplitStringToInt(text, out, "{", "}", ",");
    });
}

bool ReadCell(const rapidjson::Value& cell, FloatList& value) {
    return ReadList(cell, value, '{', [](std::string_view text, FloatList& out) {
        Utils::SplitStringToFloat(text, out, "{", "}", ",");
    });
}

bool ReadCell(const rapidjson::Value& cell, TextList& value) {
    return ReadList(cell, value, '{', [](std::string_view text, TextList& out) {
        Utils::SplitString(text, out, "{", "}", ",");
    });
}

bool ReadCell(const rapidjson::Value& cell, IntLists& value) {
    return ReadList(cell, value, '[', [](std::string_view text, IntLists& out) {
        if (ReadPlain(text, out)) return;
        out.clear();
        Utils::SplitStringTo2dInt(text, out, "[", "]", ".", "{", "}", ",");
    });
}

bool ReadCell(const rapidjson::Value& cell, Vec2& value) {
    Rect rect;
    const bool good = ReadCell(cell, rect);
    // The cell is read as a Rect, whose missing width and height become 0; only the origin is
    // kept.
    value = rect.Origin();
    return good;
}

bool ReadCell(const rapidjson::Value& cell, Rect& value) {
    FloatList parts;
    const bool good = ReadCell(cell, parts);
    // Makes the four reads below valid for a list of any length: "{3,4}" becomes 3, 4, 0, 0, and
    // entries after the fourth are dropped.
    parts.resize(4);
    value = {parts[0], parts[1], parts[2], parts[3]};
    return good;
}
