// The one timer that drives the game's logic: each frame the state machines, then the ad policy, then the
// fades of the music.
#pragma once

class GlobalSchedule {
public:
    // `interval`: seconds between two ticks, 0 for every frame. `delay`: seconds before the first one.
    static void Start(float interval, float delay);
    static void Stop();
    static void Pause();
    static void Resume();

    static void globalUpdate(float dt);
};
