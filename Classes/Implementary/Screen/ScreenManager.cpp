/*
 * Holds the current screen and replaces it. Build plans the views of the new screen and the
 * closing of the old one, then has the stage fade between them. The manager also keeps the state
 * in which the player arrives on the map, and picks the layouts of the current map and chapter,
 * with fixed ones when there is none.
 */
#include "Implementary/Screen/ScreenManager.h"

#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/ViewManager.h"
#include "Platform/PlatformInterface.h"
#include "engine/run/Stage.h"

namespace {

constexpr float kFadeFromLogo = 1, kFade = 0.5f;
constexpr EViewId kDefaultMap = 9, kDefaultKitchen = 24;

}  // namespace

ScreenManager* ScreenManager::SharedSceneManager() {
    static ScreenManager manager;
    return &manager;
}

GameScreen* ScreenManager::current_scene() const { return screen_.get(); }

void ScreenManager::GoToScreen(EGameScreenID id) { ViewManager::SharedSceneBuilder()->GoToScreen(id); }

void ScreenManager::Build(EGameScreenID id, const std::vector<EViewId>& views) {
    cur_id_ = id;
    Ref<GameScreen> next = Make<GameScreen>(id);
    if (screen_) screen_->PlanCloseAll();
    for (EViewId view : views) next->PlanOpen(view);

    // The screen being left decides: 1 second from the logo, half a second from others. The very
    // first screen has nothing to fade from and appears at once.
    if (screen_) transition_secs_ = screen_->screen_id() == EGameScreenID_Logo ? kFadeFromLogo : kFade;
    const float fade = screen_ ? transition_secs_ : 0;
    screen_ = next;  // the stage keeps the old one until the fade has ended
    Stage::Get().Show(next, fade);

    // The listener looks up screen_ when it's called, so it adjusts the screen shown at that time
    // and not the one built here.
    PlatformInterface::SharedPlatformInterface()->SetOrientationOnChangeListener([this](int) {
        if (screen_) screen_->AdjustAllUI();
    });
}

void ScreenManager::CloseLayout(EViewId id) {
    if (screen_) screen_->PlanClose(id);
}

void ScreenManager::SetScreenAppointState(EScreenAppointStateType type, int value, int value2) {
    appoint_state_ = type;
    appoint_value_ = value;
    appoint_value2_ = value2;
}

void ScreenManager::ResetScreenAppointState() {
    // Only the values go back to their start, the second one to -1; the state itself stays.
    appoint_value_ = 0;
    appoint_value2_ = -1;
}

EViewId ScreenManager::GetCurMapLayoutId() const {
    const MapInfo* map = PlayerLists::GetMapList()->GetCurMap();
    return map ? map->static_map()->view_id() : kDefaultMap;
}

EViewId ScreenManager::GetCurChapterContentLayoutId() const {
    const ChapterInfo* chapter = RuntimeInfo::SharedRuntimeInfo()->GetSelectChapterInfo();
    return chapter ? chapter->static_chapter()->view_id() : kDefaultKitchen;
}
