/*
 * Writes lists nested up to three deep as text and reads them back. Join and Split each handle one
 * level and pass every item to a function, which for an outer level handles the next level in
 * turn. Reading appends to `out` without clearing it and returns false if there is no content.
 * Numbers are read leniently: bad text gives 0 instead of an error.
 */
#include "Shared/Tools/UtilsRecord.h"

#include <charconv>
#include <cmath>
#include <cstdlib>
#include <limits>

namespace Utils {
namespace {

// Skips white space and a plus sign before a number, as strtol does.
Text NumberStart(Text text) {
    // For text of nothing but white space the search returns npos, and removing more than the size
    // is undefined; hence the min.
    text.remove_prefix(std::min(text.find_first_not_of(" \t\n\v\f\r"), text.size()));
    // "+-5" keeps its plus, so that from_chars rejects it and the result is 0, not -5.
    if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
    return text;
}

// Reads as far as the text is a number: "12px" gives 12. from_chars leaves `value` alone on
// failure, so bad text gives 0. An integer out of range becomes the nearest limit, "3000000000" as
// int 2147483647, while a float out of range stays 0.
template <class T>
T ReadNumber(Text text) {
    text = NumberStart(text);
    T value{};
    if (std::from_chars(text.data(), text.data() + text.size(), value).ec == std::errc::result_out_of_range) {
        if constexpr (std::is_integral_v<T>)
            return text[0] == '-' ? std::numeric_limits<T>::min() : std::numeric_limits<T>::max();
    }
    return value;
}

void Append(std::string& out, const std::string& item) { out += item; }

void Append(std::string& out, int item) {
    char text[16];
    out.append(text, std::to_chars(text, std::end(text), item).ptr);
}

// ToText keeps six significant digits, so a float may come back slightly changed.
void Append(std::string& out, float item) { out += ToText(item); }

// Writes the items between prefix and suffix; `write` writes each item.
template <class List, class Write>
void Join(std::string& out, const List& items, Text prefix, Text suffix, Text separator, Write write) {
    out += prefix;
    bool first = true;
    for (const auto& item : items) {
        // The separator precedes every item but the first, so an empty list is just prefix and
        // suffix.
        if (!first) out += separator;
        first = false;
        write(item);
    }
    out += suffix;
}

template <class T>
void JoinItems(std::string& out, const std::vector<T>& items, Text prefix, Text suffix, Text separator) {
    Join(out, items, prefix, suffix, separator, [&](const T& item) { Append(out, item); });
}

template <class T>
void JoinRows(std::string& out, const Rows<T>& rows, Text prefix, Text suffix, Text row_separator,
              Text row_prefix, Text row_suffix, Text separator) {
    Join(out, rows, prefix, suffix, row_separator,
         [&](const auto& row) { JoinItems(out, row, row_prefix, row_suffix, separator); });
}

// Calls run(item) for each item; false when there is none.
template <class Run>
bool Split(Text text, Text prefix, Text suffix, Text separator, Run run) {
    const Text content = ListContent(text, prefix, suffix);
    // An empty separator would be found at once each time, and the loop below would never advance.
    if (content.empty() || separator.empty()) return false;
    for (size_t at = 0; at != content.npos;) {
        // A separator at the end yields one more, empty item: "1,2," gives "1", "2" and "".
        const size_t end = content.find(separator, at);
        run(content.substr(at, end - at));
        at = end == content.npos ? end : end + separator.size();
    }
    return true;
}

template <class T, class Convert>
bool SplitItems(Text text, std::vector<T>& out, Text prefix, Text suffix, Text separator, const ItemRun& run,
                Convert convert) {
    // Counts from 0 in each call, even if `out` already held items. `run` is called after its item
    // has been added.
    int index = 0;
    return Split(text, prefix, suffix, separator, [&](Text item) {
        // Most lists are short: room for a few at once spares growing by one, two and four.
        if (out.capacity() == 0) out.reserve(4);
        out.push_back(convert(item));
        if (run) run(index, std::string(item));
        ++index;
    });
}

}  // namespace

// Gives what lies between prefix and suffix, or nothing if the prefix is missing. The content ends
// at the first character that occurs anywhere in `suffix`, or at the end of the text if none does.
// An outer suffix therefore must not share a character with what the inner levels contain.
Text ListContent(Text text, Text prefix, Text suffix) {
    if (!text.starts_with(prefix)) return {};
    text.remove_prefix(prefix.size());
    return text.substr(0, text.find_first_of(suffix.empty() ? "]" : suffix));
}

int ToInt(Text text) { return ReadNumber<int>(text); }
int64_t ToLong(Text text) { return ReadNumber<int64_t>(text); }

float ToFloat(Text text) {
#ifdef __cpp_lib_to_chars
    return ReadNumber<float>(text);
#else
    // The C++ libraries of phones lack std::from_chars for float. On a desktop strtof won't do: Java takes
    // the system's locale there, and in a German one strtof reads "1.5" as 1.
    const float value = std::strtof(std::string(text).c_str(), nullptr);
    // strtof returns infinity for numbers that are too large; they become 0 here, as in
    // ReadNumber.
    return std::isfinite(value) ? value : 0;
#endif
}

std::string ToText(double value) {
    // Six significant digits, a sign, a point and an exponent fit easily. 0.5 gives "0.5", 1234567
    // gives "1.23457e+06".
    char text[32];
    return {text, std::to_chars(text, std::end(text), value, std::chars_format::general, 6).ptr};
}

std::string ToStringFromStringArray(const std::vector<std::string>& items, Text prefix, Text suffix,
                                    Text separator) {
    std::string out;
    JoinItems(out, items, prefix, suffix, separator);
    return out;
}

std::string ToStringFromIntArray(const std::vector<int>& items, Text prefix, Text suffix, Text separator) {
    std::string out;
    JoinItems(out, items, prefix, suffix, separator);
    return out;
}

std::string ToStringFromFloatArray(const std::vector<float>& items, Text prefix, Text suffix,
                                   Text separator) {
    std::string out;
    JoinItems(out, items, prefix, suffix, separator);
    return out;
}

std::string ToStringFromString2dArray(const Rows<std::string>& rows, Text prefix, Text suffix,
                                      Text row_separator, Text row_prefix, Text row_suffix, Text separator) {
    std::string out;
    JoinRows(out, rows, prefix, suffix, row_separator, row_prefix, row_suffix, separator);
    return out;
}

std::string ToStringFromInt2dArray(const Rows<int>& rows, Text prefix, Text suffix, Text row_separator,
                                   Text row_prefix, Text row_suffix, Text separator) {
    std::string out;
    JoinRows(out, rows, prefix, suffix, row_separator, row_prefix, row_suffix, separator);
    return out;
}

std::string ToStringFromInt3dArray(const Planes<int>& planes, Text prefix, Text suffix, Text plane_separator,
                                   Text plane_prefix, Text plane_suffix, Text row_separator, Text row_prefix,
                                   Text row_suffix, Text separator) {
    std::string out;
    // Each plane is written as a 2D list of its own, with the plane's prefix and suffix around its
    // rows.
    Join(out, planes, prefix, suffix, plane_separator, [&](const Rows<int>& plane) {
        JoinRows(out, plane, plane_prefix, plane_suffix, row_separator, row_prefix, row_suffix, separator);
    });
    return out;
}

bool SplitString(Text text, std::vector<std::string>& out, Text prefix, Text suffix, Text separator,
                 const ItemRun& run) {
    if (text == "null") return false;  // only needed if `prefix` is empty
    // The items are copied, so `out` doesn't depend on the life of `text`.
    return SplitItems(text, out, prefix, suffix, separator, run, [](Text item) { return std::string(item); });
}

bool SplitStringToInt(Text text, std::vector<int>& out, Text prefix, Text suffix, Text separator,
                      const ItemRun& run) {
    return SplitItems(text, out, prefix, suffix, separator, run, ToInt);
}

bool SplitStringToFloat(Text text, std::vector<float>& out, Text prefix, Text suffix, Text separator,
                        const ItemRun& run) {
    return SplitItems(text, out, prefix, suffix, separator, run, ToFloat);
}

bool SplitString2d(Text text, Rows<std::string>& out, Text prefix, Text suffix, Text row_separator,
                   Text row_prefix, Text row_suffix, Text separator) {
    return text != "null" && Split(text, prefix, suffix, row_separator, [&](Text row) {
               // The row is added before it is read, so an empty or malformed row remains as an
               // empty one and later rows keep their index. The row separator must not occur
               // within a row: "[{1,2}|{3}]" splits at "|" first, then each row at ",".
               SplitString(row, out.emplace_back(), row_prefix, row_suffix, separator);
           });
}

bool SplitStringTo2dInt(Text text, Rows<int>& out, Text prefix, Text suffix, Text row_separator,
                        Text row_prefix, Text row_suffix, Text separator) {
    return text != "null" && Split(text, prefix, suffix, row_separator, [&](Text row) {
               SplitStringToInt(row, out.emplace_back(), row_prefix, row_suffix, separator);
           });
}

bool SplitStringTo3dInt(Text text, Planes<int>& out, Text prefix, Text suffix, Text plane_separator,
                        Text plane_prefix, Text plane_suffix, Text row_separator, Text row_prefix,
                        Text row_suffix, Text separator) {
    // Planes are cut first, then rows, then numbers, so each level's separator must not appear in
    // the levels inside it. The result only tells whether there were planes, not whether each
    // could be read.
    return text != "null" && Split(text, prefix, suffix, plane_separator, [&](Text plane) {
               SplitStringTo2dInt(plane, out.emplace_back(), plane_prefix, plane_suffix, row_separator,
                                  row_prefix, row_suffix, separator);
           });
}

}  // namespace Utils
