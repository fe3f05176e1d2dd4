// A line drawing that takes on the colours of a finished picture of the same size, part by part.
//
// A part is a few points of the finished picture. Colouring goes up and down from each point, and copies from
// every row all pixels of the point's colour, until a row has none. So two parts mustn't have the same colour
// in one row.
#pragma once

#include "engine/render/Picture.h"

class ColouringPicture {
public:
    static constexpr int kParts = 9;

    ColouringPicture(const Pixels& blank, Pixels full)
        : blank_(blank), full_(std::move(full)), canvas_(blank) {}

    void Colour(int part) { Fill(part, full_); }
    void Clear(int part) { Fill(part, blank_); }
    void ColourOnly(int parts);  // colours the first `parts`, and no others
    const Pixels& canvas() const { return canvas_; }

    void FillFrom(const Pixels& source, int x, int y);

private:
    void Fill(int part, const Pixels& source);
    bool FillRow(const Pixels& source, int y, Color seed);

    Pixels blank_, full_, canvas_;
};
