/*
 * Keeps the last place of each finger and, while exactly two are down, scales the content by how
 * far they have spread since the second one landed.
 */
#include "Implementary/Screen/Menu/Map/City/MapPinch.h"

#include <cmath>

#include "engine/scene/Node.h"

float MapPinch::Distance() const {
    const Vec2 way = fingers_.rbegin()->second - fingers_.begin()->second;
    return std::hypot(way.x, way.y);
}

void MapPinch::Begin(int finger, Vec2 place) {
    fingers_[finger] = place;
    if (fingers_.size() != 2) return;
    start_distance_ = Distance();
    start_scale_ = content_->Scale().x;
}

void MapPinch::Move(int finger, Vec2 place) {
    if (!fingers_.contains(finger)) return;
    fingers_[finger] = place;
    // A zero start would divide by zero, and a zero distance would shrink the map to nothing.
    if (fingers_.size() != 2 || start_distance_ <= 0 || Distance() <= 0) return;
    const Vec2 middle = (fingers_.begin()->second + fingers_.rbegin()->second) / 2;
    const Vec2 held = content_->FromWorld(middle);
    // Fingers that go from 100 to 150 apart turn a scale of 1 into 1.5.
    content_->SetScale(start_scale_ * Distance() / start_distance_);
    const Node* parent = content_->Parent();
    content_->SetPosition(content_->Position() + parent->FromWorld(middle) -
                          parent->FromWorld(content_->ToWorld(held)));
}
