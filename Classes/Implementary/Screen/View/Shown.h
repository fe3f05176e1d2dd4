// Visibility of widgets that a layout may lack.
#pragma once

#include <initializer_list>

#include "engine/scene/Node.h"

inline bool IsShown(const Node* node) { return node && node->Visible(); }

inline void SetShown(Node* node, bool shown) {
    if (node) node->SetVisible(shown);
}

inline void SetShown(std::initializer_list<Node*> nodes, bool shown) {
    for (Node* node : nodes) SetShown(node, shown);
}
