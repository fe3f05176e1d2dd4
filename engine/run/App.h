// What the game core tells the engine to run: one object, made by the library's entry point.
#pragma once

class App {
public:
    virtual ~App() = default;

    virtual bool Launch() = 0;  // once, when the window and its drawing context stand; false ends the run
    virtual void EnterBackground() = 0;
    virtual void EnterForeground() = 0;
    virtual void ResignActive() {}
    virtual void BecomeActive() {}
    virtual void SizeChanged(int width, int height) = 0;  // pixels of the surface
    virtual void Close() = 0;                             // the player closes the window
};

// The game core's entry point.
extern "C" App* CreateApp();
