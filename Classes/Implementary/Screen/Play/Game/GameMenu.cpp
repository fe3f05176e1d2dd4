#include "Implementary/Screen/Play/Game/GameMenu.h"

#include "engine/base/Log.h"

// Not registered: nobody meets this view before its screen stands.
void GameMenu::GamePause(Callback entered) { NOT_BUILT("the pause menu"); }

bool GameMenu::IsShowResult() const {
    NOT_BUILT("results of levels");
    return false;
}
