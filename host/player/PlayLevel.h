// The automatic player at the counter: it plays the level that has been entered through real touches.
#pragma once

#include <string>

class Session;

struct Tempo {
    float taps_a_second = 2;
    float reaction = 0.4f;  // seconds until something new is noticed
};

// Until the level has ended or a rule has stopped it, at most `secs`. Answers what went wrong.
std::string PlayLevel(Session& session, Tempo pace, float secs);
