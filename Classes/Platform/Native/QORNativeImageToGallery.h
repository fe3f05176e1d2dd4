// Puts a picture into the device's gallery. `done` runs once: inside the call when the picture can't be read
// or copied.
#pragma once

#include <functional>
#include <string>

#include "Platform/Bridge/Entry.h"

class QORNativeImageToGallery {
public:
    static void SaveImageToGallery(const std::string& path, std::function<void(bool saved)> done);
    // Two classes of the host do it, each with an entry of its own.
    static void SaveThrough(const char* class_path, Entry answer, const std::string& path,
                            std::function<void(bool saved)> done);
};
