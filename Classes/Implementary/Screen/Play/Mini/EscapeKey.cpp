/*
 * Turns a finger's movement into a pin's place and decides when a key changes state. Move slides a
 * pin along its opening axis and switches it at the far end; End settles a touch that stopped
 * earlier, as a tap or a long enough drag. Lifts don't slide, so they leave the decision to End.
 */
#include "Implementary/Screen/Play/Mini/EscapeKey.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float kTapReach = 15;       // a finger that moves further along a pin drags it
constexpr float kSwitchShare = 0.7f;  // a key released after this share of its way goes on to the end

float Along(Vec2 way, Vec2 axis) { return way.x * axis.x + way.y * axis.y; }

// On purpose: a drag backwards counts as well.
bool IsFar(float moved, float between) {
    constexpr float kSameLine = 30;
    moved = std::abs(moved), between = std::abs(between);
    return between > kSameLine && moved < between && moved / between > kSwitchShare;
}

}  // namespace

void EscapeKeyInfo::Switch() {
    if (IsLift())
        state = state == kUp ? kDown : kUp;
    else
        state = state == kClosed ? kOpen : kClosed;
}

Vec2 EscapeKeyInfo::Rest() const {
    const int at_a = type == kLiftFromTop ? kUp : IsLift() ? kDown : kClosed;
    return state == at_a ? rest_a : rest_b;
}

Vec2 EscapeKeyInfo::Opening() const {
    // In the order of Type, which serves as the index: kPinLeft is 3, and 3 - 1 = 2 picks {-1, 0}.
    constexpr Vec2 kWays[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}};
    return IsLift() ? Vec2{} : kWays[type - kPinUp];
}

float EscapeKeyInfo::Travel() const { return std::trunc(Along(rest_b - rest_a, Opening())); }

Vec2 EscapeTouch::Move(Vec2 way) {
    if (switched_ || key_->IsLift()) return place_;
    const Vec2 onward = key_->Opening() * (key_->state == EscapeKeyInfo::kClosed ? 1.f : -1.f);
    const float moved = Along(way, onward);
    if (std::abs(moved) <= kTapReach) return place_;
    is_tap_ = false;
    // With a travel of 100, a drag of 60 shows 60, 130 is cut to 100, and -40 stays at rest.
    const float travel = key_->Travel(), shift = blocked_ ? 0 : std::clamp(moved, 0.f, travel);
    place_ = key_->Rest() + onward * shift;
    if (shift == travel && travel > 0) {
        key_->Switch();
        // Switch has flipped the state and with it the sense of `onward`, so further moves must
        // keep place_.
        switched_ = true;
    }
    return place_;
}

bool EscapeTouch::End(Vec2 way) {
    if (switched_) return false;
    const Vec2 between = key_->rest_a - key_->rest_b;
    return is_tap_ || IsFar(way.x, between.x) || IsFar(way.y, between.y);
}
