// An event's own button, with its time and progress, which its menu lends to other screens. In the menu's own
// layout it's hidden until another screen has returned it.
#pragma once

#include "Core/Ids.h"
#include "engine/base/Math.h"
#include "engine/base/Object.h"
#include "engine/widgets/Widget.h"

class ActivityInfo;
class Node;

class EventButton {
public:
    EventButton(Widget* button, EViewId menu);

    Node* Borrow(Node* host);
    void Return();
    void Hide();
    void Adjust();  // moves the button to its event's row, clear of the screen's cut-out

private:
    ActivityInfo* Event() const;
    bool IsAtHome() const;
    float Refresh();

    const Ref<Widget> button_;
    const EViewId menu_;
    Node* const home_;  // the menu's layout, which outlives this
    const Vec2 place_;
};
