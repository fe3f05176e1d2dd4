/*
 * Draws a scene and walks its visible nodes in drawing order, with nodes that have a global order
 * taken out of their parents' turn. Such nodes sit in one list shared by all scenes, from which
 * Apart() picks those shown under this root and sorts them. Visit() and InDrawingOrder() both take
 * the negative orders first, then the ordinary tree, then the positive orders.
 */
#include "engine/scene/Scene.h"

#include <algorithm>

#include "engine/run/Stage.h"
#include "engine/scene/Ancestors.h"

namespace {

// All nodes with a global order, in a scene or not. There are hardly ever any.
std::vector<Node*>& Known() {
    // Never freed, so that a node destroyed at exit can still take itself out of the list.
    static auto* nodes = new std::vector<Node*>;
    return *nodes;
}

bool draws_apart = false;

// What a node with a global order inherits from its ancestors.
struct Above {
    Transform transform;
    float opacity = 1;
};

Above Inherited(const Node* node) {
    Above above;
    for (const Node* parent = node->Parent(); parent; parent = parent->Parent()) {
        // Climbs from the nearest parent to the root, so each farther ancestor is multiplied on
        // the left.
        above.transform = parent->ToParent() * above.transform;
        if (parent->CascadesOpacity()) above.opacity *= static_cast<float>(parent->Opacity()) / 255;
    }
    return above;
}

}  // namespace

Scene::Scene() { SetSize(Stage::Get().DesignSize()); }

void Scene::Remember(Node* node) { Known().push_back(node); }

void Scene::Forget(Node* node) { std::erase(Known(), node); }

bool Scene::DrawsApart() { return draws_apart; }

std::vector<Node*> Scene::Apart() const {
    std::vector<Node*> nodes;
    for (Node* node : Known())
        if (node->ShownInScene() && RootOf(node) == this) nodes.push_back(node);
    std::stable_sort(nodes.begin(), nodes.end(),
                     [](const Node* a, const Node* b) { return a->GlobalOrder() < b->GlobalOrder(); });
    return nodes;
}

void Scene::Visit(Painter& painter, const Transform& parent, float opacity) {
    const std::vector<Node*> apart = Apart();
    draws_apart = !apart.empty();
    const auto visit = [&](Node* node) {
        // A node visited out of turn gets nothing handed down by its parents, so their share is
        // computed here.
        const Above above = Inherited(node);
        node->Visit(painter, parent * above.transform, opacity * above.opacity);
    };
    size_t i = 0;
    for (; i < apart.size() && apart[i]->GlobalOrder() < 0; ++i) visit(apart[i]);
    Node::Visit(painter, parent, opacity);
    for (; i < apart.size(); ++i) visit(apart[i]);
    draws_apart = false;
}

void Scene::InDrawingOrder(const std::function<void(Node*)>& call) {
    const std::vector<Node*> apart = Apart();
    const std::function<void(Node*)> walk = [&](Node* node) {
        // Leaves out children with a global order: the loops over `apart` walk them, and they
        // would be reported twice.
        const auto below = [&](Node* child) {
            if (child->Visible() && (apart.empty() || child->GlobalOrder() == 0)) walk(child);
        };
        node->SortChildren();
        const std::vector<Ref<Node>>& children = node->children_;
        size_t i = 0;
        for (; i < children.size() && children[i]->Order() < 0; ++i) below(children[i]);
        call(node);
        for (; i < children.size(); ++i) below(children[i]);
    };
    size_t i = 0;
    for (; i < apart.size() && apart[i]->GlobalOrder() < 0; ++i) walk(apart[i]);
    if (Visible()) walk(this);
    for (; i < apart.size(); ++i) walk(apart[i]);
}
