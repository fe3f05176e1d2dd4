// A PNG file on its way to pixels. Other threads work on it, so that a view's pictures are decoded side by
// side, and its hidden ones cost the frame nothing.
#pragma once

#include <memory>
#include <mutex>
#include <string>

#include "engine/render/Picture.h"

// Colours as textures hold them: carrying their alpha.
void Premultiply(std::vector<uint8_t>& rgba);

class Decoding {
public:
    // None: no PNG, or so small that it isn't worth it. Otherwise the bytes are taken.
    static std::shared_ptr<Decoding> Start(std::string& bytes);

    Vec2 size() const { return size_; }  // in pixels, as the file's head says
    // Waits for the thread that has begun, or does the work itself. Once; empty when the file is broken.
    Pixels Take();

private:
    void Run();

    std::string bytes_;
    Vec2 size_;
    std::once_flag once_;
    Pixels pixels_;
};
