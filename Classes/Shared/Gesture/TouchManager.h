// Lies over any screen, and tells its owner what the finger does: taps, double taps, presses, strokes. Sparks
// follow the finger. The screen gets all touches as well.
//
//     auto gestures = CTouchManager::Create(view, {.on_place = ..., .on_stroke = ...});
//     root->AddChild(gestures);
//
// On purpose: two fingers draw one common stroke.
#pragma once

#include <functional>

#include "Shared/Gesture/GeometricRecognizer.h"
#include "engine/base/Math.h"
#include "engine/input/Touches.h"
#include "engine/scene/Node.h"

class CTouchManager final : public Node {
public:
    struct Callbacks {
        // A tap or double tap, and where it ended. A press without a move is a tap.
        std::function<void(int kind, Vec2 place)> on_place;
        std::function<void(int kind)> on_stroke;
    };
    // The callbacks stop once `target` has gone. Places count from the upper left corner.
    static Ref<CTouchManager> Create(Object* target, Callbacks callbacks);

private:
    void Begin(const Touch& touch);
    void Move(const Touch& touch);
    void End(const Touch& touch);
    void Cancel();
    void Click();
    void TellPlace(int kind) const;

    Weak<Object> target_;
    Callbacks callbacks_;
    FingerRecognizer::GeometricRecognizer recognizer_;
    FingerRecognizer::Path path_;
    Ref<Node> effects_;
    Vec2 end_;
    double began_ = 0;  // steady seconds
    bool awaits_second_tap_ = false;
};
