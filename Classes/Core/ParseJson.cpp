/*
 * Parses JSON into a rapidjson document through a handler that limits the nesting, because the
 * recursive reader uses stack for each level. The three entry points differ only in the stream and
 * the flags that they pass down.
 */
#include "Core/ParseJson.h"

#include <rapidjson/encodedstream.h>

namespace {

// Counts the levels of nesting while it is being read, and stops the reader if there are too many.
class ShallowDocument : public rapidjson::Document {
public:
    bool StartObject() { return Enter() && rapidjson::Document::StartObject(); }
    bool StartArray() { return Enter() && rapidjson::Document::StartArray(); }
    bool EndObject(rapidjson::SizeType size) {
        --depth_;
        return rapidjson::Document::EndObject(size);
    }
    bool EndArray(rapidjson::SizeType size) {
        --depth_;
        return rapidjson::Document::EndArray(size);
    }

private:
    bool Enter() {
        constexpr int kDeepest = 200;
        // Level 200 is still read; at level 201 the handler returns false and parsing ends with an
        // error.
        return ++depth_ <= kDeepest;
    }

    int depth_ = 0;
};

template <unsigned kFlags>
rapidjson::ParseResult ParseStream(rapidjson::Document& document, auto&& stream) {
    ShallowDocument parsed;
    rapidjson::ParseResult result;
    // Uses `parsed` instead of the argument, which is a plain Document&: the handler methods
    // aren't virtual, so the levels wouldn't be counted through it.
    auto parse = [&](auto&) { return result = rapidjson::Reader().Parse<kFlags>(stream, parsed); };
    parsed.Populate(parse);
    // After an error `parsed` is still null, so `document` loses its former content, too.
    document = std::move(parsed);
    return result;
}

template <unsigned kFlags>
rapidjson::ParseResult ParseBytes(rapidjson::Document& document, std::string_view text) {
    using Stream = rapidjson::EncodedInputStream<rapidjson::UTF8<>, rapidjson::MemoryStream>;
    rapidjson::MemoryStream bytes(text.data(), text.size());
    return ParseStream<kFlags>(document, Stream(bytes));
}

}  // namespace

rapidjson::ParseResult ParseJsonText(rapidjson::Document& document, std::string_view text) {
    return ParseBytes<rapidjson::kParseDefaultFlags>(document, text);
}

// Text after the first complete value is ignored, where ParseJsonText reports an error.
rapidjson::ParseResult ParseJsonStart(rapidjson::Document& document, std::string_view text) {
    return ParseBytes<rapidjson::kParseStopWhenDoneFlag>(document, text);
}

// The strings are decoded within `text` and the document points into it, so `text` must outlive
// the document unchanged.
rapidjson::ParseResult ParseJsonInPlace(rapidjson::Document& document, std::string& text) {
    return ParseStream<rapidjson::kParseInsituFlag>(document, rapidjson::InsituStringStream(text.data()));
}
