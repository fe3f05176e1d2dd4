// Shrinks the home HUD's blocks on screens that are narrower than the layout, each around its corner.
#pragma once

#include <utility>
#include <vector>

#include "engine/base/Math.h"

class Node;

class FrameMenuLayoutAdapter {
public:
    explicit FrameMenuLayoutAdapter(Node* root);

    void Adapt();  // to the root's size
    float scale() const { return scale_; }

private:
    Node* root_;
    std::vector<std::pair<Node*, Vec2>> drawn_;  // the blocks, with their scales in the layout
    float scale_ = 1;
};
