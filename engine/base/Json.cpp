/*
 * Turns JSON text into a tree of Json values and reads numbers, points and colours from it.
 * JsonFile::Parse stores the bytes in the file object, then rapidjson walks through them and
 * reports each element to JsonBuilder, which assembles the tree. The values point back to their
 * JsonFile to name their place in messages, so it must outlive them. A failed lookup returns the
 * shared kNone, so lookups can be chained and the getters fall back to the caller's default.
 */
#include "engine/base/Json.h"

#include <rapidjson/error/en.h>
#include <rapidjson/reader.h>

#include <charconv>
#include <cstdarg>
#include <cstdio>
#include <limits>

#include "engine/base/Files.h"
#include "engine/base/Log.h"

// Builds the values while the reader walks through the text. Strings are decoded where they stand.
struct JsonBuilder {
    static constexpr size_t kDeepest = 200;  // levels; more would only exhaust the stack later

    JsonFile* file;
    rapidjson::InsituStringStream* stream;
    std::vector<size_t> line_ends;
    size_t line = 0;
    std::string_view key;
    std::vector<Json> open;  // a holder for the root, then the lists and maps that aren't complete

    int Line() {
        const size_t at = stream->Tell();
        while (line < line_ends.size() && line_ends[line] < at) ++line;
        return static_cast<int>(line) + 1;
    }
    Json& Add(Json::Kind kind) {
        Json value;
        value.kind_ = kind;
        // Takes the key away, so that the items of a list don't inherit it.
        value.key_ = std::exchange(key, {});
        value.file_ = file;
        value.line_ = Line();
        open.back().items_.push_back(std::move(value));
        return open.back().items_.back();
    }
    bool Put(double number, Json::Kind kind = Json::Kind::Number) {
        Add(kind).number_ = number;
        return true;
    }
    // Moves the new list or map out of its parent to the end of `open`, where Add puts its
    // children; End moves it back when it's complete. Returning false stops the parser: the holder
    // counts as well, so 198 nested levels pass and the 199th fails.
    bool Begin(Json::Kind kind) {
        Add(kind);
        Json value = std::move(open.back().items_.back());
        open.back().items_.pop_back();
        open.push_back(std::move(value));
        return open.size() < kDeepest;
    }
    bool End() {
        Json value = std::move(open.back());
        open.pop_back();
        open.back().items_.push_back(std::move(value));
        return true;
    }

    bool Null() {
        Add(Json::Kind::None);
        return true;
    }
    bool Bool(bool value) { return Put(value, Json::Kind::Bool); }
    bool Int(int value) { return Put(value); }
    bool Uint(unsigned value) { return Put(value); }
    // A double holds integers exactly only up to 2^53; larger ones may be rounded.
    bool Int64(int64_t value) { return Put(static_cast<double>(value)); }
    bool Uint64(uint64_t value) { return Put(static_cast<double>(value)); }
    bool Double(double value) { return Put(value); }
    bool RawNumber(const char*, rapidjson::SizeType, bool) { return false; }
    bool String(const char* text, rapidjson::SizeType length, bool) {
        Add(Json::Kind::Text).text_ = {text, length};
        return true;
    }
    bool Key(const char* text, rapidjson::SizeType length, bool) {
        key = {text, length};
        return true;
    }
    bool StartObject() { return Begin(Json::Kind::Map); }
    bool EndObject(rapidjson::SizeType) { return End(); }
    bool StartArray() { return Begin(Json::Kind::List); }
    bool EndArray(rapidjson::SizeType) { return End(); }
};

namespace {
const Json kNone;
}

float Json::Float(float otherwise) const {
    constexpr double kMost = 1e9;  // fits into an int, and calculations with the result stay finite
    return kind_ == Kind::Number ? static_cast<float>(std::clamp(number_, -kMost, kMost)) : otherwise;
}

int Json::Int(int otherwise) const {
    // Clamped before the cast, which would be undefined for a number outside the range of int.
    // Fractions are cut off: 2.9 gives 2.
    constexpr double kMost = std::numeric_limits<int>::max();
    return kind_ == Kind::Number ? static_cast<int>(std::clamp(number_, -kMost, kMost)) : otherwise;
}

Vec2 Json::Point(Vec2 otherwise) const {
    // A single number serves for both coordinates. In a list, a missing one comes from
    // `otherwise`: [5] gives 5 and otherwise.y.
    if (IsNumber()) return {Float(), Float()};
    return IsList() ? Vec2{(*this)[0].Float(otherwise.x), (*this)[1].Float(otherwise.y)} : otherwise;
}

Color Json::GetColor(Color otherwise) const {
    // On failure ReadColor leaves its argument alone, so the default is returned.
    ReadColor(otherwise);
    return otherwise;
}

bool Json::ReadColor(Color& color) const {
    if (IsList() && Size() >= 3) {
        const auto byte = [this](size_t i) {
            // A missing entry counts as 255, which makes a colour without alpha opaque: [300, 0,
            // -5] gives 255, 0, 0, 255.
            return static_cast<uint8_t>(std::clamp((*this)[i].Int(255), 0, 255));
        };
        color = {byte(0), byte(1), byte(2), byte(3)};
        return true;
    }
    uint32_t bits = 0;
    const bool with_alpha = text_.size() == 9;
    const char* end = text_.data() + text_.size();
    // The length is checked before text_[0] is read. from_chars stops at the first character that
    // is no hex digit, so "#12345g" doesn't reach the end and is refused.
    if (!IsText() || !(text_.size() == 7 || with_alpha) || text_[0] != '#' ||
        std::from_chars(text_.data() + 1, end, bits, 16).ptr != end) {
        if (*this) Complain("a colour is \"#rrggbb\", \"#rrggbbaa\" or [r, g, b, a]");
        return false;
    }
    // "#ff8000" is read as 0xff8000 and becomes 0xff8000ff, with red in the highest byte as in the
    // long form.
    if (!with_alpha) bits = bits << 8 | 255;
    color = {static_cast<uint8_t>(bits >> 24), static_cast<uint8_t>(bits >> 16),
             static_cast<uint8_t>(bits >> 8), static_cast<uint8_t>(bits)};
    return true;
}

// Searches in the order of the file; if a key occurs twice, the first one counts.
const Json& Json::operator[](std::string_view key) const {
    if (kind_ == Kind::Map)
        for (const Json& item : items_)
            if (item.key_ == key) return item;
    return kNone;
}

const Json& Json::operator[](size_t index) const { return index < items_.size() ? items_[index] : kNone; }

Json Json::WithKey(std::string_view key) const {
    Json copy = *this;
    copy.key_ = key;
    return copy;
}

Json Json::WithText(std::string_view text) const {
    Json copy = *this;
    copy.text_ = text;
    return copy;
}

// Copies the fields singly, so that the old items aren't copied just to be thrown away.
Json Json::WithItems(std::vector<Json> items) const {
    Json copy;
    copy.kind_ = kind_, copy.key_ = key_, copy.line_ = line_, copy.file_ = file_;
    copy.items_ = std::move(items);
    return copy;
}

std::string Json::Place() const {
    return file_ ? file_->Name() + ":" + std::to_string(line_) : std::string("(no file)");
}

void Json::Complain(const char* format, ...) const {
    // Longer messages are cut to 511 characters.
    char text[512];
    va_list arguments;
    va_start(arguments, format);
    std::vsnprintf(text, sizeof text, format, arguments);
    va_end(arguments);
    LogFault("%s: %s", Place().c_str(), text);
}

std::shared_ptr<const JsonFile> JsonFile::Read(const std::string& file) {
    std::string bytes = Files::Get().Read(file);
    // Files::Read returns an empty string for a missing, an unreadable and an empty file alike.
    if (bytes.empty()) {
        LogFault("%s: missing or empty", file.c_str());
        return {};
    }
    return Parse(std::move(bytes), file);
}

std::shared_ptr<const JsonFile> JsonFile::Parse(std::string bytes, const std::string& name) {
    using namespace rapidjson;
    auto file = std::make_shared<JsonFile>();
    file->name_ = name;
    // Must be in its final place before parsing, since the stream works directly on these bytes.
    file->bytes_ = std::move(bytes);

    // Collected before parsing, because strings are decoded in place: an escaped \n becomes a real
    // line feed and would be counted as a line.
    std::vector<size_t> line_ends;
    for (size_t at = 0; (at = file->bytes_.find('\n', at)) != std::string::npos; ++at)
        line_ends.push_back(at);
    InsituStringStream stream(file->bytes_.data());
    JsonBuilder builder{file.get(), &stream, std::move(line_ends), 0, {}, {}};
    // The holder lets Add and End treat the root like any other child.
    builder.open.resize(1);
    // The iterative parser keeps deep nesting off the call stack. Comments and trailing commas are
    // accepted beyond standard JSON.
    constexpr unsigned kFlags =
        kParseInsituFlag | kParseIterativeFlag | kParseCommentsFlag | kParseTrailingCommasFlag;
    Reader reader;
    if (const ParseResult result = reader.Parse<kFlags>(stream, builder); !result) {
        const auto& ends = builder.line_ends;
        // Counts the line ends before the error, as Line does.
        const auto line = std::lower_bound(ends.begin(), ends.end(), result.Offset()) - ends.begin() + 1;
        LogFault("%s:%td: %s", name.c_str(), line, GetParseError_En(result.Code()));
        return {};
    }
    // A successful parse has delivered exactly one root value, so front() exists.
    file->root_ = std::move(builder.open.front().items_.front());
    return file;
}
