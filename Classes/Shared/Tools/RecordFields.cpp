/*
 * Turns values into one separated text and back. The same chain of calls does both: reading_
 * decides whether Int, Text and their like take the next item through Take or append one through
 * Add. While reading, at_ marks the next item, and npos means that none is left.
 */
#include "Shared/Tools/RecordFields.h"

#include "Shared/Tools/UtilsRecord.h"

RecordFields::RecordFields(std::string_view text, const RecordForm& form)
    : form_(form), text_(Utils::ListContent(text, form.prefix, form.suffix)), reading_(true) {
    // Empty content leaves at_ at npos, so "{}" holds no field rather than an empty one.
    if (!text_.empty()) at_ = 0;
}

std::string_view RecordFields::Next() {
    if (!HasMore()) return {};
    const size_t end = text_.find(form_.separator, at_);
    const auto item = std::string_view(text_).substr(at_, end - at_);
    // A separator at the end leaves at_ at the text's size, so "3," yields "3" and then one empty
    // item.
    at_ = end == text_.npos ? end : end + form_.separator.size();
    return item;
}

int RecordFields::Left() const {
    // Counting on a copy keeps the reading position.
    RecordFields rest = *this;
    int count = 0;
    for (; rest.HasMore(); rest.Next()) ++count;
    return count;
}

template <class T, class Convert>
RecordFields& RecordFields::Take(T& value, Convert convert) {
    if (HasMore()) value = convert(Next());
    return *this;
}

RecordFields& RecordFields::Int(int& value) { return reading_ ? Take(value, Utils::ToInt) : AddInt(value); }
RecordFields& RecordFields::Long(int64_t& value) {
    return reading_ ? Take(value, Utils::ToLong) : AddInt(value);
}
RecordFields& RecordFields::Float(float& value) {
    return reading_ ? Take(value, Utils::ToFloat) : Add(Utils::ToText(value));
}
RecordFields& RecordFields::Text(std::string& value) {
    return reading_ ? Take(value, [](std::string_view item) { return std::string(item); }) : AddText(value);
}
RecordFields& RecordFields::Ints(std::vector<int>& values) {
    if (!reading_) return Add(Utils::ToStringFromIntArray(values, "(", ")", "|"));
    return Take(values, [](std::string_view item) {
        std::vector<int> read;
        Utils::SplitStringToInt(item, read, "(", ")", "|");
        return read;
    });
}
RecordFields& RecordFields::Flag(bool& value) {
    return reading_ ? Take(value, [](std::string_view item) { return Utils::ToInt(item) == 0; })
                    : AddFlag(value);
}

int RecordFields::NextInt() { return Utils::ToInt(Next()); }
std::string RecordFields::NextText() { return std::string(Next()); }

RecordFields& RecordFields::Add(std::string_view item) {
    // wrote_ is asked instead of text_.empty(), or an empty first item would lose its separator
    // and the next one would take its place.
    if (wrote_) text_ += form_.separator;
    wrote_ = true;
    text_ += item;
    return *this;
}

RecordFields& RecordFields::AddInt(int64_t value) { return Add(std::to_string(value)); }

RecordFields& RecordFields::AddText(std::string_view value) {
    // Blanking begins behind the separator that Add puts in, so those between fields survive,
    // while the text "a,b" is stored as "a b".
    const size_t start = text_.size() + (wrote_ ? form_.separator.size() : 0);
    Add(value);
    for (const auto signs : {form_.prefix, form_.suffix, form_.separator, form_.rows_prefix,
                             form_.rows_suffix, form_.row_separator})
        for (size_t at = start; (at = text_.find_first_of(signs, at)) != text_.npos; ++at) text_[at] = ' ';
    return *this;
}

std::string RecordFields::Finish() const {
    std::string text;
    text.reserve(form_.prefix.size() + text_.size() + form_.suffix.size());
    return text.append(form_.prefix).append(text_).append(form_.suffix);
}
