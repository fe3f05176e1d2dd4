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
    void (*set)(Node& node, const Json& value);  // null: read elsewhere, mostly by the kind's `make`
};

struct LayoutKind {
    std::string_view name;
    std::string_view prefix;  // a node named "Text_title" is a text, unless the record says otherwise
    Ref<Node> (*make)(const Json& record);
    std::span<const LayoutProperty> properties;
    std::string_view base = {};               // the kind whose properties it has as well
    bool fills = false;                       // takes the parent's size when the record gives none
    void (*keep_size)(Node& node) = nullptr;  // makes the node keep the record's size, not the picture's
    bool own_anchor = false;                  // the node sets its anchor itself; other kinds get the middle
};

const LayoutKind* FindLayoutKind(std::string_view name);
const LayoutKind* LayoutKindOfName(std::string_view node_name);
// All properties of a kind, in the order in which they are applied: its base's, its own, and those of every
// node. Where a key appears twice, the first one counts.
const std::vector<LayoutProperty>& LayoutPropertiesOf(const LayoutKind& kind);

// Reads a property's value. A wrong kind of value is reported and leaves the node as it is.
template <class T>
bool ReadLayoutValue(const Json& json, T& value);

// Reads the value and passes it to `setter`. Tables of properties name the setter: Put<&Text::SetPx>.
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
