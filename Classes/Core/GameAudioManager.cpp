/*
 * Turns audio ids into file paths through the audio table and hands the work to the one
 * AudioManager. Calls that take an id look it up with Find, so an unusable id ends in silence, not
 * in an error. The switches live twice: in AudioManager for the moment and in the records for
 * good. RefreshRecordMusicState and ResumeBGM carry the recorded music switch back to
 * AudioManager, and MusicOfScreen picks the tune when SetMusicOn has to start one. The session
 * callbacks react to sound from outside the game.
 */
#include "Core/GameAudioManager.h"

#include "Core/AudioManager.h"
#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Core/Singleton.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/AudioTbl.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewManager.h"
#include "Platform/AdsController.h"
#include "Platform/QORNativeAudio.h"

namespace {

constexpr EAudioId kMapSelectMusic = 126;

AudioManager& Player() { return *AudioManager::SharedAudioManager(); }

}  // namespace

GameAudioManager* GameAudioManager::SharedGameAudioManager() { return Singleton<GameAudioManager>::Get(); }

// The first use of the manager starts the player, so the other methods can rely on a started one.
GameAudioManager::GameAudioManager() { Player().Start(); }

void GameAudioManager::PurgeGameAudioManager() {
    // The player is emptied and ended while its singleton still exists; only then are the two
    // singletons purged.
    Player().RemoveAllCache();
    Player().End();
    AudioManager::PurgeAudioManager();
    Singleton<GameAudioManager>::Purge();
}

// "null" marks a row that is kept for a sound to come.
const AudioRow* GameAudioManager::Find(EAudioId id, int play_type) const {
    // An id of -1 means no sound and never reaches the table. MusicOfScreen returns it when a
    // screen has no tune of its own.
    const AudioRow* row = id == -1 ? nullptr : AudioTbl::SharedAudioTbl()->audio(id);
    return row && row->play_type() == play_type && row->file() != "null" ? row : nullptr;
}

void GameAudioManager::PlayMusic(EAudioId id) {
    if (const AudioRow* row = Find(id, AudioRow::kMusic))
        Player().PlayMusic(row->GetFullFilePath(), row->is_loop());
}

int GameAudioManager::PlayEffect(EAudioId id, bool track, bool lower_repeats) {
    const AudioRow* row = Find(id, AudioRow::kEffect);
    // The -1 for an unusable id is negative on purpose: SetFinishCallback takes a negative handle
    // as an effect that didn't start.
    return row ? Player().PlayEffect(row->GetFullFilePath(), row->is_loop(), track, lower_repeats) : -1;
}

int GameAudioManager::PlayEffectAutoSaveLoop(EAudioId id) { return PlayEffect(id, IsEffectLoop(id)); }

void GameAudioManager::StopEffect(EAudioId id) {
    if (const AudioRow* row = Find(id, AudioRow::kEffect)) Player().StopEffect(row->GetFullFilePath());
}

void GameAudioManager::StopLoopEffect(EAudioId id) {
    // An effect that plays once is left to run out.
    if (IsEffectLoop(id)) StopEffect(id);
}

bool GameAudioManager::IsEffectLoop(EAudioId id) const {
    const AudioRow* row = Find(id, AudioRow::kEffect);
    return row && row->is_loop();
}

void GameAudioManager::StopSomeEffects(const std::vector<EAudioId>& ids) {
    std::vector<std::string> files;
    // An id of 0 is skipped here before the lookup, which StopEffect doesn't do. Ids of music or
    // without a file drop out too, and if none is left the player isn't called.
    for (EAudioId id : ids)
        if (const AudioRow* row = id ? Find(id, AudioRow::kEffect) : nullptr)
            files.push_back(row->GetFullFilePath());
    if (!files.empty()) Player().StopSomeEffects(files);
}

void GameAudioManager::Preload(EAudioId id) {
    // A row has a single play type, so at most one of the two lookups finds it. The caller needn't
    // know whether the id is music or an effect.
    if (const AudioRow* row = Find(id, AudioRow::kMusic)) Player().PreloadMusic(row->GetFullFilePath());
    if (const AudioRow* row = Find(id, AudioRow::kEffect)) Player().PreloadEffect(row->GetFullFilePath());
}

void GameAudioManager::Unload(EAudioId id) {
    for (int play_type : {AudioRow::kMusic, AudioRow::kEffect})
        if (const AudioRow* row = Find(id, play_type)) Player().Unload(row->GetFullFilePath());
}

bool GameAudioManager::IsLastMusic(EAudioId id) const {
    const AudioRow* row = Find(id, AudioRow::kMusic);
    return row && Player().IsLastMusic(row->GetFullFilePath());
}

void GameAudioManager::SetFinishCallback(int handle, std::function<void(int, const std::string&)> finished) {
    // A callback for a started effect is left to the player. Otherwise it runs here with the
    // negative handle and an empty string, so that whoever waits for the end of the sound goes on
    // even if there was none; an empty callback is skipped.
    if (handle >= 0)
        Player().SetFinishCallback(handle, std::move(finished));
    else if (finished)
        finished(handle, {});
}

void GameAudioManager::RefreshRecordMusicState() {
    Logger::Dev(LogTag::kGameAudioManager, "RefreshRecordMusicState");
    // Saving is on, so the value just read is written back unchanged. `play` starts the screen's
    // tune if the music is on and silent; `stop_others` is off, so another application's sound
    // isn't closed here.
    SetMusicOn(Records().GetBoolRecord(RecordId::kMusic, true), true, true, false);
    SetEffectOn(Records().GetBoolRecord(RecordId::kEffects, true));
    SetVibrateOn(Records().GetBoolRecord(RecordId::kVibration, true));
}

// `play` and `stop_others` count only when switching on. With `on` false, just the player's switch
// changes and, if `save` is set, the record.
void GameAudioManager::SetMusicOn(bool on, bool save, bool play, bool stop_others) {
    Player().SetMusicOn(on);
    if (save) Records().SetBoolRecord(RecordId::kMusic, on);
    // Comes before the check for playing music below: the game's own tune is stopped as well, so
    // that `play` can start the screen's tune afresh. The other application's sound is closed only
    // if the flag says there is some, and the flag is then cleared.
    if (on && stop_others) {
        if (Player().is_usr_bgm()) QORNativeAudio::CloseOther();
        Player().set_is_usr_bgm(false);
        Player().StopMusic(true, false);
    }
    // Music that is already playing goes on, even if it isn't the tune of this screen.
    if (on && play && !Player().IsMusicPlaying()) PlayMusic(MusicOfScreen());
}

// The first screen that matches decides. A level takes its chapter's tune, a map or decoration
// screen the current map's. Without a chapter or map, and on other screens, the result is -1, with
// which PlayMusic does nothing.
EAudioId GameAudioManager::MusicOfScreen() const {
    const ScreenManager* screens = ScreenManager::SharedSceneManager();
    if (screens->cur_screen_id() == EGameScreenID_GameMapSelect) return kMapSelectMusic;
    if (screens->IsCurSceneGamePlay()) {
        const ChapterInfo* chapter = RuntimeInfo::SharedRuntimeInfo()->GetSelectChapterInfo();
        return chapter ? chapter->static_chapter()->bgm_id() : -1;
    }
    if (screens->IsCurSceneGameMap() || screens->IsCurSceneDecoration()) {
        const MapInfo* map = PlayerLists::GetMapList()->GetCurMap();
        return map ? map->static_map()->bgm_id() : -1;
    }
    return -1;
}

void GameAudioManager::SetEffectOn(bool on) {
    Player().SetEffectOn(on);
    // Saved each time, unlike the music switch, where the caller chooses.
    Records().SetBoolRecord(RecordId::kEffects, on);
}
void GameAudioManager::SetVibrateOn(bool on) {
    Player().SetVibrateOn(on);
    Records().SetBoolRecord(RecordId::kVibration, on);
}

bool GameAudioManager::IsMusicOn() const { return Player().IsMusicOn(); }
bool GameAudioManager::IsEffectOn() const { return Player().IsEffectOn(); }
bool GameAudioManager::IsVibrateOn() const { return Player().IsVibrateOn(); }
void GameAudioManager::SetBgMusicVolume(float volume) { Player().SetBgMusicVolume(volume); }
void GameAudioManager::SetEffectVolume(float volume) { Player().SetEffectVolume(volume); }
float GameAudioManager::GetBgMusicVolume() const { return Player().GetBgMusicVolume(); }
float GameAudioManager::GetEffectVolume() const { return Player().GetEffectVolume(); }
float GameAudioManager::GetBgMusicVolumePercent() const {
    // A volume of 0.5 gives 50. The volume itself isn't changed while the music is off, so the old
    // percentage is back after switching on.
    return IsMusicOn() ? Player().GetBgMusicVolume() * 100 : 0;
}
float GameAudioManager::GetEffectVolumePercent() const {
    return IsEffectOn() ? Player().GetEffectVolume() * 100 : 0;
}

void GameAudioManager::PauseAll() { Player().PauseAll(); }
void GameAudioManager::PauseEffects() { Player().PauseEffects(); }
void GameAudioManager::PauseBGM() { Player().PauseBGM(); }
void GameAudioManager::ResumeEffects() { Player().ResumeEffects(); }
void GameAudioManager::ResumeBGM() {
    // Takes the switch from the record, not from the player, because OnHint turns the player's
    // switch off without saving that.
    Player().SetMusicOn(Records().GetBoolRecord(RecordId::kMusic, true));
    Player().ResumeBGM();
}
void GameAudioManager::ResumeAll() {
    ResumeEffects();
    ResumeBGM();
    // Has to follow ResumeBGM, which sets the switch from the record: while another application's
    // sound is playing, the game's music is switched off again. The record keeps its value.
    if (Player().is_usr_bgm()) Player().SetMusicOn(false);
}
void GameAudioManager::StopAll() { Player().StopAll(); }
void GameAudioManager::StopMusic(bool release, bool fade) { Player().StopMusic(release, fade); }
void GameAudioManager::StopAllEffect() { Player().StopAllEffect(); }
bool GameAudioManager::ExistBgMusic() const { return Player().ExistMusic(); }
bool GameAudioManager::IsBgMusicPlaying() const { return Player().IsMusicPlaying(); }
void GameAudioManager::RemoveAllCache() { Player().RemoveAllCache(); }
bool GameAudioManager::CheckUsrBgm() { return Player().CheckUsrBgm(); }

void GameAudioManager::SetSessionCallbacks() {
    QORNativeAudio::SetSessionCallbacks([this](bool begins) { OnInterruption(begins); },
                                        [this](bool begins) { OnHint(begins); });
}

// Something else takes over the sound, such as a phone call: a running level is paused, and leaving its pause
// menu brings the music back.
void GameAudioManager::OnInterruption(bool begins) {
    Player().CheckUsrBgm();
    Logger::Dev(LogTag::kGameAudioManager, "isBeginInterrupt = %s, is_usr_bgm = %s",
                begins ? "true" : "false", Player().is_usr_bgm() ? "true" : "false");
    if (begins) {
        // No pause menu is opened during an ad or outside a level. Inside a level, the pause also
        // needs an existing menu.
        if (AdsController::SharedAdsController()->IsAdsNow() ||
            !RuntimeInfo::SharedRuntimeInfo()->IsGamePlayScreen())
            return;
        if (GameMenu* menu = ViewManager::SharedSceneBuilder()->GetExistGameMenu()) menu->GamePause({});
    } else if (!RuntimeInfo::SharedGameLevel()->is_level_pause()) {
        // Reached only if the level isn't paused. The music waits for the next tick instead of
        // starting inside the session's callback.
        ViewLogic::DelayNextTickFunc([this] { ResumeBGM(); });
    }
}

// Another application starts or ends playing in the background: its sound replaces the game's music.
void GameAudioManager::OnHint(bool begins) {
    Player().CheckUsrBgm();
    Logger::Dev(LogTag::kGameAudioManager, "isBeginHint = %s, is_usr_bgm = %s", begins ? "true" : "false",
                Player().is_usr_bgm() ? "true" : "false");
    if (!Player().IsMusicOn()) return;
    if (begins) {
        // Changes the player's switch only. The record still holds what the user chose, and
        // ResumeBGM reads it from there.
        Player().SetMusicOn(false);
        Player().StopMusic(false, false);
    } else {
        ResumeBGM();
    }
}
