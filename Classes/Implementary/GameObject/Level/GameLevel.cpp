#include "Implementary/GameObject/Level/GameLevel.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(GameLevel)

void GameLevel::Tick(float dt) { NOT_BUILT("levels"); }

void GameLevel::Clear() { NOT_BUILT("levels"); }

bool GameLevel::IsZillionaireEndless() const {
    NOT_BUILT("playing levels");
    return false;
}

int GameLevel::GetTotalReward() const {
    NOT_BUILT("playing levels");
    return 0;
}

LevelInfo* GameLevel::level_info() const {
    NOT_BUILT("playing levels");
    return nullptr;
}

bool GameLevel::is_level_pause() const {
    NOT_BUILT("playing levels");
    return false;
}

void GameLevel::DoHandleFeaturActivityCollect(int activity, int kind, int added, int progress) {
    NOT_BUILT("reports of levels");
}
