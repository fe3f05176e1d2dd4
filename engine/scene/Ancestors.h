#pragma once

#include "engine/scene/Node.h"

inline const Node* RootOf(const Node* node) {
    while (node && node->Parent()) node = node->Parent();
    return node;
}

// At any depth, or the same node.
inline bool IsUnder(const Node* node, const Node* above) {
    while (node && node != above) node = node->Parent();
    return node;
}
