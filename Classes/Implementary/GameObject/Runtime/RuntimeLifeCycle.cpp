// What happens when the application goes to the background, returns, and ends.
#include <cstdlib>

#include "Core/GlobalSchedule.h"
#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/DecorateList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/System/Daily/AchievementList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/System/Daily/DayWorkList.h"
#include "Implementary/Data/Dynamic/System/Daily/VipDaySignInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/System/Rank/Rankings.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/ViewLogic.h"
#include "Platform/AdsController.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Services/AntiAddictionManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/run/Stage.h"

namespace {

// Each ranking decides in CheckNeedSave whether it has something to write. PauseGame and ExitGame
// call this ahead of SaveRecords, so whatever a ranking leaves in the record cache goes out in the
// same pass.
void SaveRankings() {
    for (Ranking* ranking : AllRankings()) ranking->CheckNeedSave();
}

void SaveRecords() {
    GameRecordManager* records = GameRecordManager::SharedGameRecordManager();
    // The cache is written out before KeepInCloud runs, so the upload doesn't start ahead of the
    // local write.
    records->WriteAllRecordCache();
    records->KeepInCloud();
}

// True if the player was away long enough to play on another device, and for any upload to end.
bool WasAway() {
    // The absolute difference makes a clock that was set back count as well. With 1000 stored on
    // leaving, 1059 gives 59 and false, 1060 gives 60 and true, and 900 gives 100 and true.
    constexpr int kLeastSecs = 60;
    return std::abs(Clock::Get().Seconds() - User().game_enter_background_time_) >= kLeastSecs;
}

// Reads what may have changed while the player was away.
void ReadStoresAgain(bool in_level) {
    Player().ReadPlayerInfo(in_level);
    PlayerLists::GetMapList()->ReadMapInfo();
    PlayerLists::GetDecorateList()->ReadDecorationInfo();
    PlayerLists::GetAchievementList()->ReadAchievementInfo();
    Events().ReadActivities();
    PlayerLists::GetDayWorkList()->ReadDayWordInfo();
    for (Ranking* ranking : RankingsToReadAgain()) ranking->ReadRankPlayersInfo();
    // Has to follow ReadActivities, so that the check for ended activities works on the data just
    // read.
    Events().CheckActivityLife();
    PlayerLists::GetVipDaySignInfo()->ReadDaySubInfo();
    PlayerLists::GetFunctionPropList()->CheckCurLeftAttachKeepTime();
    Endless().CheckLifeDateOut();
}

// Called 2.5 seconds after the return, so it judges the screen the player has by then. The test
// for a missing screen must stay ahead of IsCurUIShow, which is called on that screen.
void ShowReturnAd() {
    if (!ScreenManager::SharedSceneManager()->IsCurSceneGameMap() || !CurrentScreen() ||
        CurrentScreen()->IsCurUIShow())
        return;
    if (ChannelInterface::SharedChannelInterface()->IsGooglePlayChannel()) return;
    AdsController::SharedAdsController()->pop_ad_.Reset();  // so that no other ad follows at once
    // The reset above has already happened by now, so it takes effect even when CheckReturnPopAd
    // refuses the ad.
    if (User().CheckReturnPopAd()) User().ShowPopAd(5, 5, true, {});
}

}  // namespace

void RuntimeInfo::PauseGame() {
    Logger::Event(LogTag::kRuntimeInfo, "PauseGame BEGIN");
    // Before initialization is done, neither the time nor any record is stored, which keeps
    // half-loaded data from being written over the player's records.
    if (!User().is_game_initialized_) return;
    // WasAway measures from this moment when the game returns.
    User().UpdateGameEnterBackgroundTime();
    SaveRankings();
    SaveRecords();
    User().CheckNotificationForOutGame();
    if (CurrentScreen()) CurrentScreen()->PauseGame();
    Logger::Event(LogTag::kRuntimeInfo, "PauseGame END");
}

void RuntimeInfo::ResumeGame() {
    Logger::Event(LogTag::kRuntimeInfo, "ResumeGame BEGIN");
    User().UpdateGameStartTime();
    // The player may have changed the tracking permission in the system settings, so the status is
    // read now. Clearing the kind makes one trip to the settings give one report. The block stands
    // before the initialization test, so the answer is reported even if loading hasn't finished.
    if (ChannelInterface::IsIosChannel() && att_setting_kind_ != 0) {
        CollectATTInfos(att_setting_kind_, PlatformInterface::SharedPlatformInterface()->GetATTStatus());
        att_setting_kind_ = 0;
    }
    if (!User().is_game_initialized_) return;
    if (SharedAntiAddictionManager()->LoggedInSuccessfulWithChild()) User().UpdateCanPlayTime();
    if (User().HasNewDayBegun()) {  // a phone may keep the game open for days
        User().CheckUsrGameInfo();
        User().today_login_times_ = 0;  // the next start still counts as the day's first
        // Saved after the count is set to zero, so the stored record holds the zero too.
        User().SaveUsrGameInfo();
        ChapterWorks().NextDayLogin();
        Events().BeginDay();
    } else if (User().IsExceptionGameDate()) {  // the clock was set back: dates far ahead become today
        User().CheckUsrGameInfo();
        User().ReadMonthCardInfo();
        Gifts().ReadDailyRuns();
    }
    CollectGameStart(true);
    // On the homepage the stores aren't read again and the records aren't compared.
    if (!ScreenManager::SharedSceneManager()->IsCurHomepageScreen()) {
        ReadStoresAgain(IsGamePlayScreen());
        // After a shorter absence the comparison is skipped: an upload begun by PauseGame may
        // still be running.
        if (WasAway()) Records().CompareAgain();
    }
    // The screen is looked up when the delay ends, not now, because it may have been replaced or
    // removed in between.
    ViewLogic::DelayTimeFunc(0.1f, [] {
        if (CurrentScreen()) CurrentScreen()->ResumeGame();
    });
    ViewLogic::DelayTimeFunc(2.5f, ShowReturnAd);
    Logger::Event(LogTag::kRuntimeInfo, "ResumeGame END");
}

void RuntimeInfo::ExitGame() {
    Logger::Event(LogTag::kRuntimeInfo, "ExitGame BEGIN");
    // Rankings, foods and machines are saved before SaveRecords for the same reason as in
    // PauseGame. Unlike there, no test for initialization comes first.
    SaveRankings();
    PlayerLists::GetBaseFoodList()->SaveBaseFoodInfo(false);
    PlayerLists::GetMachineList()->SaveMachineInfo(false);
    SaveRecords();
    User().CheckNotificationForOutGame();
    if (User().IsGameBegin()) User().GameEnd();
    // Animations and scheduled work are stopped before the stage quits, so that they don't run on
    // while it closes.
    SpineTools::SharedSpineTools()->Stop();
    GlobalSchedule::Stop();
    Stage::Get().StopAnimation();
    Stage::Get().Quit();
    Logger::Event(LogTag::kRuntimeInfo, "ExitGame END");
}
