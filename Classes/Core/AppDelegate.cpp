// The game's entry point: launches it in a fixed order, and reacts when the application goes into the
// background, returns, changes its size or ends.
#include "Core/Common.h"
#include "Core/FitResolution.h"
#include "Core/GameAudioManager.h"
#include "Core/GlobalSchedule.h"
#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/ResourceScrambler.h"
#include "Core/Shortcuts.h"
#include "Core/ThreadPoolManager.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConfigManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewLogic.h"
#include "Implementary/Screen/ViewManager.h"
#include "Platform/ASTController.h"
#include "Platform/AdsController.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Platform/QORFirebaseCrashlytics.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/run/App.h"
#include "engine/run/Stage.h"

namespace {

// A new version's number goes here, into host/services/Device.cpp and into content/delivery.json.
const char kVersion[] = "v 3.77.5086.2.2";
// The size that layouts are drawn for. FitResolution keeps its height of 720 as the design height
// and lets the width follow the screen.
constexpr Vec2 kEditorResolution{1580, 720};
constexpr int kWorkers = 7;
constexpr EViewId kPlayMenu = 120;

// Every launch resets the developers' switches to the players' values; only --dev turns on developer mode.
void ResetDevSwitches() {
    // Assigns default values to the DevSettings part of the user object alone, so the rest of the
    // user's data stays. It stands first so that the defaults can't undo the settings made below.
    static_cast<DevSettings&>(User()) = DevSettings();
    User().is_dev_ = DeveloperMode();
    User().are_hot_contents_off_ = true;
    DeveloperMode() ? GameRecordManager::EnableDev() : GameRecordManager::DisableDev();
    Logger::SetEnabled(DeveloperMode());
    Logger::SetEnabledFileLog(DeveloperMode());
    Logger::level_ = DeveloperMode() ? 2 : 3;
}

// The game is Chinese in China's stores; elsewhere it takes the saved language, or the device's.
void ChooseLangue() {
    // ChangeLangue runs inside the condition: it is skipped outside the China channel, and if it
    // refuses Chinese there, the other branch picks a language as for any other store.
    if (Common::SharedChannel()->IsChinaChannel() && User().ChangeLangue(Language::ELangueType_Chinese)) {
        Files::Get().AddSearchPath("language/zh_cn");
    } else {
        User().ReadLangue();
        int candidate = User().IsCurLangueNull() ? Language::GetDeviceLangue() : User().GetCurLangue();
        // A saved or device language that the game doesn't offer falls back to English, so
        // ChangeLangue isn't asked for an unsupported one here.
        if (!User().IsLangueJoin(candidate)) candidate = Language::ELangueType_English;
        User().ChangeLangue(candidate);
    }
    Files::Get().AddSearchPath("language");
}

// A view or panel that can't be found counts as not shown, so callers need no null checks.
bool IsShown(EViewId view, const char* panel) {
    const View* loaded = ViewManager::SharedViewManager()->GetLayout(view, true);
    const Node* node = loaded ? loaded->ui()->Child(panel) : nullptr;
    return node && node->Visible();
}

// No music while a level is paused behind one of its own panels: closing the panel resumes the music.
bool MayMusicResume() {
    // The tests go from general to special: a running ad holds the music back in every scene,
    // outside of play nothing else does, and during a level the two pause panels decide.
    if (Common::SharedAdsController()->IsAdsNow()) return false;
    if (!Screens().IsCurSceneGamePlay()) return true;
    if (IsShown(kPlayMenu, "Panel_play_menu")) return false;
    const GameMenu* menu = ViewManager::SharedSceneBuilder()->GetExistGameMenu();
    return !menu || !menu->IsPauseShown();  // also true behind the level's result, where no music is left
}

class AppDelegate final : public App {
public:
    bool Launch() override {
        // Crash reports stay off until the channel can be asked; further down they are turned on
        // for channels outside China.
        QORFirebaseCrashlytics::SetEnabled(false);
        Files::Get().SetUnscrambler(ResourceScrambler::signDecode);
        // Must precede InitResolutionInfo, which copies the editor's height into the stage's fit
        // rule. A later change of the editor resolution wouldn't reach that rule.
        Common::SharedFitResolution()->SetEditorResolution(kEditorResolution);
        Common::SharedFitResolution()->InitResolutionInfo();  // before any layout is loaded
        ResetDevSwitches();
        Logger::SetLogFile(Logger::NameForNow() + ".log", true, true);
        ThreadPoolManager::SharedManager()->Init(true, kWorkers);
        ASTController::SharedController()->Init(DeveloperMode());

        User().IntialConfigInfo();
        QORFirebaseCrashlytics::SetEnabled(!Common::SharedChannel()->IsChinaChannel());
        // Set before Init, so that the updater already finds itself closed on the Google Play
        // channel when it starts.
        ZRHotUpdaterController::SharedController()->is_closed_ =
            Common::SharedChannel()->IsGooglePlayChannel();
        ZRHotUpdaterController::SharedController()->Init();
        Common::SharedAudio()->RefreshRecordMusicState();
        Common::SharedChannel()->win32_google_play = false;
        User().UpdateVersionCode(kVersion);
        User().CheckVersionUpdate();
        // The language has to be settled before the tables load, because LoadGame below is given
        // the current language's id.
        ChooseLangue();
        StartServices();

        ConfigManager* tables = ConfigManager::SharedConfigManager();
        if (!Common::SharedPlatform()->IsIOS()) tables->LoadABTestGroupInfos();
        if (tables->IsAsyncLoad()) tables->LoadGame(User().cur_langue_id_);
        // The channel, audio, platform and fit services were already used above; this makes sure
        // that the remaining ones exist before the first screen opens.
        Common::AppStart();
        GlobalSchedule::Start(0, 0);
        Common::SharedAudio()->CheckUsrBgm();
        User().ReadAttMenuInfo();
        Screens().GoToLogoScreen();

        const Vec2 design = Stage::Get().DesignSize();
        Logger::Event(LogTag::kGame, "Launch %.2f x %.2f", design.x, design.y);
        return true;
    }

    void EnterBackground() override {
        Common::SharedPlatform()->SetCrashlyStringValue("App", "EnterBackground");
        Logger::Event(LogTag::kGame, "EnterBackground start");
        RuntimeInfo::SharedRuntimeInfo()->PauseGame();
        Common::SharedAudio()->PauseAll();
        // The system may kill a suspended application without a further call, so a running level
        // is recorded here as ended normally. EnterForeground takes that back if the player
        // returns.
        if (User().IsGameBegin()) {
            User().GameEnd();
            User().UpdateGameNormalEnd(true);
            Logger::Dev(LogTag::kGame, "Taskkiller Background");
        }
        ASTController::SharedController()->EnterBackgroud();
        Logger::Event(LogTag::kGame, "EnterBackground end");
    }

    void EnterForeground() override {
        Common::SharedPlatform()->SetCrashlyStringValue("App", "EnterForeground");
        Logger::Event(LogTag::kGame, "EnterForeground start");
        Common::SharedPlatform()->UpdateCurIconBadgeNum();
        RuntimeInfo::SharedRuntimeInfo()->ResumeGame();
        // Whether music may resume is decided now, but the work waits for the next tick.
        if (MayMusicResume())
            ViewLogic::DelayNextTickFunc([] {
                // Asked again before resuming, since another application may have started its own
                // music in the meantime.
                Common::SharedAudio()->CheckUsrBgm();
                Common::SharedAudio()->ResumeAll();
            });
        User().CheckNotificationListener();
        // The counterpart of the block in EnterBackground: the level counts as begun again and its
        // normal end is set back to false.
        if (User().IsGameBegin()) {
            User().GameBegin();
            User().UpdateGameNormalEnd(false);
            Logger::Dev(LogTag::kGame, "Taskkiller Foreground");
        }
        ASTController::SharedController()->EnterForegroud();
        Logger::Event(LogTag::kGame, "EnterForeground end");
    }

    // Losing the focus pauses nothing by itself; pausing and the records wait for EnterBackground.
    void ResignActive() override { Logger::Event(LogTag::kGame, "ResignActive"); }
    void BecomeActive() override { Logger::Event(LogTag::kGame, "BecomeActive"); }

    void SizeChanged(int width, int height) override {
        Logger::Event(LogTag::kGame, "SizeChanged newWidth = %d, newHeight = %d", width, height);
        // There may be no current scene when the size changes; then the change is just logged.
        if (GameScreen* screen = Screens().current_scene())
            screen->RefreshLayoutOnScreenSizeChanged(width, height);
    }

    // Goes from the users to the used: the game and the worker threads stop first, then the stage
    // and the views go. AppEnd comes last because it purges shared services that those may still
    // call while they are taken down.
    void Close() override {
        RuntimeInfo::SharedRuntimeInfo()->ExitGame();
        ThreadPoolManager::Purge();
        ZRHotUpdaterController::Purge();
        Stage::Get().Reset();
        ViewManager::SharedViewManager()->Clear();
        Common::AppEnd();
    }

private:
    static void StartServices() {
        User().InitSDK([] {
            Logger::Event(LogTag::kGame, "InitSDK Done");
            // If the SDK finishes while the logo screen is still current, this callback loads no
            // ads.
            if (!Screens().IsCurLogoScreen()) User().LoadAds();
        });
        // Keeps purchases that were paid but not delivered, as when the game was killed.
        Common::SharedPlatform()->StartWithPurchasedTransaction(
            [](int code, const std::string& product, const std::string& text) {
                // Code 0 with a product name is the one result that is kept. SetMissPurchase takes
                // the text before the product, the reverse of this callback's order.
                if (code == 0 && !product.empty())
                    PlayerLists::GetPurchaseList()->SetMissPurchase(text, product, "");
            });
        Common::SharedPlatform()->UpdateCurIconBadgeNum();
        User().CheckNotificationListener();
    }
};

}  // namespace

extern "C" App* CreateApp() {
    // Made at the first call and returned by later ones. The object stays owned here, so the
    // caller must not delete it.
    static AppDelegate app;
    return &app;
}
