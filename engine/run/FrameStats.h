// A line in the corner of the screen: frames a second, and what the last frame drew.
#pragma once

class Painter;

class FrameStats {
public:
    static void SetShown(bool shown);
    static void Draw(Painter& painter, double time);  // called by the stage after all else; `time` in seconds
};
