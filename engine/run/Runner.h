// Runs an App: its window and drawing context, the frame loop, and all that a player does to the window.
//
// Headless there is no window: pictures are drawn by software, sound is silent, and each frame is exactly
// 1/60 s long, on every clock that the game reads, however quickly it is computed.
#pragma once

#include <memory>
#include <string>

class App;

class Runner {
public:
    struct Options {
        std::string title, icon;  // `icon` is the path of a picture in the game's content
        int width = 1580, height = 720;
        bool headless = false;
        bool draws = true;  // false, headless only: no drawing context either, for tests
    };

    Runner(App& app, Options options);
    ~Runner();

    // False, with a log line, when there is no screen or the app doesn't start.
    bool Start();
    // Input, one frame, and the wait for the next one. False once the game has ended.
    bool Frame();
    // Ends the game as closing the window does.
    void Close();
    double Seconds() const { return seconds_; }  // the length of all frames since the start

    void EnterBackground();
    void EnterForeground();
    void Resize(int width, int height);
    // Draws one more frame and writes it to `path`, always as PNG; false when that failed.
    bool Shot(const std::string& path);

private:
    bool OpenWindow();
    void HandleEvents();
    void ApplySize();
    void WaitForFrame();

    struct Screen;  // SDL's window and input; null without a drawing context
    App& app_;
    Options options_;
    std::unique_ptr<Screen> screen_;
    std::string shot_;
    double seconds_ = 0, last_frame_ = 0;
    bool started_ = false, closed_ = false, in_background_ = false, shot_ok_ = false;
};
