// The buttons of one panel, of which only the first press counts: while they are locked, they take no
// touches, and ignore the back key as well. They keep their looks.
#pragma once

#include <algorithm>
#include <vector>

#include "Core/Callback.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "engine/widgets/Widget.h"

class ButtonLock {
public:
    // A press locks all buttons. Call Unlock if the panel stays open after it.
    void OnPress(Widget* button, Callback run, bool animate = true) {
        if (!button) return;
        if (std::find(buttons_.begin(), buttons_.end(), button) == buttons_.end()) buttons_.push_back(button);
        const auto press = [this, run = std::move(run)] {
            if (locked_) return;
            Lock();
            Run(Callback(run));  // a copy, since `run` may set another handler
        };
        ClickListeners::AddTouchListener(button, press, animate, ClickListeners::kButtonSound, animate);
        button->SetTouchOn(!locked_);
    }
    void Lock() { Set(true); }
    void Unlock() { Set(false); }
    bool IsLocked() const { return locked_; }

private:
    void Set(bool locked) {
        locked_ = locked;
        for (Widget* button : buttons_) button->SetTouchOn(!locked);
    }

    std::vector<Widget*> buttons_;  // owned by the layout
    bool locked_ = false;
};
