// Puts a picture into the device's gallery. `done` runs once, and inside the call if the picture can't be
// read or copied.
#pragma once

#include <functional>
#include <string>

#include "Platform/Bridge/Entry.h"

class QORNativeImageToGallery {
public:
    static void SaveImageToGallery(const std::string& path, std::function<void(bool saved)> done);
    // Two classes of the host can save pictures; `answer` is the entry by which `class_path` reports back.
    static void SaveThrough(const char* class_path, Entry answer, const std::string& path,
                            std::function<void(bool saved)> done);
};
