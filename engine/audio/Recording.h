// Stands in for a sound device: writes to a WAV file what the device would play.
#pragma once

#include <string>
#include <vector>

class Mixer;
struct sf_private_tag;

class Recording {
public:
    explicit Recording(const std::string& path);
    ~Recording();
    Recording(const Recording&) = delete;
    Recording& operator=(const Recording&) = delete;

    void Play(Mixer& mixer, double secs);

private:
    sf_private_tag* file_;  // null if it can't be written
    std::vector<float> piece_;
    double due_ = 0;  // part of a sound frame, left over by the last Play
};
