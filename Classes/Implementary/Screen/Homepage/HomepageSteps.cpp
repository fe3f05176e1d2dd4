// What stands between the title and the game: tables, the player's records, and all lists of them. One step
// for each frame or so, so that the title stays alive.
#include "Core/Common.h"
#include "Core/Logger.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Builder/DataBuilder.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConfigManager.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/GameObject/RuntimeInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Homepage/HomepageView.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewManager.h"
#include "Platform/AuthManager.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Log.h"

namespace {

constexpr float kStepSecs = 0.02f;
constexpr int kLogoProgress = 1, kGuildVersion = 2;
constexpr EStringId kUpdateYourGame = 17;

ConfigManager& Tables() { return *ConfigManager::SharedConfigManager(); }

void AskForUpdate() {
    // GameSteps queues nothing after this message, and the box is set not to close, so the
    // start-up goes no further than the update.
    if (MsgBoxView* box = ViewManager::SharedSceneBuilder()->GetMsgBoxView())
        box->EnterMsgWithOk(kUpdateYourGame, {.ok = [] { Common::SharedPlatform()->UpdateAppVersion(); },
                                              .npc = MsgNpc::Waves,
                                              .closes = false});
}

void CheckSomething() {
    GameRecordManager& records = *Common::SharedRecord();
    records.record_guard().CheckRecords();
    User().CheckVersionUpdate();
    User().SaveLangue();
    AuthManager::SharedAuthManager()->CheckOldBoundSocialInfos();
}

void InitializeGameList() {
    Common::SharedBuildersDirector()->GetDataBuilder()->LoadGameAdjust();
    User().InitializeGame();
    // Asked after InitializeGame, so that the answer rests on the player's state as it was just
    // set up.
    if (User().IsEnableGuild()) RuntimeInfo::SharedGuildManager()->InitGuildContents(kGuildVersion);
}

}  // namespace

void HomepageView::Step(const char* name, Callback run) {
    // Takes the index and counts the step at once, so the delay below uses the new count: index 0
    // runs after 0.02 s, index 1 after 0.04 s, index 2 after 0.06 s. The steps keep their order
    // because each delay is longer than the one before; no step waits for a result of another.
    const int index = steps_++;
    DelayTimeFunc(
        kStepSecs * static_cast<float>(steps_),
        [=] {
            // The name is kept as a bare pointer until the step runs, so it has to be a string
            // literal or live as long as one.
            Logger::Dev("HomepageView", "Step name = %s, index = %d", name, index);
            run();
        },
        editor_root());
}

void HomepageView::GameSteps() {
    if (steps_ > 0) return;  // under way
    // Tested before any step is queued, so a version that isn't supported doesn't get to the
    // tables or the records.
    if (!User().IsSupportCurVersion()) return AskForUpdate();
    // A second start in the same run first clears what the earlier one loaded. The flag is read
    // now, while the clearing is a step of its own and moves the others back by one: the last of
    // them runs after 0.18 s instead of 0.16 s.
    if (User().is_game_initialized_)
        Step("is_loaded", [] {
            ScreenManager::SharedSceneManager()->ForgetLoads();
            User().Clear();
        });
    Step("CheckSomething", CheckSomething);
    Step("LoadAreaOnline", [] { Tables().LoadAreaOnline(); });
    // The language is read when the step runs, after CheckSomething has saved it, not when the
    // step is queued. The tables have to be in before the steps below that build the player's
    // lists.
    Step("LoadGame", [] { Tables().LoadGame(User().cur_langue_id_); });
    Step("InitializeGrowthList", [] { User().InitializeGrowth(); });
    Step("EGameProgressType_Logo", [] { User().StepCurGameProgress(kLogoProgress); });
    Step("ReadRemoveAdsInfo", [] { User().ReadRemoveAdsInfo(); });
    Step("InitializeGameList", InitializeGameList);
    Step("EGameScene_GameSelect", [] {
        UserInfo::GetMapList()->GoCurMap();
        NOT_BUILT("the map of a city");
        ScreenManager::SharedSceneManager()->LoadingAndGoToScreen(EGameScreenID_Homepage);
    });
}
