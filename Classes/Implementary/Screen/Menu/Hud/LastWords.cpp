#include "Implementary/Screen/Menu/Hud/LastWords.h"

#include <cstdlib>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/ScreenManager.h"
#include "engine/base/Clock.h"
#include "engine/scene/Node.h"

namespace {

bool RestsOnMap() {
    GameScreen* screen = CurrentScreen();
    return screen && Screens().IsCurSceneGameMap() && !screen->IsAnyPopupShown() && !screen->IsLock() &&
           !screen->IsWaitingShow() && !RuntimeInfo::SharedMenuPopManager()->IsPoping() &&
           !Tutors().IsTutorRunning(0);
}

}  // namespace

LastWords::LastWords(Node* hud) {
    if (hud) hud->Every("last words", {.interval = 1}, [this](float) { Look(); });
}

void LastWords::Look() {
    constexpr int kUntilArrivalIsOver = 3;  // the map asks by itself then
    calm_secs_ = RestsOnMap() ? calm_secs_ + 1 : 0;
    if (calm_secs_ < kUntilArrivalIsOver) return;
    if (RuntimeInfo::SharedMenuPopManager()->CheckDatabaseDiscoverResult()) return;
    for (ActivityInfo* event : Events().GetRunningActivities()) {
        constexpr int kAgainSecs = 3600;
        int64_t& asked = asked_[event->GetActivityID()];
        const int64_t now = Clock::Get().Seconds();
        if (!event->IsTimeOut() || std::abs(now - asked) < kAgainSecs) continue;
        asked = now;
        if (ActivityManager::ShowLastWord(*event, {})) return;
    }
}
