#include "Implementary/Data/Dynamic/Core/RewardList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(RewardList)
