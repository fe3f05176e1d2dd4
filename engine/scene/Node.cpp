/*
 * Keeps a tree of nodes, places each one relative to its parent and draws them in order. Setters
 * only store values and mark what is stale: dirty_ makes ToParent() compose the matrix again on
 * its next use, unsorted_ makes Children() or Visit() sort first. Adding and removing tell running
 * nodes that they enter or leave the scene, and those hooks may change the tree, so the code holds
 * references and looks again afterwards. Visit() then walks the tree, passing down the transform
 * and the opacity.
 */
#include "engine/scene/Node.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Angles.h"
#include "engine/base/Log.h"
#include "engine/render/Painter.h"
#include "engine/scene/ActionRunner.h"
#include "engine/scene/Ancestors.h"
#include "engine/scene/Component.h"
#include "engine/scene/NodeExtras.h"
#include "engine/scene/Scene.h"

Node::Node() = default;

Node::~Node() {
    Keep();  // so that a Ref taken during the steps below doesn't delete the node again
    // Goes first, because the components' hooks may still start actions or timers on this node,
    // which the steps below then end. Each call shortens the list, hence the loop on its last
    // element.
    if (extras_) {
        while (!extras_->components.empty()) RemoveComponent(extras_->components.back()->Name());
        if (extras_->global_order != 0) Scene::Forget(this);
    }
    ActionRunner::Get().StopAll(this);
    // The timers' functions hold a bare pointer to this node, so none may outlast it.
    if (has_timers_) Scheduler::Get().CancelAll(this);
    // Children that somebody else still refers to live on and must not point to a deleted parent.
    for (const auto& child : children_) child->parent_ = nullptr;
    // A node that is a member of another object may be destroyed before its parent.
    if (parent_) std::erase_if(parent_->children_, [this](const auto& child) { return child.get() == this; });
}

// Creates the extras on first use. Code that only reads checks extras_ instead, so that plain
// nodes don't pay for them.
Node::Extras& Node::More() {
    if (!extras_) extras_ = std::make_unique<Extras>();
    return *extras_;
}

// --- Place

void Node::SetPosition(Vec2 place) {
    if (position_ == place) return;
    position_ = place;
    dirty_ = true;
}

// An explicit scale overrides the one a running animation was heading for. Code that must keep the
// rest scale calls ActionRunner::Scale() directly.
void Node::SetScale(Vec2 scale) {
    ForgetRestScale();
    ActionRunner::Scale(this, scale);
}

void Node::SetRotation(Vec2 degrees) {
    if (rotation_ == degrees) return;
    rotation_ = degrees;
    dirty_ = true;
}

Vec3 Node::Rotation3d() const {
    return extras_ ? Vec3{extras_->tilt.x, extras_->tilt.y, rotation_.x} : Vec3{0, 0, rotation_.x};
}

void Node::SetRotation3d(Vec3 degrees) {
    SetRotation(degrees.z);
    const Vec2 tilt{degrees.x, degrees.y};
    // A zero tilt is what a node without extras has already, so none are created for it.
    if (!extras_ && tilt == Vec2{}) return;
    if (More().tilt == tilt) return;
    More().tilt = tilt;
    dirty_ = true;
}

void Node::SetAnchor(Vec2 anchor) {
    if (anchor_ == anchor) return;
    anchor_ = anchor;
    dirty_ = true;
}

void Node::SetSize(Vec2 size) {
    if (size_ == size) return;
    const Vec2 old = std::exchange(size_, size);
    dirty_ = true;
    // Called after the new size is stored: the hook reads it through Size() and gets the old one
    // as its argument.
    OnSizeChanged(old);
}

Rect Node::Box() const { return ToParent().Bounds({0, 0, size_.x, size_.y}); }

// Const, since ToParent() calls it on demand; what it writes is mutable.
void Node::Compose() const {
    dirty_ = false;
    Vec2 scale = scale_;
    // Turned out of the plane, a node is drawn flat: as narrow as it would look from far away.
    if (extras_ && extras_->tilt != Vec2{})
        scale = scale * Vec2{std::cos(extras_->tilt.y * kRadians), std::cos(extras_->tilt.x * kRadians)};
    Transform& t = to_parent_;
    if (rotation_ == Vec2{}) {
        t.a = scale.x, t.b = 0, t.c = 0, t.d = scale.y;
    } else {
        const float x = rotation_.x * kRadians, y = rotation_.y * kRadians;
        const float sin_x = std::sin(x), cos_x = std::cos(x);
        const float sin_y = x == y ? sin_x : std::sin(y), cos_y = x == y ? cos_x : std::cos(y);
        // Positive degrees turn clockwise with y pointing up: at 90 the node's x axis becomes (0,
        // -1). The x rotation moves the node's y axis and the y rotation its x axis, so unequal
        // values skew.
        t.a = cos_y * scale.x, t.b = -sin_y * scale.x;
        t.c = sin_x * scale.y, t.d = cos_x * scale.y;
    }
    // Shifts the node so that its anchor lands on the position. With size 100 x 50, anchor (0.5,
    // 0.5), scale 2 and position (300, 200), the corner lies at (200, 150).
    const Vec2 anchor = anchor_ * size_;
    t.tx = position_.x - t.a * anchor.x - t.c * anchor.y;
    t.ty = position_.y - t.b * anchor.x - t.d * anchor.y;
}

Transform Node::ToWorld() const {
    Transform world = ToParent();
    // Each ancestor's matrix goes on the left, as it applies after those below it. Nothing is
    // cached, so the cost grows with the depth.
    for (const Node* node = parent_; node; node = node->parent_) world = node->ToParent() * world;
    return world;
}

// --- Looks

void Node::SetVisible(bool visible) { visible_ = visible; }

bool Node::ShownInScene() const {
    for (const Node* node = this; node; node = node->parent_)
        if (!node->visible_) return false;
    return running_;
}

// Clamped before the cast, which would otherwise turn 300 into 44.
void Node::SetOpacity(int opacity) { opacity_ = static_cast<uint8_t>(std::clamp(opacity, 0, 255)); }

void Node::SetColor(Color color) { color_ = color; }

void Node::SetCascadesOpacity(bool on) { cascade_ = on; }

ProgramState* Node::Program() const { return extras_ ? extras_->program.get() : nullptr; }

void Node::SetProgram(Ref<ProgramState> program) {
    if (extras_ || program) More().program = std::move(program);
}

// --- Tree

void Node::AddChild(Ref<Node> child, int order, std::string name) {
    if (!child) return;
    if (IsUnder(this, child.get())) {
        LogFault("A node cannot become a child of itself or of what lies below it: \"%s\"",
                 child->name_.c_str());
        return;
    }
    // Moving a child this way keeps its actions and timers; `child` holds the reference that keeps
    // it alive in between.
    if (child->parent_) child->parent_->Detach(child.get(), false);

    static unsigned age = 0;
    child->age_ = ++age;
    if (order != kOwnOrder) child->order_ = order;
    child->parent_ = this;
    if (!name.empty()) child->name_ = std::move(name);
    // The newcomer has the highest age, so an equal order at the end is still sorted: after orders
    // 0 and 5, another 5 is fine, but 3 calls for sorting.
    if (!children_.empty() && children_.back()->order_ > child->order_) unsorted_ = true;
    Node* added = child.get();
    children_.push_back(std::move(child));
    // Comes last, so that the hooks find the child in its place in the tree.
    if (running_) added->OnEnter();
}

void Node::RemoveChild(Node* child, bool clean_up) { Detach(child, clean_up); }

void Node::Detach(Node* child, bool clean_up) {
    const auto find = [&] {
        return std::find_if(children_.begin(), children_.end(),
                            [child](const auto& other) { return other.get() == child; });
    };
    if (!child || find() == children_.end()) return;
    const Ref<Node> keep(child);
    // Lists lay themselves out when they are drawn, and their listeners may remove what is being drawn.
    if (Painter::Get().Drawing()) ReleasePool::OfThisThread().Hold(Ref<Object>(child));
    // The child leaves the scene while it is still linked, so its hooks can reach its parent.
    if (child->running_) child->OnExit();
    if (clean_up) child->CleanUp();
    // The exit may have changed the tree.
    const auto at = find();
    if (at == children_.end()) return;
    child->parent_ = nullptr;
    children_.erase(at);
}

void Node::RemoveAllChildren() {
    // Removes only the present children; an exit hook may add others.
    for (const auto& child : std::vector<Ref<Node>>(children_)) Detach(child.get(), true);
}

void Node::Remove(bool clean_up) {
    if (parent_) parent_->RemoveChild(this, clean_up);
}

void Node::MoveUnder(Node* parent, int order) {
    const Ref<Node> keep(this);
    // Removes with clean-up, unlike a plain AddChild() to the new parent. With a null parent the
    // node is only removed.
    Remove();
    if (parent) parent->AddChild(keep, order);
}

const std::vector<Ref<Node>>& Node::Children() const {
    SortChildren();
    return children_;
}

void Node::SortChildren() const {
    if (!std::exchange(unsorted_, false)) return;
    // std::sort may swap equal elements; the unique age settles ties, so siblings of one order
    // stay in the order they were added.
    std::sort(children_.begin(), children_.end(), [](const Ref<Node>& a, const Ref<Node>& b) {
        return a->order_ != b->order_ ? a->order_ < b->order_ : a->age_ < b->age_;
    });
}

// Searches the list as it stands, without sorting it first, so among children of the same name the
// one found can change after a sort.
Node* Node::Child(std::string_view name) const {
    for (const auto& child : children_)
        if (child->name_ == name) return child.get();
    return nullptr;
}

Node* Node::ChildByTag(int tag) const {
    for (const auto& child : children_)
        if (child->tag_ == tag) return child.get();
    return nullptr;
}

void Node::SetOrder(int order) {
    if (order_ == order) return;
    order_ = order;
    if (parent_) parent_->unsorted_ = true;
}

float Node::GlobalOrder() const { return extras_ ? extras_->global_order : 0; }

void Node::SetGlobalOrder(float order) {
    if (GlobalOrder() == order) return;
    More().global_order = order;
    // Forgotten first, so that a change from 1 to 2 doesn't have the scene remember the node
    // twice.
    Scene::Forget(this);
    if (order != 0) Scene::Remember(this);
}

bool Node::DrawnApart() const {
    return extras_ && extras_->global_order != 0 && running_ && Scene::DrawsApart();
}

// --- Copies

Ref<Node> Node::Clone() const {
    Ref<Node> copy = NewLikeThis();
    copy->CopyFrom(*this);
    // Copying in drawing order gives the new children rising ages in the same sequence. The order
    // is passed along because CopyFrom() leaves it out.
    for (const auto& child : Children()) copy->AddChild(child->Clone(), child->order_);
    return copy;
}

void Node::CopyFrom(const Node& from) {
    SetAnchor(from.anchor_);
    SetSize(from.size_);
    SetPosition(from.position_);
    SetScale(from.scale_);
    SetRotation(from.rotation_);
    if (from.extras_) {
        SetRotation3d(from.Rotation3d());
        SetGlobalOrder(from.extras_->global_order);
        SetProgram(from.extras_->program);
    }
    SetColor(from.color_);
    SetOpacity(from.opacity_);
    SetCascadesOpacity(from.cascade_);
    SetVisible(from.visible_);
    name_ = from.name_;
    tag_ = from.tag_;
}

// --- Drawing

void Node::Visit(Painter& painter, const Transform& parent, float opacity) {
    if (!visible_) return;
    SortChildren();
    const Transform world = parent * ToParent();
    const float own = opacity * static_cast<float>(opacity_) / 255;
    // Without cascading, children ignore this node's opacity, so even a fully transparent node
    // must go on to visit them.
    const float below = cascade_ ? own : opacity;
    if (own <= 0 && cascade_) return;
    const auto visit = [&](Node& child) {
        if (!child.DrawnApart()) child.Visit(painter, world, below);
    };
    // Indices rather than iterators, and the size is read each time, because drawing may change
    // the list. With orders -1, 0 and 2, the first child is drawn, then the node, then the other
    // two.
    size_t i = 0;
    for (; i < children_.size() && children_[i]->order_ < 0; ++i) visit(*children_[i]);
    Draw(painter, world, own);
    for (; i < children_.size(); ++i) visit(*children_[i]);
}
