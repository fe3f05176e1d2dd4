// Plays one tune and any number of effects by file. A new tune fades in while the old one fades out. Game
// code asks GameAudioManager, which knows the ids of sounds.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

class AudioManager {
public:
    using Finished = std::function<void(int handle, const std::string& file)>;

    static AudioManager* SharedAudioManager();
    static void PurgeAudioManager();

    void Start();
    void End();
    void RemoveAllCache();
    bool CheckUsrBgm();  // whether another application plays music; is_usr_bgm() keeps the answer
    bool is_usr_bgm() const { return is_usr_bgm_; }
    void set_is_usr_bgm(bool is) { is_usr_bgm_ = is; }

    // --- Music
    void PlayMusic(const std::string& file, bool loop);  // does nothing if `file` is the tune asked for last
    void StopMusic(bool release, bool fade);             // after a `release` ResumeBGM can't start it again
    void PauseBGM();                                     // stops; ResumeBGM starts from the beginning
    void ResumeBGM();
    bool IsMusicPlaying() const;
    bool ExistMusic() const { return !music_.empty(); }
    bool IsLastMusic(const std::string& file) const { return file == music_; }
    void PreloadMusic(const std::string& file);
    void SetBgMusicVolume(float volume);
    float GetBgMusicVolume() const { return music_volume_; }

    // --- Effects. Tracked ones can be stopped, paused and counted by their file. With `lower_repeats` a
    // third copy of a sound lowers the volume of the copies that already play. Returns the handle, or -1.
    int PlayEffect(const std::string& file, bool loop, bool track, bool lower_repeats);
    void SetFinishCallback(int handle, Finished finished);
    void StopEffect(const std::string& file);
    void StopSomeEffects(const std::vector<std::string>& files);
    void StopAllEffect();
    int GetEffectNum(const std::string& file) const;
    bool ExistEffect(const std::string& file) const { return GetEffectNum(file) > 0; }
    void PreloadEffect(const std::string& file);
    void Unload(const std::string& file);
    void SetEffectVolume(float volume);
    float GetEffectVolume() const { return effect_volume_; }

    // --- Switches
    bool IsMusicOn() const { return music_on_; }
    bool IsEffectOn() const { return effect_on_; }
    bool IsVibrateOn() const { return vibrate_on_; }
    void SetMusicOn(bool on);
    void SetEffectOn(bool on);
    void SetVibrateOn(bool on) { vibrate_on_ = on; }

    // --- All
    void StopAll();
    void PauseAll();
    void PauseEffects();
    void ResumeEffects();
    void ResumeAll();

    void Tick(float dt);  // advances the fades
    bool ExistFadeInAudio(int handle) const;
    bool ExistFadeOutAudio(int handle) const;
    static float GetAudioCurPercent(int handle);  // percent played; -1 if the sound's length isn't known

private:
    struct Fade {
        int handle;
        float secs, elapsed = 0;
    };
    void FadeOutMusic();
    void DropFadingMusic();
    void StopMusicAtOnce();
    float TargetOf(int handle) const;

    bool is_usr_bgm_ = false, music_on_ = true, effect_on_ = true, vibrate_on_ = true;
    std::map<int, std::string> effects_;  // the tracked ones, by handle
    std::string music_;                   // the tune that plays, or would if music were on
    float music_volume_ = 1, effect_volume_ = 1;
    int current_ = -1, fading_ = -1;  // handles of the current tune and of the one that fades out
    std::vector<Fade> in_, out_;
};
