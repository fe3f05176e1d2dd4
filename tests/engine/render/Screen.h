// A surface with a real drawing context: OpenGL ES 2 on software rendering, without a display.
#pragma once

#include <SDL.h>

#include <ostream>
#include <stdexcept>

#include "engine/base/Leaks.h"
#include "engine/render/Painter.h"
#include "engine/scene/Node.h"

class Screen {
public:
    explicit Screen(int width = 100, int height = 100) : size_{float(width), float(height)} {
        const KeptMemory kept;  // for what the graphics driver never frees
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        if (SDL_Init(SDL_INIT_VIDEO) != 0) throw std::runtime_error(SDL_GetError());
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
        SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
        // Loaded once more than unloaded, so that the driver stays: leak reports need its name.
        static const int loaded = SDL_GL_LoadLibrary(nullptr);
        if (loaded != 0) throw std::runtime_error(SDL_GetError());
        window_ = SDL_CreateWindow("", 0, 0, width, height, SDL_WINDOW_OPENGL);
        context_ = window_ ? SDL_GL_CreateContext(window_) : nullptr;
        if (!context_ || !StartGraphics()) throw std::runtime_error(SDL_GetError());
    }
    ~Screen() {
        StopGraphics();
        SDL_GL_DeleteContext(context_);
        SDL_DestroyWindow(window_);
    }
    Screen(const Screen&) = delete;

    // One frame of what `draw` draws, on black.
    template <class Draw>
    Pixels Show(Draw draw) {
        Painter& painter = Painter::Get();
        painter.BeginFrame(size_, size_, {}, 1);
        if constexpr (std::is_convertible_v<Draw, Node*>)
            static_cast<Node*>(draw)->Visit(painter, {}, 1);
        else
            draw(painter);
        painter.EndFrame();
        return painter.Capture();
    }

private:
    Vec2 size_;
    SDL_Window* window_;
    SDL_GLContext context_;
};

inline constexpr Color kRed{255, 0, 0}, kGreen{0, 255, 0}, kBlue{0, 0, 255}, kNothing{0, 0, 0, 0};

inline Pixels Filled(int width, int height, Color color) {
    Pixels pixels;
    pixels.width = width, pixels.height = height;
    pixels.rgba.resize(static_cast<size_t>(width) * height * 4);
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++) pixels.Set(x, y, color);
    return pixels;
}

// Red, green above blue, white: every turn and flip shows.
inline Pixels Quarters(int side) {
    Pixels pixels = Filled(side, side, kRed);
    for (int y = 0; y < side; y++)
        for (int x = 0; x < side; x++) {
            const bool right = x >= side / 2, low = y >= side / 2;
            pixels.Set(x, y, right ? (low ? kWhite : kGreen) : (low ? kBlue : kRed));
        }
    return pixels;
}

inline Ref<Picture> Plain(Color color, int side = 10) {
    return Picture::FromPixels(Filled(side, side, color));
}

inline void PrintTo(const Color& c, std::ostream* out) {
    *out << "(" << int(c.r) << " " << int(c.g) << " " << int(c.b) << " " << int(c.a) << ")";
}
