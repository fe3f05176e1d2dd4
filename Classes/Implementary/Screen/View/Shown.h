// Visibility of widgets that a layout may lack.
#pragma once

#include <initializer_list>
#include <string_view>

#include "Implementary/Screen/View/WidgetLookup.h"

inline bool IsShown(const Node* node) { return node && node->Visible(); }

inline void SetShown(Node* node, bool shown) {
    if (node) node->SetVisible(shown);
}

inline void SetShown(std::initializer_list<Node*> nodes, bool shown) {
    for (Node* node : nodes) SetShown(node, shown);
}

// Shows or hides the nodes at `paths` below `parent`, such as "Panel_boat/Image_wake".
inline void SetShown(Node* parent, std::initializer_list<std::string_view> paths, bool shown) {
    for (const std::string_view path : paths) SetShown(Find(parent, path), shown);
}

inline void ShowAll(Node* parent, std::initializer_list<std::string_view> paths) {
    SetShown(parent, paths, true);
}

inline void HideAll(Node* parent, std::initializer_list<std::string_view> paths) {
    SetShown(parent, paths, false);
}
