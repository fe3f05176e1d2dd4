#include "engine/audio/Audio.h"

#include "engine/base/Log.h"

struct Audio::State {};

Audio& Audio::Get() {
    static Audio audio;
    return audio;
}

Audio::Audio() : state_(std::make_unique<State>()) {}
Audio::~Audio() = default;
void Audio::SetSilent(bool) {}
void Audio::End() {}
int Audio::Play(const std::string&, bool, float) {
    NOT_BUILT("Audio");
    return kNone;
}
void Audio::Stop(int) {}
void Audio::StopAll() {}
void Audio::Pause(int) {}
void Audio::Resume(int) {}
void Audio::PauseAll() {}
void Audio::ResumeAll() {}
void Audio::SetVolume(int, float) {}
float Audio::Volume(int) const { return 0; }
bool Audio::Playing(int) const { return false; }
float Audio::Duration(int) const { return 0; }
float Audio::Time(int) const { return 0; }
void Audio::OnFinish(int, std::function<void(int, const std::string&)>) {}
void Audio::Preload(const std::string&, std::function<void(bool)>) { NOT_BUILT("Audio::Preload"); }
void Audio::Drop(const std::string&) {}
void Audio::DropAll() {}
void Audio::Tick(float) {}
