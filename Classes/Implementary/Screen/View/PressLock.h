// Locks the screen for one press of a widget. It lives on the widget and lets go when the press has ended,
// and also when the widget leaves the scene or dies before that, or when the animation that should have ended
// the press was stopped.
#pragma once

#include <string>

#include "engine/scene/Component.h"

class Widget;

class PressLock final : public Component {
public:
    static void Hold(Widget* widget, const std::string& name);
    static void Release(Widget* widget);

    explicit PressLock(std::string lock_name);
    ~PressLock() override;
    void OnExit() override;
    void Update(float dt) override;

private:
    void Unlock();
    std::string lock_name_;
    float secs_without_finger_ = 0;
    bool held_ = true;
};
