#include "Implementary/Data/Dynamic/Growth/ConditionList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(ConditionList)
