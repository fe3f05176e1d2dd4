// A line drawing that takes on the colours of a finished picture of the same size, part by part.
//
// A part is a few points. From each, the rows above and below take on the point's colour wherever the
// finished picture has it, until a row has none. So no row may have the same colour in two parts.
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
