#pragma once

#include <cstddef>

class LoadRes;

// Loads a resource, or releases it. If it's a list, only its entry `index`; true: more entries follow.
bool LoadResource(const LoadRes& res, bool load, size_t index);
