#pragma once

#include <cstddef>

class LoadRes;

// Loads a resource, or lets it go. Of one that is a list only its entry `index`; true: further ones follow.
bool LoadResource(const LoadRes& res, bool load, size_t index);
