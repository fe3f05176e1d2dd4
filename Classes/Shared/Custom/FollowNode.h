// A node that `follow` puts in place right before it is drawn, so it never lags behind what it follows.
#pragma once

#include <functional>

#include "engine/scene/Node.h"

class FollowNode final : public Node {
public:
    explicit FollowNode(std::function<void()> follow) : follow_(std::move(follow)) {}
    void Visit(Painter& painter, const Transform& parent, float opacity) override {
        follow_();
        Node::Visit(painter, parent, opacity);
    }

private:
    std::function<void()> follow_;
};
