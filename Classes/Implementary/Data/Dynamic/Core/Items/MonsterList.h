// Monsters.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class MonsterList : public RuntimeList {};
