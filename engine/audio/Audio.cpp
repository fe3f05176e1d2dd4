/*
 * Plays sound files by handle and keeps what the mixer doesn't know: the file name and finish
 * callback of a playing sound, and a table of clips by file. Play loads a clip and hands the mixer
 * a voice with it; the sound device's thread then pulls samples out of the mixer while workers
 * decode. Without a device, Tick moves the mixer on instead. Either way Tick collects the ended
 * voices and runs their callbacks.
 */
#include "engine/audio/Audio.h"

#include <SDL.h>

#include <unordered_map>

#include "engine/audio/Clip.h"
#include "engine/audio/Mixer.h"
#include "engine/audio/Recording.h"
#include "engine/base/Log.h"
#include "engine/base/Worker.h"
#include "engine/scene/Scheduler.h"

namespace {

// Longer sounds are music: they leave the memory when nobody plays them, and are decoded on a thread of
// their own, so that no effect waits behind them.
constexpr float kShortSecs = 10;

}  // namespace

struct Audio::State {
    struct Playing {
        std::string file;
        std::function<void(int, const std::string&)> finish;
    };
    // `clip` finds a clip for as long as somebody holds it; `kept` is what holds a short or
    // preloaded one while no voice plays it.
    struct Known {
        std::weak_ptr<Clip> clip;
        std::shared_ptr<Clip> kept;
    };

    Mixer mixer;
    std::map<int, Playing> playing;
    std::unordered_map<std::string, Known> clips;
    int next_handle = 1;
    bool started = false, silent = false;
    SDL_AudioDeviceID device = 0;
    std::atomic<bool> ending{false};
    std::unique_ptr<Worker> effects, music;
    std::unique_ptr<Recording> recording;

    ~State() { End(); }

    // Tries once until the next End, even if the game is silent or no device opens, so a failure
    // isn't logged again with every sound.
    void Start() {
        if (std::exchange(started, true) || silent) return;
        SDL_AudioSpec want{};
        want.freq = Mixer::kRate;
        want.format = AUDIO_F32SYS;
        want.channels = 2;
        want.samples = 1024;
        want.userdata = &mixer;
        want.callback = [](void* mixer, Uint8* out, int bytes) {
            // A frame is two floats, 8 bytes: a buffer of 8192 bytes asks for 1024 frames.
            static_cast<Mixer*>(mixer)->Mix(reinterpret_cast<float*>(out), bytes / int{2 * sizeof(float)});
        };
        // The last 0 allows no changes to `want`: SDL converts for the hardware, and Mix can rely
        // on its own rate and layout.
        if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0)
            device = SDL_OpenAudioDevice(nullptr, 0, &want, nullptr, 0);
        if (device)
            SDL_PauseAudioDevice(device, 0);
        else
            LogLine("no sound device, the game is silent: %s", SDL_GetError());
    }

    // The device goes first, so that its callback no longer mixes while the rest is taken apart.
    // `ending` makes a running Decode leave its loop after the current piece; it must be false
    // again before another clip is decoded. Handles go on counting, so an old one never means a
    // new sound.
    void End() {
        if (device) SDL_CloseAudioDevice(std::exchange(device, 0));
        ending = true;
        effects.reset();
        music.reset();
        ending = false;
        mixer.Clear();
        playing.clear();
        clips.clear();
        started = false;
    }

    Worker& WorkerFor(const Clip& clip) {
        auto& worker = clip.Seconds() < kShortSecs ? effects : music;
        if (!worker) worker = std::make_unique<Worker>();
        return *worker;
    }

    std::shared_ptr<Clip> Load(const std::string& file) {
        Start();
        if (const auto known = clips.find(file); known != clips.end())
            if (auto clip = known->second.clip.lock()) return clip;
        auto clip = Clip::Open(file);
        if (!clip) return nullptr;
        clips[file] = {clip, clip->Seconds() < kShortSecs ? clip : nullptr};
        // The task shares the clip, which therefore outlives its decoding. Without a device only a
        // recording needs samples, and at once, so they are decoded here; Mixer::Skip gets by with
        // lengths.
        if (device)
            WorkerFor(*clip).Post([this, clip] { clip->Decode(ending); });
        else if (recording)
            clip->Decode(ending);
        return clip;
    }
};

Audio& Audio::Get() {
    static Audio audio;
    return audio;
}

Audio::Audio() : state_(std::make_unique<State>()) {}
Audio::~Audio() = default;
void Audio::SetSilent(bool silent) { state_->silent = silent; }
// Belongs before the first sound: without a device, Load decodes a clip only if the recording
// already exists.
void Audio::RecordTo(const std::string& path) { state_->recording = std::make_unique<Recording>(path); }
void Audio::End() { state_->End(); }

int Audio::Play(const std::string& file, bool loop, float volume) {
    auto clip = state_->Load(file);
    if (!clip) return kNone;
    const int handle = state_->next_handle++;
    state_->playing[handle].file = file;
    volume = std::clamp(volume, 0.f, 1.f);
    // `heard` begins at the volume, so the sound starts without a fade.
    state_->mixer.Add(handle, {.clip = std::move(clip), .loop = loop, .volume = volume, .heard = volume});
    return handle;
}

// Erasing the entry drops the finish callback. The voice is only marked, and the mixer removes it
// after a fade.
void Audio::Stop(int handle) {
    state_->playing.erase(handle);
    state_->mixer.With(handle, [](Mixer::Voice& voice) { voice.stopped = true; });
}

void Audio::StopAll() {
    state_->playing.clear();
    state_->mixer.WithAll([](Mixer::Voice& voice) { voice.stopped = true; });
}

void Audio::Pause(int handle) {
    state_->mixer.With(handle, [](Mixer::Voice& voice) { voice.paused = true; });
}

void Audio::Resume(int handle) {
    state_->mixer.With(handle, [](Mixer::Voice& voice) { voice.paused = false; });
}

void Audio::PauseAll() {
    state_->mixer.WithAll([](Mixer::Voice& voice) { voice.paused = true; });
}

void Audio::ResumeAll() {
    state_->mixer.WithAll([](Mixer::Voice& voice) { voice.paused = false; });
}

void Audio::SetVolume(int handle, float volume) {
    state_->mixer.With(handle, [&](Mixer::Voice& voice) { voice.volume = std::clamp(volume, 0.f, 1.f); });
}

// The volume as it was set, without fades or the share that copies of a sound get.
float Audio::Volume(int handle) const {
    float volume = 0;
    state_->mixer.With(handle, [&](Mixer::Voice& voice) { volume = voice.volume; });
    return volume;
}

bool Audio::Playing(int handle) const {
    bool playing = false;
    state_->mixer.With(handle, [&](Mixer::Voice& voice) { playing = !voice.paused; });
    return playing;
}

float Audio::Duration(int handle) const {
    float secs = 0;
    state_->mixer.With(handle, [&](Mixer::Voice& voice) { secs = voice.clip->Seconds(); });
    return secs;
}

// A place of 11025 in a clip with a rate of 22050 is 0.5 seconds.
float Audio::Time(int handle) const {
    float secs = 0;
    state_->mixer.With(
        handle, [&](Mixer::Voice& voice) { secs = static_cast<float>(voice.place / voice.clip->Rate()); });
    return secs;
}

void Audio::OnFinish(int handle, std::function<void(int, const std::string&)> run) {
    if (const auto playing = state_->playing.find(handle); playing != state_->playing.end())
        playing->second.finish = std::move(run);
}

void Audio::Preload(const std::string& file, std::function<void(bool)> done) {
    const auto clip = state_->Load(file);
    // Holds a long clip too, until Drop, DropAll or End.
    if (clip) state_->clips[file].kept = clip;
    const auto answer = [clip, done = std::move(done)] {
        if (done) RunOnMainThread([clip, done] { done(clip != nullptr); });
    };
    // The clip's worker decodes the clip before it runs `answer`.
    if (clip && state_->device)
        state_->WorkerFor(*clip).Post(answer);
    else
        answer();
}

// Voices hold their clips themselves and play on; the next Load opens the file again.
void Audio::Drop(const std::string& file) { state_->clips.erase(file); }
void Audio::DropAll() { state_->clips.clear(); }

void Audio::Tick(float dt) {
    if (!state_->device)
        state_->recording ? state_->recording->Play(state_->mixer, dt) : state_->mixer.Skip(dt);
    // Sounds that a callback starts are checked in the next frame.
    const int limit = state_->next_handle;
    int handle;
    while (state_->mixer.TakeEnded(limit, handle)) {
        // Taken out before the callback runs, so that a Stop or StopAll inside it can't destroy
        // the function being run. The mixer's lock is free by now, so the callback may also call
        // Play.
        const auto ended = state_->playing.extract(handle);
        if (ended && ended.mapped().finish) ended.mapped().finish(handle, ended.mapped().file);
    }
}
