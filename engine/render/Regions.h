// The named parts of a sheet's or an atlas's picture, as the list beside it gives them:
// [{"name": "bun", "x": 0, "y": 0, "w": 40, "h": 30}, ...], counted from the upper left corner.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Math.h"

class Json;

struct Region {
    std::string name;
    Rect box;  // y from the top
};
// Entries that lie outside the picture or lack a value are left out, each with a log line.
std::vector<Region> ReadRegions(const Json& list, Vec2 picture);
