// Passes on to the game what the player does with mouse, fingers and keyboard.
#pragma once

#include "engine/base/Events.h"

union SDL_Event;
struct SDL_Window;

class WindowInput {
public:
    explicit WindowInput(SDL_Window* window);

    void Handle(const SDL_Event& event);
    // The device's back key. An open keyboard closes first.
    static void GoBack();

private:
    void KeyDown(int key, bool with_control);
    void KeyUp(int key);
    void Wheel(float x, float y);

    SDL_Window* window_;
    ScopedListener text_starts_, text_ends_;
};
