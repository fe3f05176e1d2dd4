// Other applications' sound on the device. Platforms that notice it report it here, on the main thread; on
// the others the game assumes that nobody else plays.
#pragma once

#include <functional>

class QORNativeAudio {
public:
    using OnSession = std::function<void(bool begins)>;

    // `interrupted`: somebody takes the sound away, as a call does. `hinted`: another application starts or
    // ends playing in the background.
    static void SetSessionCallbacks(OnSession interrupted, OnSession hinted);
    static bool IsOtherAudioPlaying() { return other_plays_; }
    static void CloseOther() { other_plays_ = false; }

    // --- For the platform
    static void Interrupt(bool begins);
    static void Hint(bool begins);
    static void SetOtherAudioPlaying(bool plays) { other_plays_ = plays; }

private:
    inline static bool other_plays_ = false;
};
