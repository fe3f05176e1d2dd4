// Pixel work behind drawn texts: outlines and shadows. For the text layout only.
#pragma once

#include <cairo.h>

#include <cstdint>
#include <vector>

#include "engine/render/Picture.h"

Pixels FromSurface(cairo_surface_t* surface);
std::vector<uint8_t> AlphaOf(const Pixels& pixels);
// Returns the mask grown by a round brush. `width` is the mask's, `radius` the brush's, in pixels.
std::vector<uint8_t> Widen(const std::vector<uint8_t>& mask, int width, float radius);
// Paints the mask in a colour behind what the picture shows, moved by whole pixels, y upwards.
void PutBehind(Pixels& pixels, const std::vector<uint8_t>& mask, Color color, Vec2 offset);
