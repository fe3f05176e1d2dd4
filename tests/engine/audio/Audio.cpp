/*
 * Checks when sounds end and who is told, then what the mixer puts out, sample by sample. The
 * fixture writes its sounds as sine waves, so the expected output can be computed with Wave. Its
 * Audio is silent and moves only when a test calls Tick, which makes the ends exact. The mixer
 * tests leave Audio aside and pull samples from a Mixer themselves. The last test opens a device,
 * where time passes by itself, and waits for the end.
 */
#include "engine/audio/Audio.h"

#include <sndfile.h>

#include <cstdlib>
#include <numbers>
#include <numeric>

#include "engine/audio/Mixer.h"
#include "engine/base/Log.h"
#include "engine/run/Stage.h"
#include "tests/MainThread.h"
#include "tests/TempRoot.h"

namespace {

// 441 frames a period, so that whole periods join without a step.
float Wave(int64_t frame) { return 0.5f * std::sin(2 * std::numbers::pi_v<float> * (frame % 441) / 441.f); }

class AudioTest : public testing::Test {
protected:
    AudioTest() {
        // 4410 frames at 44100 a second are 0.1 s, or ten whole periods of Wave.
        Put("coin.mp3", 4410);
        audio.SetSilent(true);
    }

    // Writes Ogg Vorbis whatever the name says, so "coin.mp3" can't be read by its extension. The
    // format loses a little, which is why the mixer tests compare with a tolerance.
    void Put(const std::string& name, int frames) {
        SF_INFO info{};
        info.samplerate = 44100;
        info.channels = 1;
        info.format = SF_FORMAT_OGG | SF_FORMAT_VORBIS;
        SNDFILE* file = sf_open((disk / name).c_str(), SFM_WRITE, &info);
        std::vector<float> samples(frames);
        for (int i = 0; i < frames; i++) samples[i] = Wave(i);
        sf_writef_float(file, samples.data(), frames);
        sf_close(file);
    }

    std::function<void(int, const std::string&)> Note(const std::string& text) {
        return [this, text](int, const std::string& file) { ended.push_back(text + file); };
    }

    // Declared before `audio`, so the temporary root is set first and outlives it.
    TempRoot disk;
    Audio audio;
    std::vector<std::string> ended;
};

TEST_F(AudioTest, EachEndIsToldOnceOnTheFrameThatReachesIt) {
    const int handle = audio.Play("coin.mp3", false, 0.7f);
    ASSERT_NE(handle, Audio::kNone);
    audio.OnFinish(handle, Note("first "));
    // Replaces the first callback: only "last" is told below.
    audio.OnFinish(handle, Note("last "));
    EXPECT_FLOAT_EQ(audio.Duration(handle), 0.1f);
    audio.Tick(0.06f);
    EXPECT_TRUE(ended.empty());
    EXPECT_TRUE(audio.Playing(handle));
    EXPECT_FLOAT_EQ(audio.Volume(handle), 0.7f);
    EXPECT_NEAR(audio.Time(handle), 0.06f, 0.001f);
    // 0.12 s is past the 0.1 s of the sound, so this tick tells the end. The next one must not
    // tell it again.
    audio.Tick(0.06f);
    audio.Tick(0.06f);
    EXPECT_EQ(ended, std::vector<std::string>{"last coin.mp3"});

    // The handle is no longer known: setting does nothing, and each question is answered with 0.
    audio.SetVolume(handle, 1);
    EXPECT_EQ(audio.Volume(handle) + audio.Time(handle) + audio.Duration(handle), 0);
    EXPECT_FALSE(audio.Playing(handle));
}

TEST_F(AudioTest, StoppedPausedAndLoopingSoundsTellNoEnd) {
    const int stopped = audio.Play("coin.mp3"), paused = audio.Play("coin.mp3");
    const int looping = audio.Play("coin.mp3", true);
    for (const int handle : {stopped, paused, looping}) audio.OnFinish(handle, Note(std::to_string(handle)));
    audio.Stop(stopped);
    audio.Pause(paused);
    // 30 ticks of 0.016 s are 0.48 s, more than four times the sound's length.
    for (int i = 0; i < 30; i++) audio.Tick(0.016f);
    EXPECT_TRUE(ended.empty());
    EXPECT_TRUE(audio.Playing(looping));
    EXPECT_FALSE(audio.Playing(paused));
    EXPECT_EQ(audio.Volume(paused), 1) << "a paused one still counts";

    audio.Resume(paused);
    // The paused sound has all its 0.1 s left, so it ends here. The looping one still tells
    // nothing.
    audio.Tick(0.2f);
    EXPECT_EQ(ended.size(), 1u);
}

TEST_F(AudioTest, AnEndMayStartStopAndEndOtherSounds) {
    const int first = audio.Play("coin.mp3"), second = audio.Play("coin.mp3");
    int third = Audio::kNone;
    // Both sounds reach their end in the same tick. The callback of the first stops the second,
    // whose own end must then not be told, and starts a third, which this tick must not move on.
    audio.OnFinish(first, [&](int, const std::string& file) {
        audio.Stop(second);
        third = audio.Play(file);
        audio.OnFinish(third, [&](int, const std::string&) { audio.End(); });
    });
    audio.OnFinish(second, Note("second "));
    audio.Tick(1);
    EXPECT_TRUE(audio.Playing(third));
    audio.Tick(1);
    EXPECT_TRUE(ended.empty()) << "it was stopped in the very frame of its end";
    EXPECT_NE(audio.Play("coin.mp3"), Audio::kNone) << "starts again after the end";
}

TEST_F(AudioTest, AMissingOrBrokenFileIsOneLogLine) {
    disk.Put("broken.mp3", std::string(5000, 'x'));
    disk.Put("empty.mp3", "");
    std::vector<std::string> log;
    SetLogSink([&](std::string_view line) { log.emplace_back(line); });
    // Nine failed plays, but three lines: a file is complained about only the first time.
    for (int i = 0; i < 3; i++)
        for (const char* file : {"none.mp3", "broken.mp3", "empty.mp3"})
            EXPECT_EQ(audio.Play(file), Audio::kNone);
    SetLogSink({});
    EXPECT_THAT(log,
                testing::ElementsAre(testing::StartsWith("none.mp3:"), testing::StartsWith("broken.mp3:"),
                                     testing::StartsWith("empty.mp3:")));
}

TEST_F(AudioTest, FramesOfTheStageLetTimePass) {
    // Uses the shared Audio, since that is the one the stage moves on. Six frames of 1/60 s make
    // up the 0.1 s.
    Audio::Get().OnFinish(Audio::Get().Play("coin.mp3"), Note(""));
    Stage::Get().StopAnimation();
    for (int frame = 1; frame <= 6; frame++) {
        Stage::Get().Frame(Stage::kInterval);
        EXPECT_EQ(ended.size(), frame < 6 ? 0u : 1u) << "frame " << frame;
    }
    Audio::Get().End();
}

class MixerTest : public AudioTest {
protected:
    std::shared_ptr<Clip> Decoded(const std::string& name) {
        auto clip = Clip::Open(name);
        clip->Decode(false);
        return clip;
    }
    // Asks for at most 500 frames at a time, each of two samples, left and right. 0 frames leave
    // the mixer untouched.
    std::vector<float> Mix(int frames) {
        std::vector<float> out(frames * 2);
        for (int at = 0; at < frames; at += 500) mixer.Mix(&out[at * 2], std::min(500, frames - at));
        return out;
    }

    Mixer mixer;
};

TEST_F(MixerTest, ALoopHasNoGap) {
    mixer.Add(1, {.clip = Decoded("coin.mp3"), .loop = true});
    const std::vector<float> out = Mix(20'000);
    // 20'000 frames are more than four passes of the clip. Its length is a whole number of
    // periods, so Wave simply runs on across each join.
    for (int i = 0; i < 20'000; i++) ASSERT_NEAR(out[i * 2], Wave(i), 0.03f) << i;
}

TEST_F(MixerTest, ManySoundsAddUpBelowTheLimit) {
    // Together these reach 100 x 0.1 x 0.5 = 5, five times what the output can hold.
    for (int i = 0; i < 100; i++) mixer.Add(i, {.clip = Decoded("coin.mp3"), .volume = 0.1f, .heard = 0.1f});
    const std::vector<float> out = Mix(4000);
    const auto [least, most] = std::ranges::minmax(out);
    EXPECT_GT(most, 0.95f);
    EXPECT_LE(most, 1);
    EXPECT_GE(least, -1);
    // Near the start the sum is still small, about 0.36, and has to come out as it is.
    EXPECT_NEAR(out[2 * 5], 10 * Wave(5), 0.1f) << "below the limit nothing is bent";
}

TEST_F(MixerTest, CopiesThatBeginWithinAMomentAreTogetherAsLoudAsOne) {
    // The last case mixes about 35'600 frames, so a clip of 44'100 doesn't run out.
    Put("long.mp3", 44100);
    const auto clip = Decoded("long.mp3");
    const auto power = [](const std::vector<float>& sound) {
        return std::inner_product(sound.begin(), sound.end(), sound.begin(), 0.f) / sound.size();
    };
    // The mean square of a sine with a peak of 0.5: 0.5 x 0.5 / 2.
    constexpr float kOne = 0.125f;
    // A quarter of the wave: so far apart, two sounds neither add up in step nor cancel out.
    constexpr int kQuarter = 110;
    const struct {
        int copies, frames_between;
        // Loudness relative to one copy. 110 frames are 2.5 ms, so those two count as one. 34
        // periods more make about 0.34 s, and the two are separate sounds whose powers add up to
        // 2.
        float loudness;
    } cases[] = {{1, 0, 1}, {3, 0, 1}, {20, 0, 1}, {2, kQuarter, 1}, {2, 34 * 441 + kQuarter, 2}};
    for (const auto& [copies, between, loudness] : cases) {
        mixer.Clear();
        for (int i = 0; i < copies; i++) {
            mixer.Add(i, {.clip = clip});
            Mix(between);
        }
        // Leaves out the first 1000 frames, in which volumes may still be moving. The 4410 that
        // are measured are ten whole periods, so it doesn't matter where in the wave they begin.
        Mix(1000);
        EXPECT_NEAR(power(Mix(4410)) / kOne, loudness, 0.1f) << copies << " copies, " << between;
    }
}

TEST_F(MixerTest, AStoppedSoundFadesWithinOnePiece) {
    mixer.Add(1, {.clip = Decoded("coin.mp3"), .loop = true});
    Mix(500);
    mixer.With(1, [](Mixer::Voice& voice) { voice.stopped = true; });
    const std::vector<float> out = Mix(1000);
    // Compares neighbouring samples of the left side. The wave itself moves by at most 0.0071 a
    // frame, whereas a sudden stop here would jump by about 0.37.
    for (int i = 1; i < 1000; i++)
        ASSERT_LT(std::abs(out[i * 2] - out[i * 2 - 2]), 0.02f) << "no click at " << i;
    EXPECT_EQ(out[2 * 600], 0);
}

TEST_F(AudioTest, ASoundDevicePlaysToTheEnd) {
    // SDL's dummy driver takes the sound without playing it, so no speakers are needed. It has to
    // be chosen before a device is opened.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Audio heard;
    bool loaded = false;
    heard.Preload("coin.mp3", [&](bool found) { loaded = found; });
    const int handle = heard.Play("coin.mp3");
    heard.OnFinish(handle, Note(""));
    EXPECT_TRUE(RunQueueUntil([&] {
        // Adds no time: here the device moves the sound on, and Tick only tells what has ended.
        heard.Tick(0);
        return loaded && !ended.empty();
    }));
    EXPECT_EQ(ended, std::vector<std::string>{"coin.mp3"});
}

}  // namespace
