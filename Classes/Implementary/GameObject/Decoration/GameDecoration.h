// A decoration of the restaurant on the screen.
#pragma once

#include "engine/base/Object.h"

class Node;
class Widget;

class GameDecoration : public Object {
public:
    void InitDecoration(int id, Node* panel, bool with_progress);
    Widget* GetRecommendDecorationWidget() const;  // the one that can be improved now
};
