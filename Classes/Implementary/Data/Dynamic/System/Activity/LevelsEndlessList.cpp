#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(LevelsEndlessList)

void LevelsEndlessList::CheckLifeDateOut() { NOT_BUILT("endless levels"); }

bool LevelsEndlessList::IsCurPlayLevelsEndless() const {
    NOT_BUILT("endless levels");
    return false;
}

int LevelsEndlessList::GetCurLevelId() const {
    NOT_BUILT("endless levels");
    return 0;
}
void LevelsEndlessList::SaveLevelsEndless() { NOT_BUILT("endless levels"); }
