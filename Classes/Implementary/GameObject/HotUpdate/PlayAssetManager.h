// The store's asset packs.
#pragma once

#include "engine/base/Object.h"

class PlayAssetManager : public Object {
public:
    void InitPlayAssetManager();
    void Init();
};
