/*
 * Pulls as many frames from the mixer as the elapsed time is worth and appends them to a file of
 * floats.
 */
#include "engine/audio/Recording.h"

#include <sndfile.h>

#include "engine/audio/Mixer.h"
#include "engine/base/Log.h"

Recording::Recording(const std::string& path) {
    SF_INFO info{};
    info.samplerate = Mixer::kRate;
    info.channels = 2;
    info.format = SF_FORMAT_WAV | SF_FORMAT_FLOAT;
    file_ = sf_open(path.c_str(), SFM_WRITE, &info);
    if (!file_) LogLine("%s: %s", path.c_str(), sf_strerror(nullptr));
}

Recording::~Recording() {
    if (file_) sf_close(file_);
}

void Recording::Play(Mixer& mixer, double secs) {
    // 1/144 second is 306.25 frames: 306 are mixed now, and every fourth call makes 307.
    due_ += secs * Mixer::kRate;
    const int frames = static_cast<int>(due_);
    due_ -= frames;
    piece_.resize(static_cast<size_t>(frames) * 2);
    // Mixed even without a file, so that voices still advance and end.
    mixer.Mix(piece_.data(), frames);
    if (file_) sf_writef_float(file_, piece_.data(), frames);
}
