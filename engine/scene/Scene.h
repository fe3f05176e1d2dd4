// The root of what is on the screen. The stage shows one at a time, two during a fade.
#pragma once

#include "engine/scene/Node.h"

class Scene : public Node {
public:
    Scene();
};
