#include "Implementary/Data/Static/System/LevelsEndlessTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(LevelsEndlessTbl)
