// Sounds and music; to the engine they are the same. Opens the sound device with the first sound. Without a
// device it is silent and advances by frame time, so finish callbacks still come.
#pragma once

#include <functional>
#include <memory>
#include <string>

class Audio {
public:
    static constexpr int kNone = -1;

    static Audio& Get();
    Audio();
    ~Audio();
    void SetSilent(bool silent);             // call it before the first sound
    void RecordTo(const std::string& path);  // writes what would be heard, while silent
    void End();

    // The handle, or kNone. Content decides the format, not the name's ending.
    int Play(const std::string& file, bool loop = false, float volume = 1);
    // For a sound that has ended, these functions do nothing, or return 0 or false.
    void Stop(int handle);
    void StopAll();
    void Pause(int handle);
    void Resume(int handle);
    void PauseAll();
    void ResumeAll();
    void SetVolume(int handle, float volume);
    float Volume(int handle) const;
    bool Playing(int handle) const;
    float Duration(int handle) const;  // seconds
    float Time(int handle) const;
    // `run` is called on the main thread, never inside Play, and not after Stop. The last one set wins.
    void OnFinish(int handle, std::function<void(int handle, const std::string& file)> run);

    void Preload(const std::string& file, std::function<void(bool)> done = {});
    void Drop(const std::string& file);
    void DropAll();

    void Tick(float dt);  // once a frame

private:
    struct State;
    std::unique_ptr<State> state_;
};
