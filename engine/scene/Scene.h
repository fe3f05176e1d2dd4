// The root of what is on the screen. The stage shows one scene at a time, two during a fade.
#pragma once

#include <functional>

#include "engine/scene/Node.h"

class Scene : public Node {
public:
    Scene();

    // Runs `call` on every visible node, in drawing order.
    void InDrawingOrder(const std::function<void(Node*)>& call);
    void Visit(Painter& painter, const Transform& parent, float opacity) override;

private:
    friend class Node;
    // Nodes with a global order are drawn apart from their parents.
    static void Remember(Node* node);
    static void Forget(Node* node);
    static bool DrawsApart();
    std::vector<Node*> Apart() const;
};
