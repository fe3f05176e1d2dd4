// The lock, the waiting sign and the back key of a screen.
#include <algorithm>

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/GameLockView.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View.h"
#include "Implementary/Screen/ViewLogic.h"
#include "Implementary/Screen/ViewManager.h"
#include "Platform/AdsController.h"
#include "Platform/PlatformInterface.h"

namespace {

// Adds the view to the running screen if it isn't there.
GameLockView* Lock() { return ViewManager::SharedSceneBuilder()->GetGameLockView(); }

}  // namespace

void GameScreen::LockUi(const std::string& name) {
    GameLockView* lock = Lock();
    if (!lock) return;
    Logger::Event(LogTag::kGameScreen, "LockUi name:%s", name.c_str());
    lock->SetLocked(true);
}

// One call ends the lock, however many LockUi calls came before it and whatever names they gave.
void GameScreen::UnlockUi(const std::string& name) {
    GameLockView* lock = Lock();
    if (!lock) return;
    Logger::Event(LogTag::kGameScreen, "UnlockUi name:%s", name.c_str());
    lock->SetLocked(false);
}

bool GameScreen::IsLock() {
    // Even this question goes through Lock(), so it may add the lock view to the running screen;
    // that is why the method isn't const.
    const GameLockView* lock = Lock();
    return lock && lock->IsLocked();
}

void GameScreen::ShowWaiting(int string_id, bool transparent) {
    GameLockView* lock = Lock();
    if (!lock) return;
    Logger::Event(LogTag::kGameScreen, "ShowWaiting str_id = %d", string_id);
    lock->EnterPruchaseLock(string_id, transparent);
}

void GameScreen::HideWaiting() {
    GameLockView* lock = Lock();
    if (!lock) return;
    Logger::Event(LogTag::kGameScreen, "HideWaiting");
    lock->ExitPruchaseLock();
}

bool GameScreen::IsWaitingShow() const {
    // Asks only for a lock view that exists already. Without one nothing can be waiting, so there
    // is no need to add it.
    const GameLockView* lock = ViewManager::SharedSceneBuilder()->GetExistGameLockView();
    return lock && lock->IsWaiting();
}

void GameScreen::OnBackKey() {
    ScreenManager* screens = ScreenManager::SharedSceneManager();
    // The logo and loading screens ignore the key, before Lock() below could add a view to them.
    if (screens->IsCurLogoScreen() || screens->cur_screen_id() == EGameScreenID_Loading) return;
    // While the screen is locked, waits or shows an ad, the key is swallowed before any view hears
    // of it.
    if (IsLock() || IsWaitingShow() || AdsController::SharedAdsController()->IsAdsNow()) return;
    // The views come first. A key that none of them handles leads to the question about leaving
    // only on the game map; elsewhere it ends here.
    if (OnBackKeyPressed() || !screens->IsCurSceneGameMap()) return;
    if (RuntimeInfo::SharedMenuPopManager()->IsPoping()) return;  // ExitAD's question would cover the pop-ups
    PlatformInterface::SharedPlatformInterface()->ExitAD(
        [] { RuntimeInfo::SharedRuntimeInfo()->ExitGame(); });
}

bool GameScreen::OnBackKeyPressed() {
    // Walks through a copy of the list, so a handler may close its own view. Views below the one
    // that handles the key aren't called.
    return std::ranges::any_of(LogicsFromTop(), [](const auto& logic) { return logic->OnBackKeyPressed(); });
}
