/*
 * Sets up the game's shared services, drives them in each frame and takes them down again.
 * Initialize starts a state machine with a single state, whose update is game_tick; from there
 * time passes to the user, the level, the screen and the records. The one shared instance also
 * keeps the selected chapter and level as plain numbers, with 0 for none, and looks up the records
 * behind them when asked.
 */
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"

#include <cmath>

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/HotUpdate/HotContentManager.h"
#include "Implementary/GameObject/HotUpdate/PlayAssetManager.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/RedDot/RedDotMgr.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Platform/QORNativeReachability.h"
#include "engine/base/Log.h"

RuntimeInfo* RuntimeInfo::SharedRuntimeInfo() {
    // Built at the first call and kept until the program ends, so callers must not delete it.
    static RuntimeInfo runtime;
    return &runtime;
}

bool RuntimeInfo::Initialize() {
    SharedFunctionPropCollection()->InitGameProps();
    // The check keeps a repeated Initialize from starting the loop a second time.
    if (!game_fsm_) game_fsm_.Start(0, {{.id = 0, .update = [this](float dt) { game_tick(dt); }}});
    QORNativeReachability::Init();
    // Content comes by one of two ways, never both: through the updater if it is enabled,
    // otherwise through the hot contents and the play assets.
    if (ZRHotUpdaterController* updater = ZRHotUpdaterController::SharedController(); updater->IsEnabled()) {
        updater->CheckInstalled();
        updater->CheckAutoContinueDownload();
    } else {
        InitializeHotFix();
        SharedPlayAssetManager()->InitPlayAssetManager();
    }
    return true;
}

void RuntimeInfo::InitializeHotFix() {
    if (!HotContentManager::IsOn()) return;
    HotContentManager* contents = SharedHotContentManager();
    contents->InitHotContents();
    // The outcome is only logged, so an incomplete set doesn't make Initialize fail.
    contents->CheckInitialHotContents(
        [](bool complete) { LogLine("hot contents: %s", complete ? "complete" : "incomplete"); });
    contents->CheckMapHotConent();
    contents->CheckRunningActivityPack();
}

void RuntimeInfo::game_tick(float dt) {
    // The record cache comes last, so it sees what the user, the level and the screen changed in
    // this frame. There may be no current screen, hence the check.
    UserInfo::SharedUserInfo()->Tick(dt);
    SharedGameLevel()->Tick(dt);
    if (GameScreen* screen = ScreenManager::SharedSceneManager()->current_scene()) screen->Tick(dt);
    GameRecordManager::SharedGameRecordManager()->TickRecordCache(dt);
}

void RuntimeInfo::Clear() {
    SharedFunctionPropCollection()->ClearGameProps();
    RedDotMgr::GetInstance()->Clear();
    SharedGameLevel()->Clear();
    game_fsm_.Stop();
    QORNativeReachability::Purge();
}

void RuntimeInfo::Reset() { Wallet().Reset(); }

bool RuntimeInfo::IsGamePlayScreen() const {
    return ScreenManager::SharedSceneManager()->IsCurSceneGamePlay();
}
bool RuntimeInfo::IsGameSelectScreen() const {
    return ScreenManager::SharedSceneManager()->IsCurSceneGameMap();
}
bool RuntimeInfo::IsSingleActivityScreen() const {
    return ScreenManager::SharedSceneManager()->cur_screen_id() == EGameScreenID_SingleActivity;
}

ChapterInfo* RuntimeInfo::GetSelectChapterInfo() const {
    return select_chapter_id_ == 0 ? nullptr : PlayerLists::GetChapterList()->chapter(select_chapter_id_);
}

void RuntimeInfo::CollectGameStart(bool is_return) {
    std::map<int, int> values = {{ParamId::kStartKind, is_return}};
    MapList* maps = PlayerLists::GetMapList();
    const MapInfo* last = maps->GetLastMapWithChapter();
    // The next level is taken from the last map that has a chapter, the progress values below from
    // the map in progress, so the two can belong to different maps. A value that can't be found is
    // left out of the report.
    if (const LevelInfo* next = last ? last->GetNewPlayLevel() : nullptr)
        values[ParamId::kNextLevel] = next->id();

    const MapInfo* map = maps->GetCurProgressMap();
    if (const ChapterInfo* chapter = map ? map->GetCurProgressChapter() : nullptr) {
        values[ParamId::kProgressChapter] = chapter->id();
        if (const LevelInfo* level = chapter->GetProgressLevel()) {
            values[ParamId::kProgressLevel] = level->id();
            // Progress is reported one lower: 3 is sent as 2, and at 0 the entry is left out.
            if (level->progress > 0) values[ParamId::kProgressGrade] = level->progress - 1;
        }
    }
    Growth().Report(FeatureId::kGameStart, values);
}

// Only the axis along the device counts.
bool ShakeDetector::is_shake(const Shake& sample) const {
    // While the time in rest_ is negative, nothing counts as a shake. The limit is the float 0.9
    // widened to double, slightly below 0.9: a difference of 1.0 is a shake, 0.5 isn't.
    return rest_.time >= 0 && std::abs(rest_.y - sample.y) > static_cast<double>(0.9f);
}

std::vector<int> RuntimeInfo::GetEnterLevelKitchenLoadResIds() const {
    std::vector<int> ids;
    // Both numbers are needed, since a level is counted within its chapter. The machines' ids come
    // first, then those of the foods.
    if (select_chapter_id_ == 0 || enter_level_id_ == 0) return ids;
    PlayerLists::GetMachineList()->GetChapterLoadResIds(select_chapter_id_, enter_level_id_, ids);
    PlayerLists::GetBaseFoodList()->GetChapterLoadResIds(select_chapter_id_, enter_level_id_, ids);
    return ids;
}

void RuntimeInfo::SelectLevel(const LevelInfo* level) {
    // The level must not be null. Both numbers are set together, because GetEnterLevelInfo finds a
    // level only by the pair.
    select_chapter_id_ = level->static_level()->chapter_id();
    enter_level_id_ = level->GetLevelId();
}
