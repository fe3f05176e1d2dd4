/*
 * Plays one current tune and a set of effects through the engine's handles, and runs the fades
 * between tunes. PlayMusic moves the old tune to out_ and the new one to in_; the new one starts
 * at volume 0 and becomes audible as Tick advances its fade. A handle of -1 means none, and music_
 * remembers the file so that ResumeBGM can start it again. Tracked effects stay in effects_ until
 * they end or are stopped.
 */
#include "Core/AudioManager.h"

#include <algorithm>

#include "Core/Singleton.h"
#include "Platform/QORNativeAudio.h"
#include "engine/audio/Audio.h"

namespace {

constexpr float kFadeSecs = 2;
constexpr float kRepeatsVolume = 0.9f;

Audio& Engine() { return Audio::Get(); }

}  // namespace

AudioManager* AudioManager::SharedAudioManager() { return Singleton<AudioManager>::Get(); }

void AudioManager::PurgeAudioManager() { Singleton<AudioManager>::Purge(); }

void AudioManager::Start() {}  // the engine starts with the first sound

void AudioManager::End() {
    Engine().End();
    in_.clear();
    out_.clear();
    effects_.clear();
}

void AudioManager::RemoveAllCache() { Engine().DropAll(); }

bool AudioManager::CheckUsrBgm() { return is_usr_bgm_ = QORNativeAudio::IsOtherAudioPlaying(); }

void AudioManager::DropFadingMusic() {
    if (fading_ != -1) Engine().Stop(fading_);
    fading_ = -1;
}

// One tune at most fades out: a third tune cuts off the one that is still fading. current_ is left
// as it is, so callers that replace or release the tune must change it afterwards; otherwise Tick
// takes the end of the fade as the end of the music.
void AudioManager::FadeOutMusic() {
    DropFadingMusic();
    if (current_ == -1) return;
    fading_ = current_;
    out_ = {{current_, kFadeSecs}};
    // A tune that is still fading in begins to fade out at the volume that it has reached.
    const auto rising = std::ranges::find(in_, current_, &Fade::handle);
    if (rising == in_.end()) return;
    // Both fades last equally long, so the time is mirrored: after 0.5 of 2 seconds the tune is at
    // 0.25, and starting at 1.5 seconds its fade out also gives 1 - 0.75 = 0.25.
    out_.back().elapsed = kFadeSecs - rising->elapsed;
    in_.erase(rising);
}

// Keeps `music_`, so ResumeBGM can play the stopped tune again.
void AudioManager::StopMusicAtOnce() {
    DropFadingMusic();
    if (current_ == -1) return;
    out_.clear();
    Engine().Stop(current_);
    in_.clear();
}

void AudioManager::PlayMusic(const std::string& file, bool loop) {
    if (file.empty()) return;
    if (music_on_ && file != music_) {
        // Another application's music takes precedence. The game's music then stays off until
        // SetMusicOn(true), though the file is still noted below.
        if (is_usr_bgm_) {
            music_on_ = false;
            StopMusicAtOnce();
        } else {
            FadeOutMusic();
            current_ = Engine().Play(file, loop, 0);
            if (current_ != -1) in_.push_back({current_, kFadeSecs});
        }
    }
    music_ = file;  // also while music is off: ResumeBGM plays it later
}

void AudioManager::StopMusic(bool release, bool fade) {
    // Must run before current_ is reset, as both ways read it. A released tune that fades lives on
    // in fading_ and out_, where Tick finishes it.
    fade ? FadeOutMusic() : StopMusicAtOnce();
    if (!release) return;
    current_ = -1;
    music_.clear();
}

void AudioManager::PauseBGM() { StopMusicAtOnce(); }

void AudioManager::ResumeBGM() {
    // Empties music_ first, because PlayMusic starts nothing for a file equal to music_. If no
    // tune is remembered, PlayMusic returns at once.
    const std::string file = std::exchange(music_, {});
    PlayMusic(file, true);
}

bool AudioManager::IsMusicPlaying() const { return current_ != -1 && Engine().Playing(current_); }

void AudioManager::PreloadMusic(const std::string& file) {
    if (music_on_) Engine().Preload(file);
}
void AudioManager::PreloadEffect(const std::string& file) {
    if (effect_on_) Engine().Preload(file);
}
void AudioManager::Unload(const std::string& file) { Engine().Drop(file); }

void AudioManager::SetBgMusicVolume(float volume) {
    music_volume_ = std::clamp(volume, 0.f, 1.f);
    if (current_ != -1) Engine().SetVolume(current_, music_volume_);
}

void AudioManager::SetEffectVolume(float volume) {
    effect_volume_ = std::clamp(volume, 0.f, 1.f);
    for (const auto& [handle, file] : effects_) Engine().SetVolume(handle, effect_volume_);
}

int AudioManager::PlayEffect(const std::string& file, bool loop, bool track, bool lower_repeats) {
    if (!effect_on_) return -1;
    if (track && lower_repeats) {
        std::vector<int> heard;
        for (const auto& [handle, played] : effects_)
            if (played == file && Engine().Volume(handle) > 0) heard.push_back(handle);
        // Muted copies don't count. With an effect volume of 0.5, two audible copies drop to 0.45
        // and the third plays at 0.5. The value comes from effect_volume_ and not from the copy's
        // own volume, so repeats don't lower it further.
        if (heard.size() >= 2)
            for (int handle : heard) Engine().SetVolume(handle, kRepeatsVolume * effect_volume_);
    }
    const int handle = Engine().Play(file, loop, effect_volume_);
    if (handle == -1 || !track) return handle;
    effects_[handle] = file;
    Engine().OnFinish(handle, [this](int ended, const std::string& played) {
        // The file is compared as well as the handle, so an entry that now stands for another
        // sound isn't removed.
        auto found = effects_.find(ended);
        if (found != effects_.end() && found->second == played) effects_.erase(found);
    });
    return handle;
}

void AudioManager::SetFinishCallback(int handle, Finished finished) {
    Engine().OnFinish(handle, std::move(finished));
}

void AudioManager::StopEffect(const std::string& file) {
    if (!file.empty()) StopSomeEffects({file});
}

void AudioManager::StopSomeEffects(const std::vector<std::string>& files) {
    // While effects are off there is nothing to stop: SetEffectOn(false) has stopped the tracked
    // ones and PlayEffect starts none.
    if (!effect_on_) return;
    std::erase_if(effects_, [&](const auto& effect) {
        if (std::find(files.begin(), files.end(), effect.second) == files.end()) return false;
        Engine().Stop(effect.first);
        return true;
    });
}

void AudioManager::StopAllEffect() {
    // Empties the map before stopping, so a finish callback that ran inside Stop couldn't change
    // the map being walked.
    for (const auto& [handle, file] : std::exchange(effects_, {})) Engine().Stop(handle);
}

int AudioManager::GetEffectNum(const std::string& file) const {
    return static_cast<int>(std::count_if(effects_.begin(), effects_.end(),
                                          [&](const auto& effect) { return effect.second == file; }));
}

void AudioManager::SetMusicOn(bool on) {
    music_on_ = on;
    if (on) {
        if (current_ != -1) Engine().Resume(current_);
        return;
    }
    FadeOutMusic();
    // Without this reset Tick would still find the faded tune to be the current one. As music_ is
    // cleared too, switching on again plays nothing until a new tune is asked for.
    current_ = -1;
    music_.clear();
}

void AudioManager::SetEffectOn(bool on) {
    effect_on_ = on;
    if (!on) StopAllEffect();
}

void AudioManager::StopAll() {
    Engine().StopAll();
    in_.clear();
    out_.clear();
    effects_.clear();
    current_ = fading_ = -1;
    music_.clear();
}

void AudioManager::PauseEffects() {
    for (const auto& [handle, file] : effects_) Engine().Pause(handle);
}
void AudioManager::ResumeEffects() {
    for (const auto& [handle, file] : effects_) Engine().Resume(handle);
}
void AudioManager::PauseAll() {
    PauseEffects();
    PauseBGM();
}
// Effects go on where they were paused, whereas the tune was stopped and starts over.
void AudioManager::ResumeAll() {
    ResumeEffects();
    ResumeBGM();
}

float AudioManager::TargetOf(int handle) const {
    return handle == current_ || handle == fading_ ? music_volume_ : effect_volume_;
}

// The volume is the share of the fade's time that has passed, capped at the target: a target of 0.5 is
// reached after half the fade.
void AudioManager::Tick(float dt) {
    for (Fade& fade : in_) {
        fade.elapsed = std::min(fade.elapsed + dt, fade.secs);
        const float share = fade.elapsed / fade.secs, target = TargetOf(fade.handle);
        Engine().SetVolume(fade.handle, fade.elapsed < fade.secs ? std::min(share, target) : target);
    }
    std::erase_if(in_, [](const Fade& fade) { return fade.elapsed >= fade.secs; });

    for (size_t i = 0; i < out_.size();) {
        Fade& fade = out_[i];
        fade.elapsed = std::min(fade.elapsed + dt, fade.secs);
        if (fade.elapsed < fade.secs) {
            // With a music volume of 0.8 the tune stays at 0.8 for the first 0.4 of the 2 seconds,
            // then falls evenly to 0.
            Engine().SetVolume(fade.handle, std::min(1 - fade.elapsed / fade.secs, TargetOf(fade.handle)));
            ++i;
            continue;
        }
        // The handle is copied and the entry erased before anything is stopped, because
        // StopMusicAtOnce can clear out_ and leave the reference dangling. The index stays put, as
        // the next entry has moved into this place.
        const int ended = fade.handle;
        out_.erase(out_.begin() + static_cast<long>(i));
        Engine().Stop(ended);
        if (ended == current_) {  // no new tune has replaced the ended one: music counts as off
            music_on_ = false;
            StopMusicAtOnce();
        }
    }
}

bool AudioManager::ExistFadeInAudio(int handle) const {
    return std::ranges::count(in_, handle, &Fade::handle) > 0;
}
bool AudioManager::ExistFadeOutAudio(int handle) const {
    return std::ranges::count(out_, handle, &Fade::handle) > 0;
}

float AudioManager::GetAudioCurPercent(int handle) {
    const float secs = Audio::Get().Duration(handle);
    return secs > 0 ? std::clamp(Audio::Get().Time(handle) / secs * 100, 0.f, 100.f) : -1;
}
