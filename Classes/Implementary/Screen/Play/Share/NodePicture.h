// Saves a part of a view as a picture file.
#pragma once

#include <functional>
#include <string>

#include "engine/base/Object.h"

class Node;

// Draws `copy`, a node without a parent, upright and at its own size. `done` comes in a later frame.
void SaveNodePicture(const Ref<Node>& copy, const std::string& path, std::function<void(bool written)> done);
