#pragma once

#include <cstddef>

class LoadRes;

// Loads or releases a resource; of a list, only the entry `index`. True: the list has more entries after it.
bool LoadResource(const LoadRes& res, bool load, size_t index);
