// Music and effects by their number in the audio table, and the player's switches for them. A number without
// a row, or of the other kind, plays nothing.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Core/Ids.h"

class AudioRow;

class GameAudioManager {
public:
    static GameAudioManager* SharedGameAudioManager();
    static void PurgeGameAudioManager();
    GameAudioManager();

    void PlayMusic(EAudioId id);
    int PlayEffect(EAudioId id, bool track = false, bool lower_repeats = true);
    int PlayEffectAutoSaveLoop(EAudioId id);  // tracks effects that loop, so that StopEffect can end them
    void StopEffect(EAudioId id);
    void StopLoopEffect(EAudioId id);
    bool IsEffectLoop(EAudioId id) const;
    void StopSomeEffects(const std::vector<EAudioId>& ids);
    void Preload(EAudioId id);
    void Unload(EAudioId id);
    bool IsLastMusic(EAudioId id) const;
    // For an effect that didn't start (a negative handle) the callback runs at once.
    void SetFinishCallback(int handle, std::function<void(int, const std::string&)> finished);

    // --- The player's switches, kept as records
    void RefreshRecordMusicState();
    void SetMusicOn(bool on, bool save, bool play, bool stop_others);
    void SetEffectOn(bool on);
    void SetVibrateOn(bool on);
    bool IsMusicOn() const;
    bool IsEffectOn() const;
    bool IsVibrateOn() const;

    void SetBgMusicVolume(float volume);
    void SetEffectVolume(float volume);
    float GetBgMusicVolume() const;
    float GetEffectVolume() const;
    float GetBgMusicVolumePercent() const;  // 0 while switched off
    float GetEffectVolumePercent() const;

    void PauseAll();
    void PauseEffects();
    void PauseBGM();
    void ResumeEffects();
    void ResumeBGM();
    void ResumeAll();
    void StopAll();
    void StopMusic(bool release, bool fade);
    void StopAllEffect();
    bool ExistBgMusic() const;
    bool IsBgMusicPlaying() const;
    void RemoveAllCache();

    // --- Other applications' sound
    bool CheckUsrBgm();
    void SetSessionCallbacks();

private:
    const AudioRow* Find(EAudioId id, int play_type) const;
    EAudioId MusicOfScreen() const;
    void OnInterruption(bool begins);
    void OnHint(bool begins);
};
