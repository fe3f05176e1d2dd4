#include "Implementary/GameObject/Monster/MonsterCollection.h"

#include "Core/Built.h"

REGISTER_BUILT(MonsterCollection)
