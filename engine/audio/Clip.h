// The samples of one sound file, which can play while its end is still being decoded.
#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

class Clip {
public:
    // Null, with a log line, if the file is missing or holds no sound. Decodes only the file's head.
    static std::shared_ptr<Clip> Open(const std::string& file);
    ~Clip();

    void Decode(const std::atomic<bool>& stop);  // once, on a worker thread

    int Rate() const { return rate_; }
    int64_t Frames() const { return frames_; }  // may shrink when a file ends earlier than its head says
    int64_t Decoded() const { return decoded_; }
    float Seconds() const { return static_cast<float>(frames_) / static_cast<float>(rate_); }
    // The left and the right sample, -32768..32767, of a frame that is already decoded.
    const int16_t* Frame(int64_t frame) const { return &samples_[static_cast<size_t>(frame) * 2]; }

private:
    struct Source;

    std::string file_;
    std::unique_ptr<Source> source_;  // null once the clip is decoded
    int rate_ = 0;
    std::atomic<int64_t> frames_{0}, decoded_{0};
    std::vector<int16_t> samples_;
};
