#include "Implementary/Screen/Menu/Hud/LastWords.h"

#include <cstdlib>
#include <utility>

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/ScreenManager.h"
#include "engine/base/Clock.h"
#include "engine/scene/Node.h"

namespace {

// `board`: a view that may lie over the map, or 0.
bool RestsOnMap(EViewId board) {
    GameScreen* screen = CurrentScreen();
    return screen && Screens().IsCurSceneGameMap() && !screen->IsAnyPopupShown(board) && !screen->IsLock() &&
           !screen->IsWaitingShow() && !RuntimeInfo::SharedMenuPopManager()->IsPoping() &&
           !Tutors().IsTutorRunning(0) && !IsCityPickerShown();
}

}  // namespace

LastWords::LastWords(Node* hud) {
    if (hud) hud->Every("last words", {.interval = 1}, [this](float) { Look(); });
}

void LastWords::Look() {
    constexpr int kUntilArrivalIsOver = 3;  // seconds; on arrival the map itself shows what is due
    GameChapterView* levels = Views().GetExistGameChapterView();
    const EViewId board = levels && levels->IsAtRest() ? levels->id() : 0;
    const bool has_moved = std::exchange(board_, board) != board;
    calm_secs_ = RestsOnMap(board) && !has_moved ? calm_secs_ + 1 : 0;
    if (calm_secs_ < kUntilArrivalIsOver) return;
    // An event's menu doesn't open over a restaurant's levels.
    if (RuntimeInfo::SharedMenuPopManager()->CheckDatabaseDiscoverResult() || board != 0) return;
    // A new day brings what an arrival does. It isn't counted at midnight, but when the player comes back.
    if (levels && DaysSince(Runtime().arrival_date_) > 0 && !User().HasNewDayBegun())
        return levels->ArriveAgain();
    for (ActivityInfo* event : Events().GetRunningActivities()) {
        constexpr int kAgainSecs = 3600;
        int64_t& asked = asked_[event->GetActivityID()];
        const int64_t now = Clock::Get().Seconds();
        if (!event->IsTimeOut() || std::abs(now - asked) < kAgainSecs) continue;
        asked = now;
        event->CheckTime();  // works out a contest's final standings, if the event's own clock hasn't yet
        if (ActivityManager::ShowLastWord(*event, {})) return;
    }
}
