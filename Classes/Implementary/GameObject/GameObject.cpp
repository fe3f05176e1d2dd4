/*
 * Wraps one scene node behind a weak pointer and moves it between its present and its remembered
 * state. InitObj stores the node and usually fills initial_; the GoInitial... calls later feed
 * those values back through the ordinary setters, which check node_ first. Ready and Active use
 * this to park an object and to bring it back. Delayed work runs as actions on the node, so
 * StopAll, Clear and TurnPos cancel what is still waiting there.
 */
#include "Implementary/GameObject/GameObject.h"

#include "engine/scene/Action.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace {

Vec2 ScaledSize(const Widget& widget) { return widget.Size() * widget.Scale(); }

// The scaled size on each axis on which the widget is flipped, and 0 on the other.
Vec2 FlipShift(const Widget& widget) {
    // With size 100 x 50, scale 2 and a flip on x alone, this gives {200, 0}.
    return ScaledSize(widget) * Vec2{widget.FlipX() ? 1.f : 0.f, widget.FlipY() ? 1.f : 0.f};
}

}  // namespace

// --- The node

void GameObject::InitObj(Node* node, bool record) {
    node_ = node;
    // Without `record`, the initial state from before stays in force for the new node.
    if (!node || !record) return;
    RecordShape(*node);
    initial_.opacity = node->Opacity();
    initial_.parent = node->Parent();
}

// Leaves out opacity, parent and 3D rotation: InitObj adds the first two, Copy2Initial the third.
void GameObject::RecordShape(const Node& node) {
    initial_.place = node.Position();
    initial_.scale = node.Scale();
    initial_.rotation = node.Rotations();
    initial_.order = node.Order();
    initial_.size = node.Size();
}

void GameObject::Copy2Initial(const GameObject& other) {
    if (!other.node_) return;
    RecordShape(*other.node());
    initial_.rotation_3d = other.node_->Rotation3d();
}

void GameObject::UpdateInitContent(Vec2 design_size) {
    if (design_size.x == 0 || design_size.y == 0 || !node_ || !node_->Parent()) return;
    const Vec2 room = node_->Parent()->Size();
    // With a design of 960 x 640 in a parent of 1920 x 640, {100, 50} becomes {200, 50}. The
    // result replaces the recorded place, so a second call would scale it again.
    initial_.place = initial_.place * Vec2{room.x / design_size.x, room.y / design_size.y};
}

void GameObject::CopyFrom(const Object* other) {
    const auto* from = dynamic_cast<const GameObject*>(other);
    if (!from) return;
    kind_ = from->kind_;
    node_ = from->node_;
    locked_ = from->locked_;
    // The initial order, opacity and parent aren't taken over; this object keeps its own.
    initial_.place = from->initial_.place;
    initial_.scale = from->initial_.scale;
    initial_.size = from->initial_.size;
    initial_.rotation = from->initial_.rotation;
    initial_.rotation_3d = from->initial_.rotation_3d;
}

Widget* GameObject::widget_node() const { return dynamic_cast<Widget*>(node()); }
ImageView* GameObject::image_node() const { return dynamic_cast<ImageView*>(node()); }
Button* GameObject::btn_node() const { return dynamic_cast<Button*>(node()); }
Panel* GameObject::panel_node() const { return dynamic_cast<Panel*>(node()); }
ScrollView* GameObject::scroll_node() const { return dynamic_cast<ScrollView*>(node()); }
ListView* GameObject::list_node() const { return dynamic_cast<ListView*>(node()); }
NumberText* GameObject::bmf_node() const { return dynamic_cast<NumberText*>(node()); }
Text* GameObject::text_node() const { return dynamic_cast<Text*>(node()); }
CheckBox* GameObject::check_box_node() const { return dynamic_cast<CheckBox*>(node()); }

// --- Life

void GameObject::Ready() {
    // Goes first, so that no waiting call or glide can show or unlock the object once it is
    // hidden.
    StopAll();
    SetVisible(false);
    SetOpacity(0);
    Lock();
}

void GameObject::Active() {
    SetVisible(true);
    SetOpacity(255);
    // Puts the recorded opacity in place of the full one set above. The object is unlocked only
    // after it stands where it belongs.
    GoInitial();
    UnLock();
}

void GameObject::Clear() {
    // Must happen while node_ is still set; otherwise calls queued by RunLater would go on running
    // on the old node.
    if (node_) node_->StopAllActions();
    node_ = {};
    // Opacity and parent survive, while the rest falls back to the defaults, such as scale {1, 1}.
    initial_ = {.opacity = initial_.opacity, .parent = initial_.parent};
    // Only the flag changes: the widget was let go above and keeps the enabled state it had.
    locked_ = false;
}

void GameObject::Lock() {
    locked_ = true;
    if (Widget* widget = widget_node()) widget->SetEnabled(false);
}

void GameObject::UnLock() {
    locked_ = false;
    if (Widget* widget = widget_node()) widget->SetEnabled(true);
}

// --- Actions

void GameObject::StopAll() {
    if (node_) node_->StopAllActions();
}

void GameObject::RunAction(Ref<Action> action) {
    if (node_) node_->Run(std::move(action));
}

void GameObject::RunLater(float secs, Callback run, int tag) {
    // The scene's node may outlive this object, so the action holds it weakly and skips `run` once
    // it has gone. Without a node the action is dropped, and `run` is never called.
    const Ref<Action> later =
        Sequence({Wait(secs), Call([self = Weak<GameObject>(this), run = std::move(run)] {
                      if (self) Run(run);
                  })});
    later->SetTag(tag);
    RunAction(later);
}

// --- Place and looks

void GameObject::GoInitial() {
    // The parent comes before the place, because the recorded place is relative to that parent.
    // The 3D rotation isn't restored here; GoInitialRotate3D does that.
    SetInitialParent();
    GoInitialPos();
    GoInitialOpacity();
    GoInitialRotate();
    GoInitialScale();
    GoInitialZOrder();
    GoInitialSize();
}

bool GameObject::IsInitialPos() const { return node_ && node_->Position() == initial_.place; }

void GameObject::GoPos(Vec2 place) {
    if (node_) node_->SetPosition(place);
}

void GameObject::GoPosForWorld(Vec2 world) {
    if (node_ && node_->Parent()) node_->SetPosition(node_->Parent()->FromWorld(world));
}

void GameObject::TurnPos(Vec2 place, Callback done) {
    constexpr float kSecs = 0.5f;
    if (!node_) return;
    Lock();
    // Cancels an earlier glide along with its `done` and its UnLock. The object stays locked until
    // the new glide ends.
    node_->StopAllActions();
    node_->Run(Sequence(
        {MoveTo(place, kSecs, ExpoOut), Call([self = Weak<GameObject>(this), done = std::move(done)] {
             // Unlocks before `done`, so that `done` may lock the object again. `done` runs even
             // if the object has gone, but not if the glide was stopped or there was no node.
             if (self) self->UnLock();
             Run(done);
         })}));
}

void GameObject::GoScale(Vec2 scale) {
    if (node_) node_->SetScale(scale);
}

void GameObject::GoSize(Vec2 size) {
    if (node_) node_->SetSize(size);
}

void GameObject::GoRotate(Vec2 degrees) {
    if (node_) node_->SetRotation(degrees);
}

void GameObject::GoRotate3D(Vec3 degrees) {
    if (node_) node_->SetRotation3d(degrees);
}

void GameObject::GoZOrder(int order) {
    if (node_) node_->SetOrder(order);
}

void GameObject::SetVisible(bool visible) {
    if (node_) node_->SetVisible(visible);
}

void GameObject::SetOpacity(int opacity) {
    if (node_) node_->SetOpacity(opacity);
}

void GameObject::SetParent(Node* parent) {
    if (node_ && parent) node_->MoveUnder(parent);
}

void GameObject::SetInitialParent() {
    // Skips the move if the node is already there. If the recorded parent has gone, SetParent gets
    // null and leaves the node where it is.
    if (node_ && initial_.parent != node_->Parent()) SetParent(initial_.parent.get());
}

Vec2 GameObject::GetWorldPos() const { return node_ ? node_->ToWorld(Vec2{}) : Vec2{}; }
Vec2 GameObject::GetWorldPosAR() const { return node_ ? node_->AnchorToWorld() : Vec2{}; }

Rect GameObject::GetObjArea() const {
    const Widget* widget = widget_node();
    if (!widget) return {};
    // A widget of 100 x 50 at scale 1, flipped on x, gives {100, 0, 100, 50}. The node's position
    // plays no part.
    const Vec2 corner = FlipShift(*widget), size = ScaledSize(*widget);
    return {corner.x, corner.y, size.x, size.y};
}

// On purpose, a flip shifts the area the other way here than in GetObjArea.
Rect GameObject::GetObjAreaInWorld() const {
    const Widget* widget = widget_node();
    if (!widget) return {};
    // The same widget with its corner at {300, 200} in the world gives {200, 200, 100, 50}. Only
    // the widget's own scale counts, not that of its ancestors.
    const Vec2 corner = GetWorldPos() - FlipShift(*widget), size = ScaledSize(*widget);
    return {corner.x, corner.y, size.x, size.y};
}
