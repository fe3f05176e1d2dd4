// The properties that only few nodes have.
#pragma once

#include "engine/render/Program.h"
#include "engine/scene/Component.h"
#include "engine/scene/Node.h"

struct Node::Extras {
    std::vector<Ref<Component>> components;
    Vec2 tilt;  // degrees around the x and the y axis
    float global_order = 0;
    Ref<ProgramState> program;
};
