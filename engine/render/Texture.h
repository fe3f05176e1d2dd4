// Memory of the graphics card that holds one picture or many.
#pragma once

#include <cstdint>

#include "engine/base/Math.h"
#include "engine/base/Object.h"

class Texture : public Object {
public:
    // `rgba`: rows from the top, premultiplied; null leaves the content undefined until it is written.
    // `fine`: 8 bits a channel, else 4, for render targets.
    Texture(int width, int height, const uint8_t* rgba, bool fine = true);
    ~Texture() override;

    unsigned Id() const;  // 0 once the drawing context has gone
    int Width() const { return width_; }
    int Height() const { return height_; }
    int Bytes() const { return width_ * height_ * (fine_ ? 4 : 2); }
    void Write(int x, int y, int width, int height, const uint8_t* rgba);

    // A place that is white all around, so that plain colours draw together with pictures. Below 0: none.
    Vec2 white{-1, -1};

    // Grows whenever any texture changes, comes or goes.
    static unsigned Changes();
    static void NoteChange();

private:
    unsigned id_ = 0, context_;
    int width_, height_;
    bool fine_;
};

// The number of the current drawing context; what belongs to another one is gone. 0: there is none.
unsigned GraphicsContext();
int LargestTexture();
