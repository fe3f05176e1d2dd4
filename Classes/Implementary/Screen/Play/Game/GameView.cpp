/*
 * Clears the runtime state before a view refreshes and opens, and when it closes.
 */
#include "Implementary/Screen/Play/Game/GameView.h"

#include "Core/Shortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"

void GameView::Reset() {
    Runtime().Reset();
    RefreshTexts();
    RefreshData();
    Open();
}

void GameView::Close() { Runtime().Reset(); }
