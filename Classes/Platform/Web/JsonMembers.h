// Reads what a web service sent, whatever it is. A heavy header: for source files only.
#pragma once

#include <nlohmann/json.hpp>
#include <string>

namespace json_members {

// What isn't JSON gives a value that is "discarded", and has no members.
inline nlohmann::json Parse(const std::string& text) { return nlohmann::json::parse(text, nullptr, false); }

// Compact, with the members in the order of their names.
inline std::string Dump(const nlohmann::json& value) {
    return value.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

inline const nlohmann::json& Member(const nlohmann::json& object, const std::string& name) {
    static const nlohmann::json none;
    const auto found = object.find(name);
    return found == object.end() ? none : *found;
}

inline std::string TextAt(const nlohmann::json& object, const std::string& name) {
    const nlohmann::json& member = Member(object, name);
    return member.is_string() ? member.get<std::string>() : std::string();
}

}  // namespace json_members
