// The part of GameMenu that leads a level from its start to its result.
#include "Implementary/Screen/Play/Game/GameMenu.h"

#include "Core/Common.h"
#include "Core/GameAudioManager.h"
#include "Core/Names/TutorIds.h"
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Level/StaticLevel.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Activity/Rules/PartyRules.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Play/Game/GameContent.h"
#include "Implementary/Screen/Play/Game/GamePropMenu.h"
#include "Implementary/Screen/Play/Game/LevelFlow.h"
#include "Platform/AdsController.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Settings.h"
#include "engine/widgets/ImageView.h"

// Draws the HUD with its boosters and starts the level. A replay skips the start event and the
// attached boosters.
void GameMenu::StartGame(bool replay) {
    const LevelInfo* level = Level().level_info();
    if (!level) return;
    // Loads the ad now, so that it can be ready when the level ends. Either outcome may call for
    // one, so one of the two checks is enough.
    if ((Channel().IsGooglePlayChannel() || Channel().IsAmazonChannel()) &&
        (User().CheckSuccessPopAdForNormal() || User().CheckFailedPopAdForNormal()))
        Common::SharedAdsController()->LoadInterstitialAd();

    const bool mini = LevelFlow::IsMiniPlay();
    if (!mini) {
        // Lends the event's boosters again: a level that doesn't count for the event may have used them up.
        ActivityManager::CheckPropLevelsActivityLevelCurProps();
        RefreshPropLevels();
    }
    // Comes after the lending above, so that the icons are drawn with the lent boosters.
    EnterLevelInfo(true);
    RefreshCurObjective();
    // Hidden until GameStart, so the player can neither pause nor use boosters before the play
    // runs.
    pause_button_->Hide();
    ShowBoosterButtons(false);

    if (!replay && !Endless().IsCurPlayLevelsEndless())
        Platform().AnalyticLevelStartEvent(level->GetAnalyticMapCode(), level->GetAnalyticChapterCode(),
                                           level->GetAnalyticLevelCode(), level->best_income);
    // GameSuccess clears this date again, so one that remains belongs to an ordinary level that
    // was begun and not won.
    if (!mini && !level->IsHardLevel() && !level->IsPartyLevel()) User().RecordGameUnfinishedLevelDate();
    Level().LevelStart(replay);
    if (!replay) Boosters().UseAttachProps(true);
}

// Showing the pause button is also what allows pausing, as CanPause checks it. Mini games get no
// booster buttons.
void GameMenu::GameStart() {
    pause_button_->Show();
    BeginGoal();
    if (LevelFlow::IsMiniPlay()) return;
    ShowBoosterButtons(true);
    RefreshCakeProp();
    RefreshSugarProp();
}

void GameMenu::GameSuccess() {
    ExitLevelInfo();
    User().ResetGameUnfinishedLevelDate();
    Sounds().StopMusic(true, false);  // true: ResumeBGM can't restart the music behind the result
    // Written before the ad or the result, so the win is on record if the app is closed during
    // either.
    Records().WriteAllRecordCache();
    const Callback result = [] { LevelFlow::ShowResult(true); };
    User().CheckSuccessPopAd() ? ShowInterstitial(true, result) : result();
}

// Offers to play on, and falls through to GiveUp when there is no offer or the revive menu can't
// open. Otherwise that menu holds both callbacks and decides between them.
void GameMenu::GameFaild(bool by_condition) {
    const Callback give_up = LevelFlow::WhileAlive(this, [this, by_condition] { GiveUp(by_condition); });
    const auto revive = [by_condition](bool by_video, bool by_gift) {
        GameContent::KeepBgm();  // a video, or leaving the app, may have stopped the music
        if (by_condition) {
            Level().HandleConditionReviveSuccess();
            Orders().RecoverPosMissionTime();
        } else if (Level().GetLevelLimitType() == kLimitGuests) {
            Level().LevelAddGuest(by_video, by_gift);
        } else {
            Level().LevelAddTime(by_video, by_gift);
        }
    };
    const bool is_offered = !LevelFlow::IsMiniPlay() && PartyRules::IsWorthPlayingOn();
    GamePropMenu* menu = is_offered ? Views().GetGamePropMenu() : nullptr;
    if (!menu || !menu->EnterLevelRevive(revive, give_up)) return give_up();

    // The player may still be tapping in the kitchen.
    CurrentScreen()->LockUi("GameMenu::GameFaild");
    // Releases the lock after half a second, then tries the tutorials. Without a broken condition
    // the one for time is tried only if the one for guests doesn't start.
    const auto unlock = [by_condition] {
        CurrentScreen()->UnlockUi("GameMenu::GameFaild");
        const auto teach = [](int tutor) { return Tutors().CheckTutor(tutor, {.allow_outside = true}); };
        by_condition ? teach(TutorId::kReviveCondition)
                     : teach(TutorId::kReviveGuests) || teach(TutorId::kReviveTime);
    };
    DelayTimeFunc(0.5f, unlock, editor_root());
    if (!ActivityManager::CheckPropLevelsActivityLevelTips(true)) menu->EnterContinousTips();
}

void GameMenu::GiveUp(bool by_condition) {
    if (by_condition) Level().HandleConditionReviveFailed();
    {
        // Groups the spent energy and the price of a hard level into one write of the settings.
        Settings::Batch one_write;
        LevelFlow::SpendPlayEnergy();
        if (Level().IsHardLevel()) Level().PayLostHardLevel();
    }
    // This lock is held beyond the two seconds and through any wait for an ad; the result callback
    // in ShowFailure releases it by the same name.
    CurrentScreen()->LockUi("GameMenu::GiveUp");
    DelayTimeFunc(
        2, [this] { ShowFailure(); }, editor_root());
}

void GameMenu::ShowFailure() {
    if (!Level().level_info()) return;
    limit_runs_ = false;
    StopPropTimer();
    Sounds().StopMusic(true, false);  // true: ResumeBGM can't restart the music behind the result
    const Callback result = [this] {
        CurrentScreen()->UnlockUi("GameMenu::GiveUp");
        // In mini games and endless levels the strip goes before the result. In others it stays,
        // with its limit stopped.
        if (Level().is_mini_game() || Endless().IsCurPlayLevelsEndless()) ExitLevelInfo();
        LevelFlow::ShowResult(false);
    };
    User().CheckFailedPopAd() ? ShowInterstitial(false, result) : result();
}

// The result of a win waits until the ad is closed; that of a loss may open behind the ad.
void GameMenu::ShowInterstitial(bool won, Callback then) {
    constexpr EPopAdPosType kAfterWin = 1, kAfterLoss = 2;
    constexpr EPopAdType kAfterLevel = 3;
    constexpr float kLongestWait = 3;

    // Unlocks only once: when an ad shows after the time-out, the lock may belong to other code.
    const Callback end_wait = Once(LevelFlow::WhileAlive(this, [this] {
        ad_wait_->StopAllActions();
        CurrentScreen()->UnlockUi("GameMenu::ShowInterstitial");
    }));
    const Callback go_on = Once(LevelFlow::WhileAlive(this, [end_wait, then = std::move(then)] {
        // The screen is unlocked before the result opens, so the result can be used at once.
        end_wait();
        then();
    }));
    CurrentScreen()->LockUi("GameMenu::ShowInterstitial");
    // Lock and time-out are set before the ad is requested, so an answer that comes during the
    // request finds both to undo.
    DelayTimeFunc(kLongestWait, go_on, ad_wait_);
    User().ShowPopAd(won ? kAfterWin : kAfterLoss, kAfterLevel, true,
                     [=](EAdPlatformType, EAdResultCode code) {
                         // After a win, showing the ad only stops the time-out, and closing it
                         // brings the result. After a loss, showing it already brings the result.
                         if (code == EAdResultCode_Show) won ? end_wait() : go_on();
                         if (code == EAdResultCode_Close || code == EAdResultCode_Error) go_on();
                     });
}

// Clears what the finished play left on the HUD; StartGame fills it again.
void GameMenu::ResetTimers() {
    ExitLevelInfo();
    EmptyComboRing();
    EmptyGoalBar();
    HidePropTimer();
}

void GameMenu::GameReplay() {
    ResetTimers();
    // The music was stopped before the result, so a replay has to start it again.
    if (GameContent* kitchen = Views().GetCurGameContent()) kitchen->PlayBgm();
}

void GameMenu::GameNext() { ResetTimers(); }

bool GameMenu::IsLevelOver() const { return Level().IsResultRunning(); }
