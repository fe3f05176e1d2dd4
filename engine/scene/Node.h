// One thing in the tree that makes up a scene.
//
// A parent keeps its children. The position places the anchor, measured from the parent's lower left corner;
// the node scales and turns around its anchor. Lookups by name or tag see direct children only.
#pragma once

#include <functional>
#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Object.h"
#include "engine/scene/Scheduler.h"

class Action;
class Component;
class Painter;
class ProgramState;

class Node : public Object {
public:
    Node();
    ~Node() override;
    Node(const Node&) = delete;
    Node& operator=(const Node&) = delete;

    // --- Place. Setters store exactly what they are given; an unchanged value costs nothing.
    Vec2 Position() const { return position_; }
    virtual void SetPosition(Vec2 place);
    void SetPosition(float x, float y) { SetPosition(Vec2{x, y}); }
    void SetX(float x) { SetPosition(Vec2{x, position_.y}); }
    void SetY(float y) { SetPosition(Vec2{position_.x, y}); }
    Vec2 Scale() const { return scale_; }
    void SetScale(Vec2 scale);
    void SetScale(float scale) { SetScale(Vec2{scale, scale}); }
    float Rotation() const { return rotation_.x; }
    void SetRotation(float degrees) { SetRotation(Vec2{degrees, degrees}); }
    Vec2 Rotations() const { return rotation_; }  // x and y differ only in skewed nodes
    void SetRotation(Vec2 degrees);
    Vec3 Rotation3d() const;
    void SetRotation3d(Vec3 degrees);
    Vec2 Anchor() const { return anchor_; }  // 0..1 of the size
    virtual void SetAnchor(Vec2 anchor);
    Vec2 Size() const { return size_; }
    virtual void SetSize(Vec2 size);
    Rect Box() const;  // in the parent's space, upright

    // The scale that the node will have after a running scale animation, as given to Run(); without one the
    // present scale. SetScale() and StopAllActions() forget it.
    Vec2 RestScale() const { return rest_scale_.value_or(scale_); }

    // --- Looks
    bool Visible() const { return visible_; }
    virtual void SetVisible(bool visible);
    void Show() { SetVisible(true); }
    void Show(Vec2 scale, int opacity) { SetScale(scale), SetOpacity(opacity), SetVisible(true); }
    void Hide() { SetVisible(false); }
    bool ShownInScene() const;                // visible like all its ancestors, in the running scene
    int Opacity() const { return opacity_; }  // 0..255
    virtual void SetOpacity(int opacity);
    Color Tint() const { return color_; }  // without the opacity
    virtual void SetColor(Color color);
    bool CascadesOpacity() const { return cascade_; }
    void SetCascadesOpacity(bool on);
    // The program that draws this node; null stands for the standard one. Widgets pass it on to all their
    // pictures.
    ProgramState* Program() const;
    virtual void SetProgram(Ref<ProgramState> program);
    // The node that does the drawing: for a widget the picture shown now.
    virtual Node* DrawnNode() { return this; }

    // --- Name
    const std::string& Name() const { return name_; }
    void SetName(std::string name) { name_ = std::move(name); }
    int Tag() const { return tag_; }
    void SetTag(int tag) { tag_ = tag; }

    // --- Tree. Children draw by order, then by age; negative orders lie behind the node itself.
    Node* Parent() const { return parent_; }
    static constexpr int kOwnOrder = std::numeric_limits<int>::min();  // keeps the order that the child has
    virtual void AddChild(Ref<Node> child, int order = kOwnOrder, std::string name = {});
    // Ends the actions and timers of the child and all below it, unless `clean_up` is false.
    virtual void RemoveChild(Node* child, bool clean_up = true);
    virtual void RemoveAllChildren();
    void Remove(bool clean_up = true);                       // from its parent, if any
    void MoveUnder(Node* parent, int order = kOwnOrder);     // to another parent; its actions end
    virtual const std::vector<Ref<Node>>& Children() const;  // in drawing order
    virtual Node* Child(std::string_view name) const;
    virtual Node* ChildByTag(int tag) const;
    template <class T>
    T* ChildAs(std::string_view name) const {
        return dynamic_cast<T*>(Child(name));
    }
    int Order() const { return order_; }
    void SetOrder(int order);
    // Below 0, the node and all below it are drawn before the rest of the scene; above 0, after it.
    float GlobalOrder() const;
    void SetGlobalOrder(float order);

    // --- Conversions, from the lower left corner or from the anchor point.
    const Transform& ToParent() const {
        if (dirty_) Compose();
        return to_parent_;
    }
    Transform ToWorld() const;
    Vec2 ToWorld(Vec2 point) const { return ToWorld() * point; }
    Vec2 FromWorld(Vec2 point) const { return ToWorld().Inverse() * point; }
    Vec2 AnchorToWorld(Vec2 point = {}) const { return ToWorld(point + anchor_ * size_); }
    Vec2 AnchorFromWorld(Vec2 point) const { return FromWorld(point) - anchor_ * size_; }

    // --- Actions
    Action* Run(Ref<Action> action, std::optional<Vec2> rest_scale = {});
    void StopAllActions();  // of this node, not of its children; its timers go on
    void StopAction(Action* action);
    void StopActionsByTag(int tag);
    Action* ActionByTag(int tag) const;
    int RunningActions() const;
    // Pauses the node's own actions and timers, not its children's. What starts on a paused node waits.
    void Pause();
    void Resume();
    void PauseActions();
    void ResumeActions();

    // --- Timers of the node under a text key; they advance while it is in the running scene.
    void Every(std::string_view key, Scheduler::Timing timing, Scheduler::Run run);
    void EveryFrame(std::string_view key, Scheduler::Run run) { Every(key, {}, std::move(run)); }
    void Once(std::string_view key, float delay, Scheduler::Run run);
    void Cancel(std::string_view key);
    void CancelTimers();

    // --- Components
    void AddComponent(Ref<Component> component);
    Component* GetComponent(std::string_view name) const;
    void RemoveComponent(std::string_view name);

    // --- Life
    // Code without a class of its own can set on_enter and on_exit instead, at the end of this class.
    bool Running() const { return running_; }  // in the running scene
    virtual void OnEnter();                    // overrides call the base
    virtual void OnExit();

    // A copy of the node and everything below it: properties, names, tags. Not handlers, actions, timers.
    virtual Ref<Node> Clone() const;

    // --- Drawing. Visit draws the whole subtree; Draw only the node itself.
    virtual void Visit(Painter& painter, const Transform& parent, float opacity);
    // `world` maps the node's own space to the design, `opacity` is the product with all ancestors.
    virtual void Draw(Painter& painter, const Transform& world, float opacity) {}

protected:
    virtual Ref<Node> NewLikeThis() const { return Make<Node>(); }  // for Clone: an empty node of its kind
    virtual void CopyFrom(const Node& from);                        // for Clone: its properties
    virtual void OnSizeChanged(Vec2 old_size) {}
    void SetTransformDirty() { dirty_ = true; }

private:
    friend class ActionRunner;
    friend class Scene;
    friend class Stage;
    struct Extras;  // what few nodes have: components, 3D rotation, global order, program
    Extras& More();
    void SortChildren() const;
    void Compose() const;
    void Detach(Node* child, bool clean_up);
    bool DrawnApart() const;  // because of its global order
    void CleanUp();           // ends the actions and timers of the subtree
    void HoldTimes();         // pauses or resumes actions and timers, to fit the node's state
    void Enter(Component& component);
    void Exit(Component& component);
    void EachComponent(void (Node::*run)(Component&));
    void ForgetRestScale() { rest_scale_.reset(), rest_owner_ = nullptr; }

    // The members used most often come first, close together in memory.
    Vec2 position_, scale_{1, 1}, rotation_, anchor_, size_;
    mutable Transform to_parent_;
    std::unique_ptr<Extras> extras_;
    mutable bool dirty_ = true, unsorted_ = false;
    bool visible_ = true, cascade_ = true, running_ = false;
    bool actions_paused_ = false, timers_paused_ = false, has_timers_ = false;
    Color color_;
    uint8_t opacity_ = 255;
    Node* parent_ = nullptr;
    mutable std::vector<Ref<Node>> children_;
    Action* actions_ = nullptr;  // the first of its running actions
    int order_ = 0, tag_ = -1;
    unsigned age_ = 0;  // higher for children that were added later
    std::string name_;
    std::optional<Vec2> rest_scale_;
    const Action* rest_owner_ = nullptr;  // the action at whose end `rest_scale_` is reset

public:
    std::function<void()> on_enter, on_exit;  // hooks for code that has no class of its own
};

// A timer's key that no other code uses, for one-off work on a node.
std::string FreshKey(std::string_view stem);
