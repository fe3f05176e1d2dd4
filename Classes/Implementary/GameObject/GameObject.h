// The root of everything that a level places on the screen: it wraps one node, and remembers how that node
// stood at first. Each Go... setter has a twin, GoInitial..., that restores that state.
//
// The scene owns the node. Without one, or once it has gone, every operation does nothing. A copy wraps the
// same node.
#pragma once

#include "Core/Callback.h"
#include "engine/base/Math.h"
#include "engine/base/Object.h"
#include "engine/scene/Node.h"

class Button;
class CheckBox;
class ImageView;
class ListView;
class NumberText;
class Panel;
class ScrollView;
class Text;
class Widget;

class GameObject : public Object {
public:
    // Shop items, targets of props and achievements name the kinds of their objects by these numbers.
    enum EKind {
        kPlain = 0,
        kRole = 2,
        kProp = 3,
        kMonster = 4,
        kScenery = 5,
        kDecoration = 11,
        kLevel = 15,
        kBaseFood = 16,
        kMachine = 17,
        kMakingFood = 18,
        kFunctionProp = 23
    };
    explicit GameObject(EKind kind = kPlain) : kind_(kind) {}
    EKind object_kind() const { return kind_; }

    // --- The node. `record`: the node's present state becomes the initial one.
    void InitObj(Node* node, bool record = true);
    void Copy2Initial(const GameObject& other);  // from `other`'s node, without opacity and parent
    void UpdateInitContent(Vec2 design_size);    // scales the initial place by parent size / `design_size`
    virtual void CopyFrom(const Object* other);

    Node* node() const { return node_.get(); }
    bool is_node(const Node* node) const { return node_ == node; }
    bool is_node_null() const { return !node_; }
    virtual Node* touch_node() const { return node(); }  // the node to tap
    // Null if the node is of another kind.
    Widget* widget_node() const;
    ImageView* image_node() const;
    Button* btn_node() const;
    Panel* panel_node() const;
    ScrollView* scroll_node() const;
    ListView* list_node() const;
    NumberText* bmf_node() const;
    Text* text_node() const;
    CheckBox* check_box_node() const;

    // --- Life
    virtual void Ready();   // hides and locks the object
    virtual void Active();  // shows it in its initial state, and unlocks it
    virtual void Clear();   // lets go of the node
    virtual void Lock();
    virtual void UnLock();
    bool is_locked() const { return locked_; }

    // --- Actions
    virtual void StopAll();
    void RunAction(Ref<Action> action);
    // Runs `run` as an action of the node: it waits while the node is paused, and never runs if the node's
    // actions are stopped or this object is gone before `secs` have passed.
    void RunLater(float secs, Callback run, int tag = -1);

    // --- Place and looks
    void GoInitial();
    Vec2 initial_pos() const { return initial_.place; }
    bool IsInitialPos() const;
    virtual void GoPos(Vec2 place);
    void GoInitialPos() { GoPos(initial_.place); }
    void GoPosForWorld(Vec2 world);
    void TurnPos(Vec2 place, Callback done = {});  // glides to `place`, locked on the way
    void TurnInitialPos(Callback done = {}) { TurnPos(initial_.place, std::move(done)); }
    Vec2 initial_scale() const { return initial_.scale; }
    void GoScale(Vec2 scale);
    void GoInitialScale() { GoScale(initial_.scale); }
    void GoSize(Vec2 size);
    void GoInitialSize() { GoSize(initial_.size); }
    void GoRotate(Vec2 degrees);
    void GoInitialRotate() { GoRotate(initial_.rotation); }
    void GoRotate3D(Vec3 degrees);
    void GoInitialRotate3D() { GoRotate3D(initial_.rotation_3d); }
    void GoZOrder(int order);
    void GoInitialZOrder() { GoZOrder(initial_.order); }
    virtual void SetVisible(bool visible);
    bool IsVisible() const { return node_ && node_->Visible(); }
    void SetOpacity(int opacity);
    void GoInitialOpacity() { SetOpacity(initial_.opacity); }
    void SetParent(Node* parent);
    void SetInitialParent();

    Vec2 GetWorldPos() const;    // of the node's lower left corner
    Vec2 GetWorldPosAR() const;  // of the node's anchor
    // Empty unless the node is a widget.
    virtual Rect GetObjArea() const;
    virtual Rect GetObjAreaInWorld() const;

private:
    struct Initial {
        Vec2 place, scale{1, 1}, size, rotation;
        Vec3 rotation_3d;
        int order = 0;
        int opacity = 255;
        Weak<Node> parent;
    };
    void RecordShape(const Node& node);

    EKind kind_;
    Initial initial_;
    bool locked_ = false;
    Weak<Node> node_;
};
