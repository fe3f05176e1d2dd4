// The application that the engine runs. The game core's library makes it in CreateApp().
#pragma once

class App {
public:
    virtual ~App() = default;

    virtual bool Launch() = 0;  // once, when the window and its drawing context stand; false ends the run
    virtual void EnterBackground() = 0;  // no frames until the foreground
    virtual void EnterForeground() = 0;
    virtual void ResignActive() {}  // another window has the player's attention, frames go on
    virtual void BecomeActive() {}
    virtual void SizeChanged(int width, int height) = 0;  // pixels of the surface; the stage has them already
    virtual void Close() = 0;  // the player closes the window, or the run's time is up: the last call
};

// The game core's entry point. The object belongs to the library.
extern "C" App* CreateApp();
