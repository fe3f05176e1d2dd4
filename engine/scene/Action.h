// Changes a node over time: `node->Run(Sequence({Wait(1), FadeTo(0, 0.3f), RemoveSelf()}))`.
//
// - Start values are read when a step starts. Update(1) is always the last update of a step.
// - A sequence has one clock: time left over flows on into the next step, so several short steps may end
//   in one frame, in order.
// - Moves add to what else moves the node: two at once stack. The same holds for RotateBy and ScaleBy, not
//   for ScaleTo and FadeTo.
// - A new action gets its first update in the action phase of the frame, never inside Run.
// - Stopping drops an action where it is: no callbacks, no end values, no Stop hook.
// - Actions advance only while their node is in the running scene. Hidden nodes animate.
#pragma once

#include <functional>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Object.h"
#include "engine/scene/Ease.h"

class Node;

class Action : public Object {
public:
    explicit Action(float secs = 0) { SetDuration(secs); }
    // A copy has not started and has no target.
    Action(const Action& other)
        : Object(other), secs_(other.secs_), harmless_(other.harmless_), tag_(other.tag_) {}

    float Duration() const { return secs_; }  // infinite for RepeatForever
    int Tag() const { return tag_; }
    void SetTag(int tag) { tag_ = tag; }

    // Called when the action begins on this node, just before its first update.
    virtual void Start(Node* target) { target_ = target; }
    virtual void Update(float t) = 0;  // 0..1 of the duration, changed by an Eased() around it
    virtual void Stop() {}             // after the last Update, and only after a natural end
    virtual Ref<Action> Clone() const = 0;
    virtual Ref<Action> Reverse() const;  // null if there is no way back
    // Moves the action's own clock on, and returns true at its end. Overridden by actions that hold others,
    // never end by themselves (a layout's timeline) or follow another clock.
    virtual bool Step(float dt);

protected:
    Node* Target() const { return target_; }
    void SetDuration(float secs) { secs_ = secs > 0 ? secs : 0; }
    void SetLeftOver(float secs) { left_over_ = secs; }  // overrides of Step() call it at their end
    // `harmless`: no update can remove the target, so the runner needn't keep it alive.
    void SetHarmless(bool harmless) { harmless_ = harmless; }

private:
    friend class ActionRunner;

    Node* target_ = nullptr;
    double elapsed_ = 0;
    float secs_ = 0;
    float left_over_ = 0;  // what remained of the frame's time at the action's end
    bool started_ = false, harmless_ = false;
    int tag_ = -1;
    // For the runner: the place among all running actions, and the next action of the same node.
    int slot_ = -1;
    Action* next_ = nullptr;
};

using Actions = std::vector<Ref<Action>>;

Ref<Action> Wait(float secs);
Ref<Action> Call(std::function<void()> run);
Ref<Action> MoveTo(Vec2 place, float secs, Ease ease = {});
Ref<Action> MoveBy(Vec2 way, float secs, Ease ease = {});
Ref<Action> ScaleTo(Vec2 scale, float secs, Ease ease = {});
Ref<Action> ScaleTo(float scale, float secs, Ease ease = {});
Ref<Action> ScaleBy(Vec2 factor, float secs, Ease ease = {});
Ref<Action> RotateTo(float degrees, float secs, Ease ease = {});  // the shorter way
Ref<Action> RotateBy(float degrees, float secs, Ease ease = {});
Ref<Action> Rotate3dBy(Vec3 degrees, float secs, Ease ease = {});
Ref<Action> FadeTo(int opacity, float secs, Ease ease = {});
Ref<Action> FadeIn(float secs, Ease ease = {});
Ref<Action> FadeOut(float secs, Ease ease = {});
Ref<Action> TintTo(Color color, float secs, Ease ease = {});
Ref<Action> Blink(int times, float secs);
Ref<Action> JumpTo(Vec2 place, float height, int jumps, float secs, Ease ease = {});
Ref<Action> JumpBy(Vec2 way, float height, int jumps, float secs, Ease ease = {});
Ref<Action> BezierTo(Vec2 control1, Vec2 control2, Vec2 place, float secs, Ease ease = {});
Ref<Action> BezierBy(Vec2 control1, Vec2 control2, Vec2 way, float secs, Ease ease = {});
Ref<Action> ProgressTo(float percent, float secs, Ease ease = {});  // on a Progress node
Ref<Action> ProgressFromTo(float from, float to, float secs, Ease ease = {});
Ref<Action> Appear();  // makes the node visible
Ref<Action> Vanish();
Ref<Action> RemoveSelf();
Ref<Action> Place(Vec2 place);

Ref<Action> Sequence(Actions steps);  // empty entries are left out
Ref<Action> Together(Actions parts);  // as long as its longest part
Ref<Action> Repeat(Ref<Action> action, int times);
Ref<Action> RepeatForever(Ref<Action> action);
Ref<Action> Eased(Ref<Action> action, Ease ease);
// Changes a value of the caller's own: `update` gets 0..1.
Ref<Action> Over(float secs, std::function<void(float t)> update, Ease ease = {});
