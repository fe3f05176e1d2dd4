// What a layout file can hold: the kinds of nodes, and the properties that each of them knows.
#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "engine/scene/Node.h"

// One key of a record. Properties are applied in the order of their table, whatever the file's order is.
struct LayoutProperty {
    std::string_view key;
    void (*set)(Node& node, const Json& value);  // none: the kind's `make` has read it
};

struct LayoutKind {
    std::string_view name;
    std::string_view prefix;  // a node named "Text_title" is a text, unless the record says otherwise
    Ref<Node> (*make)(const Json& record);
    std::span<const LayoutProperty> properties;
    std::string_view base = {};               // the kind whose properties it has as well
    bool fills = false;                       // its parent, when the record gives no size
    void (*keep_size)(Node& node) = nullptr;  // the record's size holds over that of the picture
    bool own_anchor = false;                  // the figure says where its origin is
};

const LayoutKind* FindLayoutKind(std::string_view name);
const LayoutKind* LayoutKindOfName(std::string_view node_name);
// Its own, those of its base and those of every node, in the order in which they are applied. Where a key
// stands twice, the first one counts.
const std::vector<LayoutProperty>& LayoutPropertiesOf(const LayoutKind& kind);

// How a property reads its value; a wrong kind of value is reported and leaves the node as it is.
template <class T>
bool ReadLayoutValue(const Json& json, T& value);

// Calls a setter of the class with the value: Put<&Text::SetPx>.
template <class T, class Result, class Argument>
void PutLayoutValue(Node& node, const Json& json, Result (T::*setter)(Argument)) {
    std::decay_t<Argument> value{};
    if (!ReadLayoutValue(json, value)) return;
    if (auto* object = dynamic_cast<T*>(&node))
        (object->*setter)(std::move(value));
    else
        json.Complain("only widgets have \"%s\"", std::string(json.Key()).c_str());
}
template <auto Setter>
void Put(Node& node, const Json& json) {
    PutLayoutValue(node, json, Setter);
}
