// Touches on a running scene, as the window would send them.
#pragma once

#include "engine/input/Touches.h"
#include "engine/widgets/Widget.h"
#include "tests/engine/scene/OnStage.h"

class Fingers : public OnStage {
protected:
    Fingers() { Stage::Get().SetSurface({1580, 720}); }
    ~Fingers() override { Touches::Get().CancelAll(); }

    // A widget that takes touches and notes their phases in `log_`.
    Widget* Add(Rect box, const std::string& name, Node* parent = nullptr, int order = 0) {
        auto widget = Make<Widget>();
        widget->SetAnchor({});
        widget->SetPosition(box.Origin());
        widget->SetSize(box.Size());
        widget->SetTouchOn(true);
        widget->SetName(name);
        Note(widget);
        (parent ? parent : scene.get())->AddChild(Ref<Node>(widget.get()), order);
        return Pooled(widget);
    }
    void Note(Widget* widget) {
        widget->SetTouchHandler([this](Widget* touched, TouchPhase phase) {
            static constexpr const char* kPhases[] = {"began", "moved", "ended", "cancelled"};
            log_.push_back(touched->Name() + " " + kPhases[static_cast<int>(phase)]);
        });
    }

    static void Tap(Vec2 place, int finger = 0) {
        Touches::Get().Begin(finger, place);
        Touches::Get().End(finger);
    }
    // One step a frame, as a player's finger moves.
    static void Drag(Vec2 from, Vec2 to, int steps = 10, bool lift = true) {
        Touches::Get().Begin(0, from);
        for (int i = 1; i <= steps; ++i) {
            Touches::Get().Move(0, from + (to - from) * (static_cast<float>(i) / static_cast<float>(steps)));
            Frames(1);
        }
        if (lift) Touches::Get().End(0);
    }

    // The phases noted since the last call.
    std::vector<std::string> Log() { return std::exchange(log_, {}); }

    std::vector<std::string> log_;
};
