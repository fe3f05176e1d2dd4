// The keys of the escape puzzle: pins that slide out of the house, and lifts. Where they lie and how a finger
// moves them; no screen.
#pragma once

#include <vector>

#include "engine/base/Math.h"

struct EscapeKeyInfo {
    enum Type { kPinUp = 1, kPinDown, kPinLeft, kPinRight, kLiftFromTop, kLiftFromBottom };  // how it opens
    enum State { kOpen = 1, kClosed, kUp, kDown };
    struct Cell {
        int row, col;
    };

    bool IsLift() const { return type >= kLiftFromTop; }
    void Switch();
    Vec2 Rest() const;     // where the key lies in its current state
    Vec2 Opening() const;  // the direction in which a pin opens, one unit long
    float Travel() const;  // how far a pin slides

    int id, type;
    int touch_count, collide_count;  // how many panels take touches, and how many hit figures
    int state;
    Vec2 rest_b;
    std::vector<Cell> cells;  // covered by a pin; for a lift, the upper place of its platform
    Vec2 rest_a = {};         // the key's place in the layout
};

// What one finger does to a key, from its touch to its release. It switches the key once at the most.
class EscapeTouch {
public:
    explicit EscapeTouch(EscapeKeyInfo* key) : key_(key) {}

    // `way`: how far the finger is from where its touch began. Move returns where the key lies now.
    Vec2 Move(Vec2 way);
    bool End(Vec2 way);  // whether the key is to switch now
    void Block() { blocked_ = true; }
    bool IsSwitched() const { return switched_; }

private:
    EscapeKeyInfo* key_;
    Vec2 place_ = key_->Rest();
    bool is_tap_ = true, switched_ = false;
    bool blocked_ = false;  // the key has run into a figure's back, and doesn't follow the finger
};
