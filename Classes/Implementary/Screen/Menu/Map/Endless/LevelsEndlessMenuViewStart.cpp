// Starts the level that the endless menu offers.
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Map/Endless/LevelsEndlessMenuView.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentFetch.h"
#include "Implementary/Screen/Menu/Map/Shared/LevelStart.h"

// Does nothing unless the chapter, the endless level and the current level are all there. The
// start itself is kept in a callback, because the energy check may have to run it later.
void LevelsEndlessMenuView::HandleChapterLevelStart(bool needs_energy) {
    const LevelsEndlessList& endless = Endless();
    const ChapterInfo* chapter = endless.GetChapterInfo();
    if (!chapter || !endless.GetEndlessLevelInfo() || !endless.GetCurLevelInfo()) return;
    // Checks the content before anything is locked or marked: while it is fetched, the menu must still work.
    if (!HaveEndlessChapterOrFetch(*chapter)) return;

    const Callback start = [this] {
        constexpr char kLock[] = "LevelsEndlessMenuView::HandleChapterLevelStart";
        CurrentScreen()->LockUi(kLock);
        Run(next_);
        ActivityManager::ClearCurPlayParty();
        // The lock taken above is released here under the same name, before the level is asked
        // for. So a null level leaves the player on an unlocked screen, with the menu closed.
        ExitInfo([kLock] {
            CurrentScreen()->UnlockUi(kLock);
            const LevelInfo* level = Endless().StartCurLevel();
            if (!level) return;
            // The level has to be selected before GoToLevel, which gets no level passed.
            Runtime().SelectLevel(level);
            Runtime().GoToLevel();
        });
    };
    if (!needs_energy) return start();
    // For leaving the menu without starting: the boosters are kept first, then the menu closes and
    // `gone` runs.
    const auto leave = [this](Callback gone) {
        Boosters().KeepForLevel();
        ExitInfo(std::move(gone));
    };
    StartOrRecover(start, {.leave = leave, .back = ComeBack()});
}
