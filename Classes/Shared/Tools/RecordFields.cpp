#include "Shared/Tools/RecordFields.h"

#include "Shared/Tools/UtilsRecord.h"

RecordFields::RecordFields(std::string_view text, const RecordForm& form)
    : form_(form), text_(Utils::ListContent(text, form.prefix, form.suffix)), reading_(true) {
    if (!text_.empty()) at_ = 0;
}

std::string_view RecordFields::Next() {
    if (!HasMore()) return {};
    const size_t end = text_.find(form_.separator, at_);
    const auto item = std::string_view(text_).substr(at_, end - at_);
    at_ = end == text_.npos ? end : end + form_.separator.size();
    return item;
}

RecordFields& RecordFields::Int(int& value) {
    if (!reading_)
        AddInt(value);
    else if (HasMore())
        value = NextInt();
    return *this;
}

RecordFields& RecordFields::Long(int64_t& value) {
    if (!reading_)
        AddInt(value);
    else if (HasMore())
        value = Utils::ToLong(Next());
    return *this;
}

RecordFields& RecordFields::Float(float& value) {
    if (!reading_)
        Add(Utils::ToText(value));
    else if (HasMore())
        value = Utils::ToFloat(Next());
    return *this;
}

RecordFields& RecordFields::Text(std::string& value) {
    if (!reading_)
        AddText(value);
    else if (HasMore())
        value = NextText();
    return *this;
}

RecordFields& RecordFields::Flag(bool& value) {
    if (!reading_)
        AddFlag(value);
    else if (HasMore())
        value = NextFlag();
    return *this;
}

int RecordFields::NextInt() { return Utils::ToInt(Next()); }
std::string RecordFields::NextText() { return std::string(Next()); }
bool RecordFields::NextFlag() { return HasMore() && NextInt() == 0; }

void RecordFields::Add(std::string_view item) {
    if (wrote_) text_ += form_.separator;
    wrote_ = true;
    text_ += item;
}

void RecordFields::AddInt(int64_t value) { Add(std::to_string(value)); }

void RecordFields::AddText(std::string_view value) {
    const size_t start = text_.size() + (wrote_ ? form_.separator.size() : 0);
    Add(value);
    for (const auto signs : {form_.prefix, form_.suffix, form_.separator, form_.rows_prefix,
                             form_.rows_suffix, form_.row_separator})
        for (size_t at = start; (at = text_.find_first_of(signs, at)) != text_.npos; ++at) text_[at] = ' ';
}

std::string RecordFields::Finish() const {
    std::string text;
    text.reserve(form_.prefix.size() + text_.size() + form_.suffix.size());
    return text.append(form_.prefix).append(text_).append(form_.suffix);
}
