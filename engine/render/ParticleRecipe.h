// What a particle file says. content/particles/README.md describes the keys.
#pragma once

#include <memory>
#include <string>

#include "engine/render/Painter.h"

struct ParticleRecipe {
    // A value and how far it may lie off either way.
    struct Spread {
        float base = 0, variance = 0;
        float Draw() const { return base + variance * Chance(); }
    };

    std::string picture;
    Blend blend;
    float count = 20, duration = -1;
    bool free = true;
    Vec2 area, gravity;
    Spread life{1, 0}, angle{90, 0}, speed{100, 0}, size{32, 0}, end_size{32, 0}, turn, spin;
    Vec4 color{255, 255, 255, 255}, end_color{255, 255, 255, 0};

    Color ColorAt(float t) const;  // 0 at birth, 1 at the end
    // Shared by all fountains of a file. A fault is logged; what the file says well holds.
    static std::shared_ptr<const ParticleRecipe> Load(const std::string& file);
    // -1 to 1, from a generator of its own: looks must not change the game's chances.
    static float Chance();

private:
    bool Read(const std::string& file);
};
