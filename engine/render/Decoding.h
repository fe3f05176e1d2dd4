// Decodes a PNG file on another thread: a view's pictures are decoded side by side, and hidden ones don't
// delay a frame.
#pragma once

#include <memory>
#include <mutex>
#include <string>

#include "engine/render/Picture.h"

// Multiplies the colours by their alpha, as textures hold them.
void Premultiply(std::vector<uint8_t>& rgba);

class Decoding {
public:
    // Takes the bytes and begins to decode them. Null if they are no PNG or a tiny one: then `bytes` stay.
    static std::shared_ptr<Decoding> Start(std::string& bytes);

    Vec2 size() const { return size_; }  // in pixels, as the file's head says
    // Waits for the other thread if it has begun, else decodes here. To be called once; empty when the file
    // is broken.
    Pixels Take();

private:
    void Run();

    std::string bytes_;
    Vec2 size_;
    std::once_flag once_;
    Pixels pixels_;
};
