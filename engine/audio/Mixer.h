// The sounds that play now, added up. Used from the main thread and the sound device's.
#pragma once

#include <map>
#include <memory>
#include <mutex>

#include "engine/audio/Clip.h"

class Mixer {
public:
    static constexpr int kRate = 44100;

    struct Voice {
        std::shared_ptr<Clip> clip;
        bool loop = false, paused = false, stopped = false, ended = false;
        float volume = 1;
        float heard = 1;   // follows the volume within one call of Mix, so that no change clicks
        double place = 0;  // in the clip's frames
        float share = 1;   // factor for the volume, smaller the more copies begin together
        int64_t begun = 0;

        bool Alive() const { return !stopped && !ended; }
    };

    // Copies of a sound that begin within 0.3 seconds are together as loud as one. Loops don't count.
    void Add(int handle, Voice voice);
    // Runs `use` on the voice, if it is alive.
    template <class Use>
    void With(int handle, Use use) {
        std::lock_guard guard(lock_);
        if (const auto voice = voices_.find(handle); voice != voices_.end() && voice->second.Alive())
            use(voice->second);
    }
    template <class Use>
    void WithAll(Use use) {
        std::lock_guard guard(lock_);
        for (auto& [handle, voice] : voices_)
            if (voice.Alive()) use(voice);
    }

    // The next frames, left and right, -1..1.
    void Mix(float* out, int frames);
    // Lets time pass without a sound.
    void Skip(double secs);
    // Removes an ended voice whose handle is below `limit`, the lowest first; false if there is none.
    bool TakeEnded(int limit, int& handle);
    void Clear();

private:
    void Add(Voice& voice, float* out, int frames);
    void ShareLoudness(const Clip& clip);

    std::mutex lock_;
    std::map<int, Voice> voices_;
    int64_t mixed_ = 0;  // frames so far
};
