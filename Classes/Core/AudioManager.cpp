#include "Core/AudioManager.h"

#include "engine/base/Log.h"

AudioManager* AudioManager::SharedAudioManager() {
    static AudioManager manager;
    return &manager;
}

void AudioManager::Tick(float dt) { NOT_BUILT("AudioManager::Tick"); }
