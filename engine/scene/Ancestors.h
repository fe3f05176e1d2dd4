#pragma once

#include "engine/scene/Node.h"

inline const Node* RootOf(const Node* node) {
    while (node && node->Parent()) node = node->Parent();
    return node;
}

// Whether `node` lies below `above`, at any depth, or is the same node.
inline bool IsUnder(const Node* node, const Node* above) {
    while (node && node != above) node = node->Parent();
    return node;
}
