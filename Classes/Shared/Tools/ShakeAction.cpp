/*
 * Each update draws a fresh offset from the place noted at the start, so jumps don't add up and
 * Stop can restore that place.
 */
#include "Shared/Tools/ShakeAction.h"

#include "engine/base/Random.h"
#include "engine/scene/Node.h"

void ShakeAction::Start(Node* target) {
    Action::Start(target);
    place_ = target->Position();
}

void ShakeAction::Update(float t) {
    const auto aside = [] { return static_cast<float>(Random::Get().C()) / float(Random::kCMax) * 2 - 1; };
    const float x = aside();
    Target()->SetPosition(place_ + strength_ * Vec2{x, aside()} * t);
}

void ShakeAction::Stop() { Target()->SetPosition(place_); }
