#include "Implementary/GameObject/Guild/GameGuildManager.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(GameGuildManager)
