/*
 * Disables a widget for as long as a hold lasts; the widget knows its hold only weakly, so an
 * animation has to own it.
 */
#include "engine/widgets/TouchHold.h"

#include "engine/widgets/Widget.h"

void TouchHold::End() {
    if (std::exchange(ended_, true)) return;
    // The widget may be gone by now.
    if (Widget* widget = widget_.get()) widget->SetEnabled(true);
}

bool Widget::Held() const {
    const auto hold = touch_hold_.lock();
    return hold && !hold->Ended();
}

std::shared_ptr<TouchHold> HoldTouches(Node* node) {
    auto* widget = dynamic_cast<Widget*>(node);
    if (!widget) return {};
    if (!widget->Enabled()) return widget->touch_hold_.lock();
    widget->SetEnabled(false);
    auto hold = std::make_shared<TouchHold>(widget);
    widget->touch_hold_ = hold;
    return hold;
}
