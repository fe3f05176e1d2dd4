#include "Implementary/Data/Dynamic/Growth/ConditionList.h"

#include "Core/Built.h"

REGISTER_BUILT(ConditionList)
