// The automatic player at the counter: plays the running level with real touches.
#pragma once

#include <string>

class Session;

struct Tempo {
    float taps_a_second = 2;
    float reaction = 0.4f;  // seconds until something new is noticed
};

// Plays until the level ends or its condition is broken, or for `secs` if above 0. Returns what went wrong.
std::string PlayLevel(Session& session, Tempo pace, float secs);
