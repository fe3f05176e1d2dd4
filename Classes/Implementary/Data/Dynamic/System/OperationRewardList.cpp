#include "Implementary/Data/Dynamic/System/OperationRewardList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(OperationRewardList)
