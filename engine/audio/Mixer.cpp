/*
 * Adds up the voices into stereo frames, resampling each clip to the mixer's rate and gliding to
 * volume changes. The main thread only sets flags and volumes under the lock; the next Mix acts on
 * them. An ended voice stays until TakeEnded fetches it, while a stopped one is removed by Mix
 * after its fade, or by Skip. Time is counted in mixed frames, which tells how far apart two
 * voices began.
 */
#include "engine/audio/Mixer.h"

#include <algorithm>
#include <cmath>

void Mixer::Add(int handle, Voice voice) {
    std::lock_guard guard(lock_);
    Voice& added = voices_.emplace(handle, std::move(voice)).first->second;
    added.begun = mixed_;
    if (added.loop) return;
    ShareLoudness(*added.clip);
    // So that the first Mix starts at the lowered loudness and doesn't glide down to it.
    added.heard *= added.share;
}

// Copies that start in the same Mix are in step, so their amplitudes add up; other copies add up by power.
void Mixer::ShareLoudness(const Clip& clip) {
    constexpr int64_t kMoment = 3 * kRate / 10;
    std::vector<Voice*> copies;
    for (auto& [handle, voice] : voices_)
        if (voice.clip.get() == &clip && !voice.loop && voice.Alive() && mixed_ - voice.begun <= kMoment)
            copies.push_back(&voice);
    int64_t power = 0;
    // A group of n copies in step adds n * n. Two in step give 4 and a share of 1/2 each; two
    // apart give 2 and about 0.71.
    for (const Voice* copy : copies) power += std::ranges::count(copies, copy->begun, &Voice::begun);
    // A share never rises again, even when other copies have ended.
    for (Voice* copy : copies) copy->share = std::min(copy->share, 1 / std::sqrt(static_cast<float>(power)));
}

void Mixer::Add(Voice& voice, float* out, int frames) {
    const Clip& clip = *voice.clip;
    // A clip at 22050 moves on by half a frame for each frame of output.
    const double step = static_cast<double>(clip.Rate()) / kRate;
    const float target = voice.paused || voice.stopped ? 0 : voice.volume * voice.share;
    const float change = (target - voice.heard) / static_cast<float>(frames);

    for (int i = 0; i < frames; i++) {
        const int64_t decoded = clip.Decoded(), length = clip.Frames();
        if (voice.place >= static_cast<double>(length)) {
            voice.ended = !voice.loop || length == 0;
            if (voice.ended) return;
            // Keeps the fraction, so that a loop stays in time: 1000.5 in a clip of 1000 frames
            // becomes 0.5.
            voice.place -= static_cast<double>(length);
        }
        const auto frame = static_cast<int64_t>(voice.place);
        // The last frame blends into the first one of a loop, or into itself.
        const int64_t next = frame + 1 < length ? frame + 1 : voice.loop ? 0 : frame;
        if (std::max(frame, next) >= decoded) return;  // waits for the decoder

        voice.heard += change;
        const auto share = static_cast<float>(voice.place - static_cast<double>(frame));
        const int16_t *a = clip.Frame(frame), *b = clip.Frame(next);
        for (const int side : {0, 1})
            out[i * 2 + side] +=
                voice.heard / 32768 * (a[side] + share * static_cast<float>(b[side] - a[side]));
        voice.place += step;
    }
    // The added steps may miss the target by a rounding error, and Mix needs an exact 0 to
    // recognise silence.
    voice.heard = target;
}

void Mixer::Mix(float* out, int frames) {
    std::fill_n(out, frames * 2, 0.f);
    std::lock_guard guard(lock_);
    for (auto voice = voices_.begin(); voice != voices_.end();) {
        Voice& now = voice->second;
        // A voice just paused or stopped still has loudness left and gets one more Add, which
        // fades it to 0. One with volume 0 isn't silent in this sense and plays on.
        const bool silent = now.heard == 0 && (now.paused || now.stopped);
        if (!now.ended && !silent) Add(now, out, frames);
        voice = now.stopped && (silent || now.ended) ? voices_.erase(voice) : std::next(voice);
    }
    mixed_ += frames;
    // Many loud sounds at once are compressed below the limit rather than cut off.
    constexpr float kKnee = 0.8f;
    // Up to 0.8 nothing changes; 1.0 becomes about 0.95, and larger sums approach 1.
    for (float* sample = out; sample != out + frames * 2; sample++)
        if (const float over = std::abs(*sample) - kKnee; over > 0)
            *sample = std::copysign(kKnee + (1 - kKnee) * std::tanh(over / (1 - kKnee)), *sample);
}

void Mixer::Skip(double secs) {
    std::lock_guard guard(lock_);
    mixed_ += static_cast<int64_t>(secs * kRate);
    std::erase_if(voices_, [](const auto& voice) { return voice.second.stopped; });
    for (auto& [handle, voice] : voices_) {
        if (voice.paused || voice.ended) continue;
        const auto length = static_cast<double>(voice.clip->Frames());
        voice.place += secs * voice.clip->Rate();
        if (voice.place < length) continue;
        voice.ended = !voice.loop;
        // A long step may pass several loops: 2500 in a clip of 1000 frames becomes 500.
        voice.place = std::fmod(voice.place, length);
    }
}

// One voice per call, so that the caller can run its callback without the lock.
bool Mixer::TakeEnded(int limit, int& handle) {
    std::lock_guard guard(lock_);
    for (auto voice = voices_.begin(); voice != voices_.end() && voice->first < limit; ++voice)
        if (voice->second.ended) {
            handle = voice->first;
            voices_.erase(voice);
            return true;
        }
    return false;
}

void Mixer::Clear() {
    std::lock_guard guard(lock_);
    voices_.clear();
}
