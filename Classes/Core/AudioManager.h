// Music with cross-fades, and sound effects.
#pragma once

class AudioManager {
public:
    static AudioManager* SharedAudioManager();

    void Tick(float dt);  // the fades
};
