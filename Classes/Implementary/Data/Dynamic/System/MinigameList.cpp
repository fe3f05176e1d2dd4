#include "Implementary/Data/Dynamic/System/MinigameList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(MinigameList)

void MinigameList::UpdateCurPlayMinigameId() { NOT_BUILT("mini-games"); }

LevelInfo* MinigameList::GetCurPlayMinigameProgressLevel(const ChapterInfo* chapter) const {
    NOT_BUILT("mini-games");
    return nullptr;
}
