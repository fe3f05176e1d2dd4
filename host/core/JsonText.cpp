/*
 * Turns JSON text into the engine's Value and back, using rapidjson. ParseJson reads a document
 * and converts it from the top down with ValueOf; ToJson sends a Value through Write to a compact
 * or an indented writer. Spelled puts a list on one line, with ToJson for its nested parts.
 */
#include "host/core/JsonText.h"

#include <rapidjson/document.h>
#include <rapidjson/prettywriter.h>

namespace host {

namespace {

Value ValueOf(const rapidjson::Value& json) {
    if (json.IsBool()) return json.GetBool();
    // The narrowest kind comes first, because IsNumber holds for whole numbers too: 7 stays an
    // Int, 5000000000 needs 64 bits, and 0.5 becomes a double.
    if (json.IsInt()) return json.GetInt();
    if (json.IsInt64()) return json.GetInt64();
    if (json.IsNumber()) return json.GetDouble();
    // The length is passed along because a JSON string may contain a zero character.
    if (json.IsString()) return std::string(json.GetString(), json.GetStringLength());
    if (json.IsArray()) {
        Value::List items;
        for (const auto& item : json.GetArray()) items.push_back(ValueOf(item));
        return items;
    }
    if (!json.IsObject()) return {};
    Value::Map members;
    // Of two members with the same name, the later one stays.
    for (const auto& member : json.GetObject()) members[member.name.GetString()] = ValueOf(member.value);
    return members;
}

// The reference binds both to the temporary writers from ToJson and to the same writer in the
// nested calls.
template <class Writer>
void Write(const Value& value, Writer&& out) {
    using Kind = Value::Kind;
    switch (value.GetKind()) {
        case Kind::None:
        case Kind::IntMap:
            out.Null();
            break;
        case Kind::Bool:
            out.Bool(value.AsBool());
            break;
        case Kind::Float:
        case Kind::Double:
            // JSON has no infinity and no NaN, so they're written as null.
            std::isfinite(value.AsDouble()) ? out.Double(value.AsDouble()) : out.Null();
            break;
        case Kind::Text: {
            const std::string text = value.AsText();
            out.String(text.data(), static_cast<rapidjson::SizeType>(text.size()));
            break;
        }
        case Kind::List:
            out.StartArray();
            for (const Value& item : value.AsList()) Write(item, out);
            out.EndArray();
            break;
        case Kind::Map:
            out.StartObject();
            for (const auto& [name, member] : value.AsMap()) {
                out.Key(name.c_str());
                Write(member, out);
            }
            out.EndObject();
            break;
        default:
            out.Int64(value.AsLong());
    }
}

}  // namespace

Value ParseJson(const std::string& text) {
    rapidjson::Document json;
    // Faulty text gives an empty value, just as "null" does, so callers can't tell the two apart.
    return json.Parse(text.data(), text.size()).HasParseError() ? Value() : ValueOf(json);
}

std::string ToJson(const Value& value, bool for_people) {
    rapidjson::StringBuffer text;
    if (for_people)
        Write(value, rapidjson::PrettyWriter(text));
    else
        Write(value, rapidjson::Writer(text));
    return {text.GetString(), text.GetSize()};
}

std::string Spelled(const Value::List& values) {
    std::string text;
    for (const Value& value : values) {
        // Outer texts stand without quotes, nested ones with them: the text a and a list holding
        // the text b give a ["b"].
        const bool is_nested = value.GetKind() == Value::Kind::Map || value.GetKind() == Value::Kind::List;
        text += (&value == values.data() ? "" : " ") + (is_nested ? ToJson(value) : value.AsText());
    }
    return text;
}

}  // namespace host
