#include "Implementary/GameObject/Guild/GameGuildManager.h"

#include "Implementary/Builder/Built.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"

REGISTER_BUILT(GameGuildManager)

int GameGuildManager::GetTrailerGuildLevel() const {
    return ConstantTbl::SharedConstantTbl()->constant_value(68);
}
