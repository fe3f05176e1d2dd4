// The player's records in the cloud, which the application around the game reaches.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Object.h"

class StorageInterface : public Object {
public:
    static StorageInterface* SharedStorageInterface();

    void RegistOstrelAllKeys(const std::vector<std::string>& keys);
};
