/*
 * Gives nodes their touch handling, pins and copying. Press ends in OnTouch, as the dispatcher's
 * touches do; OnTouch stores the touch, updates the highlight and then runs the handler. Hit tests
 * the widget's own box, and HitThroughClips adds the boxes of the ancestors that clip.
 * OnSizeChanged passes a new size on to the child widgets, which move and stretch by their pins.
 */
#include "engine/widgets/Widget.h"

#include "engine/widgets/TouchHold.h"

Widget::Widget() { SetAnchor({0.5f, 0.5f}); }

void Widget::SetEnabled(bool enabled) {
    enabled_ = enabled;
    // If code disables the widget during an animation that holds its touches, it stays disabled after that.
    if (const auto hold = enabled ? nullptr : touch_hold_.lock()) hold->Leave();
}

bool Widget::Press() {
    if (!Visible() || !enabled_ || !touch_on_) return false;
    // The handler may remove the widget at Began, and Ended still needs it.
    const Ref<Widget> alive(this);
    const Touch touch = MiddleTouch();
    OnTouch(touch, TouchPhase::Began);
    OnTouch(touch, TouchPhase::Ended);
    return true;
}

Touch Widget::MiddleTouch() const {
    const Vec2 middle = ToWorld(Size() * 0.5f);
    return {.id = -1, .start = middle, .previous = middle, .now = middle};
}

void Widget::ParentResized(Vec2 old_size, Vec2 new_size) {
    const Vec2 grown = new_size - old_size;
    // If the parent widens from 800 to 1000, a size pin of 1 adds 200 to the width, and a place
    // pin of 0.5 moves the widget right by 100.
    if (pins_.size != Vec2{}) SetSize(Size() + pins_.size * grown);
    SetPosition(Position() + pins_.place * grown);
}

void Widget::OnSizeChanged(Vec2 old_size) {
    // A copy, since a resized child may remove others.
    for (const Ref<Node>& child : std::vector<Ref<Node>>(Children()))
        if (auto* widget = dynamic_cast<Widget*>(child.get())) widget->ParentResized(old_size, Size());
}

bool Widget::Hit(Vec2 point) const {
    const Transform world = ToWorld();
    // A scale of 0 leaves a transform that has no inverse.
    if (world.a * world.d == world.b * world.c) return false;  // squeezed to nothing
    const Vec2 inside = world.Inverse() * point;
    return Size().x > 0 && Size().y > 0 && Rect{0, 0, Size().x, Size().y}.Contains(inside);
}

bool Widget::HitThroughClips(Vec2 point) const {
    if (!Hit(point)) return false;
    for (const Node* node = Parent(); node; node = node->Parent()) {
        const auto* widget = dynamic_cast<const Widget*>(node);
        // The qualified call tests the plain box, even where a subclass overrides Hit.
        if (widget && widget->ClipsTouches() && !widget->Widget::Hit(point)) return false;
    }
    return true;
}

void Widget::OnTouch(const Touch& touch, TouchPhase phase) {
    touch_ = touch;
    // Sliding off drops the highlight and sliding back restores it; Ended and Cancelled clear it
    // before the handler runs.
    const bool held = phase == TouchPhase::Began || (phase == TouchPhase::Moved && Hit(touch.now));
    if (held != highlighted_) SetHighlighted(held);
    RunHandler(phase);
}

void Widget::RunHandler(TouchPhase phase) {
    if (!handler_) return;
    // The handler may replace itself or remove the widget.
    const Ref<Widget> alive(this);
    // A copy, since SetTouchHandler inside the call would otherwise destroy the function that is
    // running.
    const TouchHandler running = handler_;
    running(this, phase);
}

void Widget::OnExit() {
    if (highlighted_) SetHighlighted(false);  // a removed widget isn't told of its touch's end
    Node::OnExit();
}

void Widget::CopyFrom(const Node& from) {
    Node::CopyFrom(from);
    const auto& widget = static_cast<const Widget&>(from);
    touch_on_ = widget.touch_on_;
    swallows_ = widget.swallows_;
    forwards_ = widget.forwards_;
    // Set directly, since SetLayoutScale would overwrite the current scale, too.
    layout_scale_ = widget.layout_scale_;
    pins_ = widget.pins_;
    custom_text_ = widget.custom_text_;
    // These two go through virtual setters, so that a subclass can bring its looks in line.
    SetFlip(widget.flip_x_, widget.flip_y_);
    SetEnabled(widget.enabled_);
}
