// The pictures of animated figures. They lie in the engine's cache of all pictures.
#pragma once

#include <string>

#include "engine/render/Picture.h"

class SpineTextureCache {
public:
    static Ref<Picture> AddImage(const std::string& file) { return Pictures::Get().Load(file); }
    // Nodes that still show the picture keep it alive. False if the cache doesn't have it.
    static bool RemoveTexture(const std::string& file) {
        if (!Pictures::Get().Find(file)) return false;
        Pictures::Get().Drop(file);
        return true;
    }
};
