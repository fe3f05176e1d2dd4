/*
 * Registers the operation reward list, whose one function here only runs NOT_BUILT.
 */
#include "Implementary/Data/Dynamic/System/OperationRewardList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(OperationRewardList)

void OperationRewardList::PreGetNewRewards() { NOT_BUILT("operation rewards"); }
