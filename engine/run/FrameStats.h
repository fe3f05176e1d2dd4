// A line in the corner of the screen: frames a second, and what the last one drew.
#pragma once

class Painter;

class FrameStats {
public:
    static void SetShown(bool shown);
    static void Draw(Painter& painter, double time);  // by the stage, over everything; `time` in seconds
};
