#include "Implementary/Data/Dynamic/System/Social/OperationRewardList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(OperationRewardList)

void OperationRewardList::PreGetNewRewards() { NOT_BUILT("operation rewards"); }
