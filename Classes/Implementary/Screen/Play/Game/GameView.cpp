#include "Implementary/Screen/Play/Game/GameView.h"

#include "Core/Shortcuts.h"
#include "Implementary/GameObject/RuntimeInfo.h"

void GameView::Reset() {
    Runtime().Reset();
    RefreshTexts();
    RefreshData();
    Open();
}

void GameView::Close() { Runtime().Reset(); }
