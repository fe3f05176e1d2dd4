// What a particle file says: a JSON object whose keys are the fields below, each with a default.
//     {"picture": "effect/spark.png", "add": true, "life": [0.5, 0.2], "color": [255, 226, 120, 255]}
#pragma once

#include <memory>
#include <string>

#include "engine/render/Painter.h"

struct ParticleRecipe {
    // Written as a number or as [base, variance]. A particle gets `base`, up to `variance` more or less.
    struct Spread {
        float base = 0, variance = 0;
        float Draw() const { return base + variance * Chance(); }
    };

    std::string picture;
    Blend blend;          // the key is "add": brightens what lies below
    float count = 20;     // the most particles at a time
    float duration = -1;  // seconds of emission; below 0: endless
    bool free = true;     // particles stay where they were born when the fountain moves
    Vec2 area;            // born up to this far from the middle
    Vec2 gravity;         // units for each second squared
    Spread life{1, 0};    // seconds
    Spread angle{90, 0};  // of the way: 0 right, 90 up
    Spread speed{100, 0};
    Spread size{32, 0}, end_size{32, 0};  // widths
    Spread turn, spin;                    // degrees clockwise, at birth and for each second
    Vec4 color{255, 255, 255, 255}, end_color{255, 255, 255, 0};

    Color ColorAt(float t) const;  // 0 at birth, 1 at the end
    // Shared by all fountains of a file. A faulty value is logged, and replaced by its default.
    static std::shared_ptr<const ParticleRecipe> Load(const std::string& file);
    // Random, -1 to 1, from a generator of its own, so that effects don't change the game's random numbers.
    static float Chance();

private:
    bool Read(const std::string& file);
};
