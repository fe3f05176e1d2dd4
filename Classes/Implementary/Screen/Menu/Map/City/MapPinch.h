// Zooms a map between two fingers, about the point between them. No touch listener feeds it at present:
// players only drag the map.
#pragma once

#include <map>

#include "engine/base/Math.h"

class Node;

class MapPinch {
public:
    explicit MapPinch(Node* content = nullptr) : content_(content) {}

    void Begin(int finger, Vec2 place);
    void Move(int finger, Vec2 place);
    void End(int finger) { fingers_.erase(finger); }

private:
    float Distance() const;

    Node* content_;  // owned by the layout
    std::map<int, Vec2> fingers_;
    float start_distance_ = 0, start_scale_ = 1;
};
