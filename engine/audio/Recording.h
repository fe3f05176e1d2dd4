// Stands in for a sound device: writes what one would play to a WAV file.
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
    sf_private_tag* file_;  // none when it couldn't be written
    std::vector<float> piece_;
    double due_ = 0;  // frames
};
