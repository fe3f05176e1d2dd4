#include "Implementary/GameObject/Monster/MonsterCollection.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(MonsterCollection)
