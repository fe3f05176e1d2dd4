#include "Implementary/GameObject/Level/LevelDataGenerator.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(LevelDataGenerator)
