// Tunes fade into one another, and the player can switch them off.
#include "Core/AudioManager.h"
#include "Core/GameAudioManager.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/AudioTbl.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Platform/QORNativeAudio.h"
#include "engine/audio/Audio.h"
#include "tests/game/Screen/GameFixture.h"

namespace {

// Ten seconds of silence.
std::string Wave() {
    // One byte for each sample, so ten seconds take 80000 bytes.
    constexpr uint32_t kRate = 8000, kBytes = 10 * kRate;
    std::string wave;
    const auto number = [&wave](uint32_t value, int bytes) {
        // The lowest byte goes first, as the format demands.
        for (int i = 0; i < bytes; ++i) wave += static_cast<char>(value >> (8 * i));
    };
    wave += "RIFF";
    // The size leaves out the first eight bytes of the file: 4 for "WAVE", 24 for the format chunk
    // and 8 for the head of the data make 36.
    number(36 + kBytes, 4);
    wave += "WAVEfmt ";
    // In order: the size of the chunk, plain samples, one channel, samples a second, bytes a
    // second, bytes a frame and bits a sample. Both rates are equal because a frame is a single
    // byte.
    for (auto [value, bytes] :
         {std::pair{16u, 4}, {1u, 2}, {1u, 2}, {kRate, 4}, {kRate, 4}, {1u, 2}, {8u, 2}})
        number(value, bytes);
    wave += "data";
    number(kBytes, 4);
    // Samples of eight bits are unsigned, so silence lies in the middle, at 0x80, and not at 0.
    return wave + std::string(kBytes, '\x80');
}

class GameAudio : public GameFixture {
protected:
    // The numbers are the IDs of the rows below. Tunes have PlayType 0 and effects 1; kLater has a
    // row, but "null" for its file.
    enum : EAudioId { kMapTune = 1, kKitchenTune = 2, kClick = 3, kSteam = 4, kLater = 5 };

    GameAudio() {
        for (const char* name : {"map", "kitchen", "click", "steam"})
            world.Write("sound/ios/" + std::string(name) + ".mp3", Wave());
        world.Write("data/audio.json", R"([{"ID": 1, "File": "map", "PlayType": 0, "Loop": 0},
            {"ID": 2, "File": "kitchen", "PlayType": 0}, {"ID": 3, "File": "click", "PlayType": 1, "Loop": 1},
            {"ID": 4, "File": "steam", "PlayType": 1, "Loop": 0}, {"ID": 5, "File": "null", "PlayType": 1}])");
        AudioTbl::SharedAudioTbl()->Load("data/audio.json");
    }
    ~GameAudio() override {
        // The manager and the table are shared, so the next test would otherwise find the tune and
        // the rows of this one.
        GameAudioManager::PurgeGameAudioManager();
        AudioTbl::SharedAudioTbl()->Clear();
    }

    // Sounds are numbered in the order in which they start.
    static int Next() {
        // The probe uses up a number itself, so the next sound gets the one after it, provided
        // that nothing else starts in between.
        const int probe = Audio::Get().Play("sound/ios/click.mp3");
        Audio::Get().Stop(probe);
        return probe + 1;
    }
    static void Fade(float secs) { Player().Tick(secs); }
    static float Volume(int handle) { return Audio::Get().Volume(handle); }

    GameAudioManager& audio = *GameAudioManager::SharedGameAudioManager();
    static AudioManager& Player() { return *AudioManager::SharedAudioManager(); }
};

TEST_F(GameAudio, ANewTuneIsAsLoudAsItGetsHalfWayAndTheOldOneLeaves) {
    audio.SetBgMusicVolume(0.5f);
    // The handles are worked out beforehand: the map tune, the kitchen tune, then the map tune
    // again. This holds only if the repeated call for the kitchen tune starts nothing.
    const int first = Next(), second = first + 1, third = first + 2;
    audio.PlayMusic(kMapTune);
    Fade(0.5f);
    // A new tune rises during the first of its two seconds, so after half a second it has half of
    // 0.5.
    EXPECT_FLOAT_EQ(Volume(first), 0.25f);
    Fade(0.5f);
    EXPECT_FLOAT_EQ(Volume(first), 0.5f);
    Fade(1);

    audio.PlayMusic(kKitchenTune);
    audio.PlayMusic(kKitchenTune);  // plays already
    // The old tune keeps its loudness for the first second and falls during the next: 0.9 seconds
    // into that, a tenth of 0.5 is left.
    Fade(1);
    EXPECT_FLOAT_EQ(Volume(first), 0.5f);
    Fade(0.9f);
    EXPECT_FLOAT_EQ(Volume(first), 0.05f);
    // The kitchen tune now becomes the one that leaves, and the map tune starts anew under a third
    // handle rather than taking up the first.
    audio.PlayMusic(kMapTune);
    EXPECT_FALSE(Audio::Get().Playing(first)) << "one tune fades out at a time";
    Fade(2);
    EXPECT_FALSE(Audio::Get().Playing(second));
    EXPECT_FLOAT_EQ(Volume(third), 0.5f);
}

TEST_F(GameAudio, ATuneThatIsLeftAtOnceGoesFromTheLoudnessThatItHas) {
    const int first = Next();
    audio.PlayMusic(kMapTune);
    Fade(0.5f);
    // The map tune is still rising here. It falls at once from where it is, without the second of
    // waiting that a tune at full loudness gets, and is gone after half a second.
    audio.PlayMusic(kKitchenTune);
    Fade(0.1f);
    EXPECT_FLOAT_EQ(Volume(first), 0.2f);
    Fade(0.4f);
    EXPECT_FALSE(Audio::Get().Playing(first));
}

TEST_F(GameAudio, ATuneAskedForWhileMusicIsOffPlaysWhenItReturns) {
    // Off for now only: the stored switch isn't touched, and ResumeBGM goes by that one.
    audio.SetMusicOn(false, false, true, false);
    // The tune is remembered though it can't be heard, so ResumeBGM has something to start.
    audio.PlayMusic(kMapTune);
    EXPECT_FALSE(audio.IsBgMusicPlaying());
    EXPECT_EQ(audio.GetBgMusicVolumePercent(), 0);
    audio.ResumeBGM();  // the stored switch counts, and it is still on
    EXPECT_TRUE(audio.IsBgMusicPlaying());
    audio.PauseAll();
    EXPECT_FALSE(audio.IsBgMusicPlaying());
    audio.ResumeAll();
    EXPECT_TRUE(audio.IsBgMusicPlaying());
}

TEST_F(GameAudio, CopiesOfOneSoundStepBackFromTheThirdOn) {
    audio.SetEffectVolume(0.8f);
    const int first = audio.PlayEffect(kSteam, true), second = audio.PlayEffect(kSteam, true);
    EXPECT_FLOAT_EQ(Volume(first), 0.8f);
    const int third = audio.PlayEffect(kSteam, true);
    // Two copies play at full loudness. The third lowers the earlier ones to nine tenths, 0.8 *
    // 0.9 = 0.72, and is itself as loud as was asked.
    EXPECT_FLOAT_EQ(Volume(first), 0.72f);
    EXPECT_FLOAT_EQ(Volume(second), 0.72f);
    EXPECT_FLOAT_EQ(Volume(third), 0.8f);
    // Every copy of the steam stops, not just the latest; ids of which nothing plays may be in the
    // list.
    audio.StopSomeEffects({0, kClick, kSteam});
    EXPECT_FALSE(Audio::Get().Playing(second));
}

TEST_F(GameAudio, OnlyRowsOfTheRightKindPlayAndWhoWaitsForAnotherGoesOn) {
    audio.PlayMusic(kClick);
    EXPECT_FALSE(audio.ExistBgMusic());
    // In turn: no row, a tune, a row without a file, no row. The plus signs turn the enumerators
    // into int, as the list needs a single type.
    for (const EAudioId id : {-1, +kMapTune, +kLater, 77}) EXPECT_EQ(audio.PlayEffect(id), -1) << id;
    int ended = 0;
    // -1 is what a refused effect returns. Its callback runs at once, so that whoever waits for
    // the end of the sound isn't left waiting.
    audio.SetFinishCallback(-1, [&](int handle, const std::string&) { ended = handle; });
    EXPECT_EQ(ended, -1);
}

TEST_F(GameAudio, MusicSwitchedOnIsThatOfTheScreen) {
    world.Write("data/chapters.json", R"([{"ID": 7, "BGMID": 2}])");
    StaticChapterTbl::SharedStaticChapterTbl()->Load("data/chapters.json");
    PlayerLists::GetChapterList()->Initialize();
    ScreenManager::SharedSceneManager()->Build(EGameScreenID_GamePlay, {});
    audio.SetMusicOn(true, false, true, true);
    // On this screen the tune comes from the selected chapter; chapter 7 names row 2, the kitchen
    // tune.
    EXPECT_FALSE(audio.ExistBgMusic()) << "no chapter is selected";
    RuntimeInfo::SharedRuntimeInfo()->select_chapter_id_ = 7;
    audio.SetMusicOn(true, false, true, true);
    EXPECT_TRUE(audio.IsLastMusic(kKitchenTune));
    // Shared as well, but not covered by the fixture's own destructor, so these are put back here.
    RuntimeInfo::SharedRuntimeInfo()->select_chapter_id_ = 0;
    PlayerLists::GetChapterList()->Clear();
    StaticChapterTbl::SharedStaticChapterTbl()->Clear();
}

TEST_F(GameAudio, MusicReturnsAfterACallAndLeavesTheDeviceToOtherPlayers) {
    ScreenManager::SharedSceneManager()->Build(EGameScreenID_Logo, {});
    Frames(2);
    audio.SetSessionCallbacks();
    audio.PlayMusic(kMapTune);
    audio.PauseBGM();  // as the device does in a call
    QORNativeAudio::Interrupt(true);
    QORNativeAudio::Interrupt(false);
    // The end of the call doesn't start the music by itself; that happens in the frames that
    // follow.
    EXPECT_FALSE(audio.IsBgMusicPlaying());
    Frames(2);
    EXPECT_TRUE(audio.IsBgMusicPlaying());

    QORNativeAudio::SetOtherAudioPlaying(true);
    // The hint switches our music off, and neither PlayMusic nor ResumeAll may switch it on over
    // the other player. Only the explicit SetMusicOn does, and it ends the other audio.
    QORNativeAudio::Hint(true);
    EXPECT_FALSE(audio.IsMusicOn());
    audio.PlayMusic(kMapTune);
    audio.ResumeAll();
    EXPECT_FALSE(audio.IsMusicOn()) << "the other one still plays";
    audio.SetMusicOn(true, false, true, true);  // the player wants ours
    EXPECT_FALSE(QORNativeAudio::IsOtherAudioPlaying());
    EXPECT_TRUE(audio.IsMusicOn());
    // The callbacks would outlast the manager, which the fixture purges.
    QORNativeAudio::SetSessionCallbacks({}, {});
}

}  // namespace
