#include "Implementary/GameObject/Level/LevelDataGenerator.h"

#include "Core/Built.h"

REGISTER_BUILT(LevelDataGenerator)
