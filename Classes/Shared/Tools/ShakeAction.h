// Shakes a node around its place, more and more until the end, and puts it back.
#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Action.h"

class ShakeAction final : public Action {
public:
    ShakeAction(float secs, Vec2 strength) : Action(secs), strength_(strength) {}
    static Ref<ShakeAction> create(float secs, float strength) {
        return createWithStrength(secs, strength, strength);
    }
    // `x` and `y` say how far the node moves from its place at most.
    static Ref<ShakeAction> createWithStrength(float secs, float x, float y) {
        return Make<ShakeAction>(secs, Vec2{x, y});
    }

    void Start(Node* target) override;
    void Update(float t) override;
    void Stop() override;
    Ref<Action> Clone() const override { return Make<ShakeAction>(*this); }

private:
    Vec2 strength_, place_;
};
