/*
 * Loads the game after the login in short delayed steps, so that the work is spread out instead of
 * blocking in one go. GameSteps queues ListSteps, which queues the checks, tables and growth data,
 * and last InitializeGameList. That one waits for the tables, sets up the user's game and queues
 * the way to the map or into the first level. All steps share clock_ and delay_: the growing delay
 * keeps them in order, and Cancel drops whatever hasn't run yet. The text that a step returns goes
 * to the log and the label.
 */
#include "Implementary/Screen/Homepage/StartSteps.h"

#include "Core/Common.h"
#include "Core/Logger.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/TextIds.h"
#include "Core/QNProfiler.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Builder/DataBuilder.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Social/GameNoticeList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConfigManager.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Homepage/HomepageView.h"
#include "Implementary/Screen/Homepage/TitleMessages.h"
#include "Implementary/Screen/Homepage/TrackingPrompt.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentFetch.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/ViewManager.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Platform/QOROstrelRemoteConfig.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/widgets/Text.h"

namespace {

const char kLoadSample[] = "GameLoad";
constexpr float kStepSecs = 0.02f, kLongestTableLoad = 30;
constexpr int kLogoProgress = 1, kFirstChapter = 1;
enum : EStringId { kLoadFailed = 315001 };

ConfigManager& Tables() { return *ConfigManager::SharedConfigManager(); }

void AskForUpdate() {
    const ChannelInterface& store = Channel();
    const bool names_store = store.IsDouyinChannel() || store.IsToutiaoChannel() ||
                             store.IsToutiaoReyunChannel() || store.IsKuaishouChannel();
    TitleMessages::Say(names_store ? TextId::kUpdateInStore : TextId::kNewVersion,
                       {.ok = [] { Platform().UpdateAppVersion(); }, .npc = MsgNpc::Waves, .closes = false});
}

std::string ClearLastGame() {
    // An open level is left before the user's data is cleared, while that data is still there.
    if (Level().IsEntered()) Level().ExitLevel();
    User().Clear();
    return "UserInfo::SharedUserInfo()->Clear()";
}

std::string CheckSomething() {
    Records().record_guard().CheckRecords();
    User().CheckVersionUpdate();
    User().SaveLangue();
    Accounts().CheckOldBoundSocialInfos();
    if (!User().is_dev_) return "CheckSomething";
    // Only the team sees these messages: they are in its language.
    if (QOROstrelRemoteConfig::IsActivated()) Platform().ShowToast("Brisle 版本在线参数可用");
    Platform().ShowToast(Records().record_guard().is_plain_read() ? "[存档]: 🍶读取明文数据🍶"
                                                                  : "[存档]: 🍾读取混淆数据🍾");
    return "CheckSomething";
}

void ReportLoadTime() {
    QNProfiler& profiler = *QNProfiler::SharedProfiler();
    const QNSample* sample = profiler.EndSample(kLoadSample);
    // Without a sample there is no time to report.
    if (!sample) return;
    const std::string text = "Load Game cost " + std::to_string(sample->total()) + "s";
    Logger::Dev(LogTag::kHomepageView, "%s", text.c_str());
    Platform().ShowToast(text, "center", 5);
    // Removed last, because `sample` is still read for the text above.
    profiler.RemoveSample(kLoadSample);
}

void StartGuild() {
    Logger::Dev(LogTag::kHomepageView, " IsEnableGuild  ========= enable = %d", User().IsEnableGuild());
    if (!User().IsEnableGuild()) return;
    Guilds().InitGuildContents({}, GameGuildManager::kServiceVersion);
}

bool EnterFirstLevel() {
    // The selection must be set first, since the next call looks the chapter up by it.
    Runtime().select_chapter_id_ = kFirstChapter;
    const ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    const LevelInfo* level = chapter ? chapter->GetProgressLevel() : nullptr;
    // A missing chapter or level is reported to the caller, which then goes to the map.
    if (!level) return false;
    Runtime().enter_level_id_ = level->static_level()->level_id();
    Level().EnterLevel(kFirstChapter, level->GetLevelId(), level->progress, true);
    return true;
}

}  // namespace

StartSteps::StartSteps(HomepageView& title, Node* root)
    : title_(title), log_(WidgetLookup::GetChild<Text>(root, "Text_log")) {
    const Ref<Node> clock = Make<Node>();
    root->AddChild(clock);
    clock_ = clock;
}

// Also sets the delay back, so that the next run starts at 0.02 seconds again. The step numbers go
// on counting.
void StartSteps::Cancel() {
    clock_->StopAllActions();
    delay_ = 0;
}

// Delays count from the moment of queueing, so each step must get a longer one than the step
// before it. With delay_ at 0.04 the next step runs after 0.06 seconds; with `reset` it runs after
// 0.02, which suits a step that has no others pending before it.
void StartSteps::Step(const char* name, Work work, bool reset) {
    delay_ = (reset ? 0 : delay_) + kStepSecs;
    const int index = steps_++;
    Logger::Dev(LogTag::kHomepageView, "Step name = %s, index = %d", name, index);
    const auto run = [this, index, work = std::move(work)] {
        // The weak copy is taken before the work, which may switch the screen and take the label
        // with it; it is tested again before the result is written.
        const Weak<Text> log = log_;
        const double start = Clock::Get().Steady();
        const std::string result = work();
        Logger::Dev(LogTag::kHomepageView, "Step elapse = %f, func = %s", Clock::Get().Steady() - start,
                    result.c_str());
        if (IsShown(log.get())) log->SetString("step : " + std::to_string(index) + " --- " + result);
    };
    ViewDelays::DelayTimeFunc(delay_, run, clock_);
}

void StartSteps::GameSteps() {
    Step("Step List", [this] { return ListSteps(); });
}

std::string StartSteps::ListSteps() {
    // An unsupported version ends the loading here: nothing more is queued, and the last game
    // stays uncleared.
    if (!User().IsSupportCurVersion()) {
        AskForUpdate();
        return "UpdateYourGame";
    }
    Screens().ForgetLoads();  // needed after a logout too, which has cleared the game already
    // Kept views show the last game, and point to data that is cleared now.
    ViewManager::SharedViewManager()->ResetLayoutsLoadSec();
    ViewManager::SharedViewManager()->RemoveNoUsedAddedLayouts();
    // Queued before the other steps, so that they don't work on the last game's data. It is left
    // out when no game was initialized.
    if (User().is_game_initialized_) Step("is_loaded", ClearLastGame);
    Step("CheckSomething", CheckSomething);
    Step("LoadAreaOnline", [] {
        Tables().LoadAreaOnline();
        return "ConfigManager::SharedConfigManager()->LoadAreaOnline()";
    });
    Step("LoadGame", [] {
        Tables().LoadGame(User().cur_langue_id_);  // does nothing while a worker loads the tables
        return "ConfigManager::SharedConfigManager()->LoadGame()";
    });
    Step("InitializeGrowthList", [this] {
        Tables().LoadGrowth();  // does nothing if the tables were loaded at the launch
        User().InitializeGrowth();
        title_.ReportStartOnce();
        TrackingPrompt::CollectAttStatus();
        return "UserInfo::SharedUserInfo()->InitializeGrowthList()";
    });
    Step("EGameProgressType_Logo", [] {
        User().StepCurGameProgress(kLogoProgress);
        return "StepCurGameProgress(EGameProgressType_Logo)";
    });
    Step("ReadRemoveAdsInfo", [] {
        User().ReadRemoveAdsInfo();
        return "UserInfo()->ReadRemoveAdsInfo()";
    });
    // Comes last, as it needs the tables that the steps above load; the 0 is the time waited so
    // far.
    Step("InitializeGameList", [this] { return InitializeGameList(0); });
    return "ConfigManager()->LoadGame()";
}

// Queues itself again while the tables are still loading in the background. `waited` adds up the
// delays asked for, 0.02 at a time, so the limit of 30 allows about 1500 tries and can take longer
// in real time.
std::string StartSteps::InitializeGameList(float waited) {
    if (!Tables().IsLoadGame()) {
        if (Tables().IsAsyncLoad() && waited < kLongestTableLoad) {
            // The reset keeps the tries 0.02 seconds apart; without it delay_ would grow with each
            // try.
            Step(
                "InitializeGameList", [=, this] { return InitializeGameList(waited + kStepSecs); }, true);
            return "WaitForTables";
        }
        // Reached when no background load is running or the limit has passed: the player gets the
        // start button back along with the message.
        title_.ReturnToStart();
        TitleMessages::Say(kLoadFailed);
        return "LoadFailed";
    }
    // From here on the tables are loaded, which the setup of the game relies on.
    Common::SharedBuildersDirector()->GetDataBuilder()->LoadGameAdjust();
    User().InitializeGame();
    // Clearing the last game or taking the cloud's save has removed the notices that the title loaded.
    PlayerLists::GetGameNoticeList()->Initialize();
    if (User().is_dev_) ReportLoadTime();
    StartGuild();

    // Players with enough passed levels go to the map; newer ones go straight into the first
    // level, unless tutorials are off or all maps are open for a test.
    const bool knows_the_game =
        PlayerLists::GetLevelList()->pass_num >= ConstantValue(ConstantId::kPassesBeforeMap);
    const auto to_map = [this] {
        Leave(EGameScreenID_GameMap);
        return "LoadingAndGoToScreen(EGameScene_GameSelect)";
    };
    if (knows_the_game || User().is_close_tutors_ || User().IsAllMapsOpenTest()) {
        Step("EGameScene_GameSelect", to_map, true);
    } else {
        // Shared by two steps that run after this function has returned, so a local variable
        // wouldn't do.
        const auto entered = std::make_shared<bool>(false);
        Step("<4 EnterLevel", [entered] {
            *entered = EnterFirstLevel();
            return "EnterLevel";
        });
        // Gets a later delay than the step before it, so the result of entering the level is known
        // by now. If that failed, the player goes to the map instead of an empty level.
        Step("<4 EGameScene_GamePlay", [=, this] {
            if (!*entered) return to_map();
            Leave(EGameScreenID_GamePlay);
            return "LoadingAndGoToScreen(EGameScene_GamePlay)";
        });
    }
    return "UserInfo()->InitializeGameList()";
}

// The current map is set before the screen changes; the fetch that follows is told whether the
// player goes into a level.
void StartSteps::Leave(int screen) {
    PlayerLists::GetMapList()->GoCurMap();
    Screens().LoadingAndGoToScreen(static_cast<EGameScreenID>(screen));
    FetchComingCities(screen == EGameScreenID_GamePlay);
}
