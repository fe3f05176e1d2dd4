// A line drawing that takes on the colours of a finished picture of the same size, part by part.
//
// A part is a few points. From each, its colour fills every row up and down until one has none of it: a band,
// not an area. So a colour stands in the rows of one part only.
#pragma once

#include "engine/render/Picture.h"

class ColouringPicture {
public:
    static constexpr int kParts = 9;

    ColouringPicture(const Pixels& blank, Pixels full)
        : blank_(blank), full_(std::move(full)), canvas_(blank) {}

    void Colour(int part) { Fill(part, full_); }
    void Clear(int part) { Fill(part, blank_); }
    void ColourOnly(int parts);  // the first ones
    const Pixels& canvas() const { return canvas_; }

    void FillFrom(const Pixels& source, int x, int y);

private:
    void Fill(int part, const Pixels& source);
    bool FillRow(const Pixels& source, int y, Color seed);

    Pixels blank_, full_, canvas_;
};
