/*
 * Turns a sound file into 16-bit stereo samples in memory, in two steps. Open reads the whole file
 * and lets libsndfile parse its head, which gives rate and length at once; Decode later fills in
 * the samples piece by piece. The count of decoded frames is the border between the two threads:
 * Decode writes beyond it, and a player reads only below it.
 */
#include "engine/audio/Clip.h"

#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <cstring>

#include "engine/base/Files.h"
#include "engine/base/Log.h"

// The file's bytes, read by the decoder as if they were a file.
struct Clip::Source {
    std::string bytes;
    sf_count_t place = 0;
    SF_INFO info{};
    SNDFILE* decoder = nullptr;

    // libsndfile keeps `this` for its calls, so a Source must stay at its address; the clip holds
    // it by pointer.
    explicit Source(std::string content) : bytes(std::move(content)) {
        SF_VIRTUAL_IO io = {Size, Seek, Read, [](const void*, sf_count_t, void*) -> sf_count_t { return 0; },
                            [](void* self) { return static_cast<Source*>(self)->place; }};
        decoder = sf_open_virtual(&io, SFM_READ, &info, this);
    }
    ~Source() {
        if (decoder) sf_close(decoder);
    }

    static sf_count_t Size(void* self) {
        return static_cast<sf_count_t>(static_cast<Source*>(self)->bytes.size());
    }
    static sf_count_t Seek(sf_count_t offset, int from, void* self) {
        auto& source = *static_cast<Source*>(self);
        const sf_count_t base = from == SEEK_SET ? 0 : from == SEEK_CUR ? source.place : Size(self);
        // Stays within the bytes: with 1000 of them, 50 on from place 990 gives 1000.
        return source.place = std::clamp<sf_count_t>(base + offset, 0, Size(self));
    }
    static sf_count_t Read(void* to, sf_count_t size, void* self) {
        auto& source = *static_cast<Source*>(self);
        // At place 990 of 1000, a request for 4096 bytes gets 10, and the next one 0, which means
        // the end.
        size = std::min(size, Size(self) - source.place);
        std::memcpy(to, source.bytes.data() + source.place, static_cast<size_t>(size));
        source.place += size;
        return size;
    }
};

// Defined here because the header doesn't know the complete Source that has to be deleted.
Clip::~Clip() = default;

std::shared_ptr<Clip> Clip::Open(const std::string& file) {
    auto source = std::make_unique<Source>(Files::Get().Read(file));
    const SF_INFO& info = source->info;
    // An hour is the limit: a broken head could ask for any amount of memory.
    const bool sound = source->decoder && info.channels > 0 && info.samplerate > 0 && info.frames > 0 &&
                       info.frames / info.samplerate < 3600;
    if (!sound) {
        LogFault("%s: %s", file.c_str(),
                 source->bytes.empty() ? "no such sound" : sf_strerror(source->decoder));
        return nullptr;
    }
    auto clip = std::make_shared<Clip>();
    clip->file_ = file;
    clip->rate_ = info.samplerate;
    clip->frames_ = info.frames;
    clip->source_ = std::move(source);
    return clip;
}

void Clip::Decode(const std::atomic<bool>& stop) {
    const int channels = source_->info.channels;
    // Full size from the start: the vector must not move its samples while another thread plays
    // the first ones.
    samples_.resize(static_cast<size_t>(frames_) * 2);
    std::vector<float> piece(4096 * static_cast<size_t>(channels));
    int64_t done = 0;
    while (done < frames_ && !stop) {
        // Cut to the frames announced, since there is no room for more.
        const int64_t got =
            std::min<int64_t>(sf_readf_float(source_->decoder, piece.data(), 4096), frames_ - done);
        if (got <= 0) {
            LogFault("%s: ends after %.1f of %.1f seconds", file_.c_str(), static_cast<double>(done) / rate_,
                     Seconds());
            // Players take this as the length from now on, so they end or loop here and don't wait
            // for samples that never come.
            frames_ = done;
            break;
        }
        for (int64_t i = 0; i < got; i++)
            for (const int side : {0, 1}) {
                // Mono goes to both sides; of more than two channels the first two are used.
                const float sample = piece[i * channels + std::min(side, channels - 1)] * 32767;
                samples_[(done + i) * 2 + side] = std::lrint(std::clamp(sample, -32768.f, 32767.f));
            }
        // Only after the samples are written, as this releases them to the mixer's thread.
        decoded_ = done += got;
    }
    // Frees the file's bytes and the decoder, after a stop as well, so Decode can't run a second
    // time.
    source_ = nullptr;
}
