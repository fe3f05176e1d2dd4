// Reads JSON from web services without trusting it: members may be missing or of any type.
#pragma once

#include <rapidjson/document.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <map>
#include <string>

#include "Core/ParseJson.h"

namespace json_members {

// Null if `text` isn't JSON.
inline rapidjson::Document Parse(const std::string& text) {
    rapidjson::Document document;
    if (!ParseJsonText(document, text)) document.SetNull();
    return document;
}

// Null if the member is missing, or `object` isn't an object.
inline const rapidjson::Value& Member(const rapidjson::Value& object, const char* name) {
    static const rapidjson::Value none;
    if (!object.IsObject()) return none;
    const auto found = object.FindMember(name);
    return found == object.MemberEnd() ? none : found->value;
}

inline std::string TextAt(const rapidjson::Value& object, const char* name) {
    const rapidjson::Value& member = Member(object, name);
    return member.IsString() ? std::string(member.GetString(), member.GetStringLength()) : std::string();
}

// Compact, with the members in the order of their names.
inline std::string Dump(const std::map<std::string, std::string>& members) {
    rapidjson::StringBuffer text;
    rapidjson::Writer<rapidjson::StringBuffer> writer(text);
    writer.StartObject();
    for (const auto& [name, value] : members) {
        writer.Key(name.c_str());
        writer.String(value.c_str(), static_cast<rapidjson::SizeType>(value.size()));
    }
    writer.EndObject();
    return {text.GetString(), text.GetSize()};
}

}  // namespace json_members
