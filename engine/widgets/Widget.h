// A node that the player can touch.
//
// It takes touches only while both Enabled and TouchOn are on; else they pass to what lies below. Only
// Enabled changes the looks: off, a button shows its disabled picture. Simulated presses need both, as
// fingers do. Installing a handler switches neither on.
#pragma once

#include <functional>
#include <string>

#include "engine/base/Math.h"
#include "engine/input/Touches.h"
#include "engine/scene/Node.h"

class Widget : public Node {
public:
    Widget();

    bool Enabled() const { return enabled_; }
    virtual void SetEnabled(bool enabled);
    bool Held() const;  // disabled by a running animation; still looks enabled
    bool TouchOn() const { return touch_on_; }
    void SetTouchOn(bool on) { touch_on_ = on; }
    bool Swallows() const { return swallows_; }
    void SetSwallows(bool on) { swallows_ = on; }
    // On: ancestors that scroll see touches, too, and take over drags past a threshold.
    void SetForwards(bool on) { forwards_ = on; }
    bool Forwards() const { return forwards_; }
    bool Highlighted() const { return highlighted_; }
    virtual void SetHighlighted(bool on) { highlighted_ = on; }
    virtual void SetFlip(bool x, bool y) { flip_x_ = x, flip_y_ = y; }
    bool FlipX() const { return flip_x_; }
    bool FlipY() const { return flip_y_; }

    // A widget has one handler. The handler may replace itself while it runs.
    using TouchHandler = std::function<void(Widget*, TouchPhase)>;
    void SetTouchHandler(TouchHandler handler) { handler_ = std::move(handler); }
    bool HasTouchHandler() const { return handler_ != nullptr; }
    // The touch that the handler is called for.
    const Touch& CurrentTouch() const { return touch_; }
    // Taps the widget by code. Returns false if it's hidden or takes no touches.
    bool Press();

    // The scale from the layout file. Animations don't change it.
    Vec2 LayoutScale() const { return layout_scale_; }
    void SetLayoutScale(Vec2 scale) { SetScale(layout_scale_ = scale); }

    // How the widget follows its parent's size: the share of the parent's growth that its place and its own
    // size take. Place 0 keeps the distance from the parent's lower left corner, 0.5 from its middle, 1 from
    // its upper right corner; size 1 stretches. Pins act only when the parent's size changes: code may move
    // widgets freely.
    struct Pins {
        Vec2 place, size;
    };
    void SetPins(const Pins& pins) { pins_ = pins; }
    void ParentResized(Vec2 old_size, Vec2 new_size);

    // The free text that the layout file calls "custom".
    const std::string& CustomText() const { return custom_text_; }
    void SetCustomText(std::string text) { custom_text_ = std::move(text); }

    // --- For the dispatcher. The point is in the design's space.
    virtual bool Hit(Vec2 point) const;      // in the widget's own box
    bool HitThroughClips(Vec2 point) const;  // and in the box of every ancestor that clips
    virtual bool ClipsTouches() const { return false; }
    // Ended: lifted inside. Cancelled: lifted outside, or taken away.
    virtual void OnTouch(const Touch& touch, TouchPhase phase);
    // Called for touches on descendants that forward them. A scroll view takes drags over here.
    virtual void OnForwarded(Widget* from, const Touch& touch, TouchPhase phase) {}

    void OnExit() override;

protected:
    Ref<Node> NewLikeThis() const override { return Make<Widget>(); }
    void CopyFrom(const Node& from) override;
    void OnSizeChanged(Vec2 old_size) override;  // children that are widgets follow by their pins
    void RunHandler(TouchPhase phase);

private:
    friend std::shared_ptr<class TouchHold> HoldTouches(Node* node);
    Touch MiddleTouch() const;

    bool enabled_ = true, touch_on_ = false, swallows_ = true, forwards_ = true, highlighted_ = false;
    bool flip_x_ = false, flip_y_ = false;
    TouchHandler handler_;
    Touch touch_;
    Vec2 layout_scale_{1, 1};
    Pins pins_;
    std::string custom_text_;
    std::weak_ptr<TouchHold> touch_hold_;  // of the animation that disabled the widget
};
